/*
 * Places a frame over a control of the screen and, for button masks, a fake button that stands in
 * for it. Show looks for a target with the given ID and the mask's own target type, Take copies
 * what the mask needs from it, and LateStep keeps the frame on the control. When the mask is
 * disabled, Forget releases the target. A press goes to onPressed, while InvokeScreenButtons
 * operates the real control.
 */
#include "ui/shell/tutorial/TutorialMask.h"

#include "platform/base/Clock.h"
#include "platform/scene/World.h"
#include "ui/framework/EasingUtility.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/UIScreen.h"
#include "ui/framework/UISetters.h"
#include "ui/framework/UIStagedScroll.h"

#include <glm/common.hpp>

COMPONENT_TYPE(TutorialMask)
COMPONENT_TYPE(TutorialButtonMask)
COMPONENT_TYPE(OptionalTutorialMask)
COMPONENT_TYPE(OptionalTutorialButtonMask)

namespace {

constexpr double secondsBeforePress = 1; // otherwise a tap for the previous step would count

// Searches everything below an object. The class has to match exactly, because each kind of mask has its own
// targets.
template <class T>
T* FindTargetBelow(const Object& inObject, const RecordType& inType, int32_t inTutorialId, Hidden inHidden) {
    for (auto& target : inObject.FindAllBelow<T>(inHidden))
        if (target->tutorialId == inTutorialId && &target->DynamicType() == &inType) return target.Find();
    return nullptr;
}

template <class T> T* FindTargetInScenes(const RecordType& inType, int32_t inTutorialId) {
    // The first match in the order of scenes and roots wins; hidden objects are skipped.
    for (auto& scene : World::Get().Scenes())
        for (size_t i = 0; i < scene->RootCount(); i++)
            if (T* found = FindTargetBelow<T>(scene->Root(i), inType, inTutorialId, Hidden::Skip))
                return found;
    return nullptr;
}

}

// The frame

bool TutorialMask::TrySetupTarget(int32_t inTutorialId) {
    auto* target = FindTargetInScenes<TutorialMaskTarget>(TargetType(), inTutorialId);
    if (target) Take(*target);
    return target;
}

void TutorialMask::Take(const TutorialMaskTarget& inTarget) {
    mHighlightSource = inTarget.GetTarget();
    if (highlightImage && inTarget.spriteToSteal)
        highlightImage->SetPicture(inTarget.spriteToSteal->GetPicture());
    mScrollToMove = inTarget.scrollToMove;
    // Scrolls to the highlighted control itself unless the target names another place.
    mScrollTarget = inTarget.alternateScrollTarget ? inTarget.alternateScrollTarget : mHighlightSource;
}

void TutorialMask::Show(int32_t inTutorialId) {
    GetObject().SetActive(true);
    // Without a target the mask object stays active, but its pieces aren't turned on.
    if (!TrySetupTarget(inTutorialId)) return;
    if (mScrollToMove && mScrollTarget) mScrollToMove->SetTarget(*mScrollTarget);
    GameUtility::SetActive(highlightTransforms, true);
    GameUtility::SetActive(highlightImage, true);
    SetupVisuals();
    // Places the frame at once; otherwise it could appear briefly where the last target was.
    LateStep();
}

void TutorialMask::SetupVisuals() { GameUtility::SetColor(highlightImage, Colour{1, 1, 1, 1}); }

void TutorialMask::Hide() {
    GameUtility::SetActive(highlightTransforms, false);
    GameUtility::SetActive(highlightImage, false);
    GetObject().SetActive(false);
}

// The control may be in another canvas with a different scale.
void TutorialMask::Frame(const Rectangle& inSource, Rectangle& outPiece, glm::vec2 inPadding) const {
    const Rectangle& own = Rectangle::Of(GetObject());
    // Corners 0 and 2 are opposite, so they span the control in this mask's own coordinates.
    auto corners = inSource.Corners();
    glm::vec2 low = own.PointFromWorld(corners[0]), high = own.PointFromWorld(corners[2]);
    outPiece.SetAnchors({0.5f, 0.5f});
    // Negative padding shrinks the frame, but never below zero.
    outPiece.SetSize(glm::max(high - low + inPadding, glm::vec2(0)));
    glm::vec2 pivot = outPiece.Pivot();
    // Example across: corners at 100 and 300, padding 20, own centre 0. The size is 220. A pivot
    // of 0.5 gives an offset of 200, a pivot of 0 gives 90, and both cover 90 to 310.
    outPiece.SetOffset((low + high) * 0.5f - own.Own().Centre() + (pivot - 0.5f) * outPiece.Size());
}

void TutorialMask::LateStep() {
    if (!mHighlightSource) return;
    for (auto& piece : highlightTransforms)
        Frame(*mHighlightSource, *piece, {widthPadding, heightPadding});
}

void TutorialMask::Disabled() { Forget(); }

void TutorialMask::Forget() {
    mHighlightSource = nullptr;
    if (highlightImage) highlightImage->SetPicture(Sprite());
}

// The button

void TutorialButtonMask::Created() {
    fakeButton->onClick.ListenAlways([this] { OnButtonPressed(); });
}

TutorialButtonMaskTarget* TutorialButtonMask::FindTarget(int32_t inTutorialId) const {
    const UIManager& ui = *UIManager::instance;
    using Target = TutorialButtonMaskTarget;
    // Hidden controls are found too, and TrySetupTarget then asks CanBeUsed. The navigation is
    // searched if the screen has no match.
    Target* found = nullptr;
    if (ui.CurrentScreen())
        found = FindTargetBelow<Target>(ui.CurrentScreen()->GetObject(), TargetType(), inTutorialId,
                                        Hidden::Include);
    if (!found && ui.navigation)
        found =
            FindTargetBelow<Target>(ui.navigation->GetObject(), TargetType(), inTutorialId, Hidden::Include);
    return found;
}

bool TutorialButtonMask::TrySetupTarget(int32_t inTutorialId) {
    auto* target = FindTarget(inTutorialId);
    if (!target || !target->CanBeUsed()) return false;
    mTarget = target;
    Take(*target);
    return true;
}

void TutorialButtonMask::Show(int32_t inTutorialId) {
    TutorialMask::Show(inTutorialId);
    mEnterTime = Clock::GameSeconds();
    if (mTarget) mTarget->OnTutorialEnabled(true);
}

void TutorialButtonMask::LateStep() {
    TutorialMask::LateStep();
    if (!Source()) return;
    Frame(mTarget && mTarget->hitArea ? *mTarget->hitArea : *Source(), *buttonTarget, {0, 0});
}

void TutorialButtonMask::OnButtonPressed() {
    // A press in the first second, or one that onPressed refuses, leaves the frame visible.
    if (Clock::GameSeconds() - mEnterTime < secondsBeforePress || (onPressed && !onPressed())) return;
    GameUtility::SetActive(highlightTransforms, false);
}

void TutorialButtonMask::InvokeScreenButtons() {
    // Copied because the click may hide this mask, and Forget then clears mTarget.
    Ref<TutorialButtonMaskTarget> target = mTarget;
    if (!target) return;
    if (Button* button = target->GetButton())
        button->Click();
    else if (Toggle* toggle = target->GetToggle())
        toggle->PointerClicked({}); // it recognises a second tap itself
}

void TutorialButtonMask::Forget() {
    TutorialMask::Forget();
    // mTarget is emptied before the call, so a nested Forget can't report the same target twice.
    if (Ref<TutorialButtonMaskTarget> target = std::exchange(mTarget, nullptr))
        target->OnTutorialEnabled(false);
}

// Masks of the explanations

void OptionalTutorialMask::SetupVisuals() {
    GameUtility::SetColor(highlightImage, Colour{64 / 255.0f, 219 / 255.0f, 127 / 255.0f, 1});
}

// Pulses instead of setting a colour as the base class does.
void OptionalTutorialButtonMask::SetupVisuals() { StartRoutine(Pulse()); }

void OptionalTutorialButtonMask::OnButtonPressed() {
    // Unlike the base class, takes a press at once and ignores the answer of onPressed.
    if (onPressed) onPressed();
    GameUtility::SetActive(highlightTransforms, false);
}

Routine OptionalTutorialButtonMask::Pulse() {
    constexpr float largest = 1.2f;
    constexpr double seconds = 0.75, pause = 3;
    while (true) {
        for (double start = Clock::GameSeconds(), share = 0; share < 1;) {
            // Halfway through, at 0.375 s, share is 0.5. The limit of 1 makes the last step land
            // exactly on the final scale and ends the loop.
            share = std::min((Clock::GameSeconds() - start) / seconds, 1.0);
            float scale = EasingUtility::EaseByType(EasingUtility::Easing::InOutBack, largest, 1,
                                                    static_cast<float>(share));
            for (auto& piece : highlightTransforms)
                if (piece) piece->SetScale(glm::vec2(scale));
            co_await NextFrame();
        }
        co_await Seconds(pause);
    }
}
