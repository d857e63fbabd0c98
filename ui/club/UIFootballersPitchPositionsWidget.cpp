/*
 * Places the footballers' cards on a drawn pitch, as shares of its width and height. Setup works
 * out a target for each card from its slot in the formation, and either puts the cards there at
 * once or leaves LateStep to move them over the next frames. Rectangles, starts and targets share
 * one index, which is also the slot's number. Card sizes depend on the pitch's height and are set
 * again when it is resized.
 */
#include "ui/club/UIFootballersPitchPositionsWidget.h"

#include "data/DebugUtility.h"
#include "match/base/FormationPosition.h"
#include "platform/base/Clock.h"
#include "platform/base/Maths.h"
#include "platform/scene/Object.h"
#include "platform/ui/Image.h"
#include "ui/framework/UIColors.h"

#include <algorithm>
#include <glm/common.hpp>

COMPONENT_TYPE(UIFootballersPitchPositionsWidget)

namespace {

constexpr glm::vec2 ballPlace{0.65f, 0.5f};
constexpr float goalkeeperDepth = 0.07f;
constexpr float widePitch = 1.5f; // width divided by height

// Not clamped: a share outside 0 to 1 goes on beyond the two ends.
float Lerp(float inFrom, float inTo, float inShare) { return inFrom + (inTo - inFrom) * inShare; }

}

void UIFootballersPitchPositionsWidget::Setup(const std::vector<Ref<Rectangle>>& inRectangles, bool inInstant,
                                              const Formation& inFormation,
                                              std::span<const int32_t> inStrategies, int32_t inMentalityID) {
    mFootballerRects = inRectangles;
    mStartingPositions.resize(inRectangles.size());
    mTargetPositions.resize(inRectangles.size());
    mNormalizedMovement = 0;
    SizeElements();
    // A formation with too few slots ends here: the others stay where they are.
    try {
        for (size_t i = 0; i < mFootballerRects.size(); i++) {
            const Formation::FootballerData& slot = inFormation.positionData.at(i);
            mTargetPositions[i] = GetPosition(slot, inStrategies, inMentalityID);
            // Starting from the present anchors lets a new Setup take over smoothly in the middle
            // of a movement.
            mStartingPositions[i] = inInstant ? mTargetPositions[i] : mFootballerRects[i]->AnchorMin();
            if (colorFormationDotsToPositionColors)
                mFootballerRects[i]->GetObject().Get<Image>().SetColour(
                    UIColors::Instance().footballerPositionColors.at(static_cast<size_t>(slot.slotPosition)));
        }
        if (inInstant) PutInstantly();
    } catch (const std::exception& exception) {
        DebugUtility::LogExceptionSilent("Formation " + inFormation.name, exception);
    }
}

glm::vec2 UIFootballersPitchPositionsWidget::GetPosition(const Formation::FootballerData& inSlot,
                                                         std::span<const int32_t> inStrategies,
                                                         int32_t inMentalityID) const {
    // x runs up the pitch from the own goal, y across it.
    glm::vec2 place(inSlot.UIPosition01[0], inSlot.UIPosition01[1]);
    // Otherwise the slot goes where it would be in play, with the ball in the middle and 65% up
    // the pitch, so strategies and mentality show. A copy of the slot is used, as its pitch
    // position is replaced by the one for the UI.
    if (!useHalfPitchPosition) {
        Formation::FootballerData slot = inSlot;
        slot.pitchPosition01 = slot.UIPosition01;
        FixVec2 inPlay = Pitch::GetFormationPositionOnField(FixVec2::FromFloat(ballPlace.x, ballPlace.y),
                                                            true, slot, false, inMentalityID, inStrategies);
        place = {inPlay.x.ToFloat(), inPlay.y.ToFloat()};
    }
    // Narrows the formation around the middle to follow the drawn pitch. With a usage of 0.8 at
    // the bottom and 0.6 at the top, a slot halfway up gets 0.7, and a y of 0.9 becomes 0.7 * 0.4
    // + 0.5 = 0.78. The next line uses this new y, so the order matters.
    place.y = Lerp(bottomPitchWidthUsage, topPitchWidthUsage, place.x) * (place.y - 0.5f) + 0.5f;
    place.x = Lerp(bottomPitchHeightUsage, topPitchHeightUsage, place.y) * (place.x - 0.5f) + 0.5f;
    // Overrides all of the above, but still goes through the turning and clamping below: upright,
    // he stands at x 0.5 and y 0.07 before any flip.
    if (inSlot.slotPosition == FootballerPosition::GoalKeeper) place = {goalkeeperDepth, 0.5f};
    // In landscape x stays along the pitch and is shifted for the slanted picture, most at the own
    // goal and not at all at x 1. Upright, the axes swap, so that the team plays up the screen.
    if (isLandscape)
        place.x += Lerp(horizontalPitchGFXOffset, 0, place.x) * place.y;
    else
        std::swap(place.x, place.y);
    if (flipPlayersBasedOnWidth) place.y = 1 - place.y;
    // Keeps cards from being cut off at the top or at the sides.
    place.y = std::min(place.y, 1 - std::max(elementHeight, wideElementHeight) / 2);
    float pitchWidth = Rectangle::Of(GetObject()).Width();
    if (elementHeight > 0 && pitchWidth > 0) {
        constexpr float linkWidth = 14; // sticks out at the sides of a card
        // A card 60 wide on a pitch of 400 gives (30 + 14) / 400 = 0.11, so x stays within 0.11
        // and 0.89. The limit of 0.5 keeps the lower bound from passing the upper one on a very
        // narrow pitch, which std::clamp doesn't allow.
        float edge = std::min(0.5f, (GetElementWidth() / 2 + linkWidth) / pitchWidth);
        place.x = std::clamp(place.x, edge, 1 - edge);
    }
    return place;
}

void UIFootballersPitchPositionsWidget::PutInstantly() {
    // Marks the movement as finished, or LateStep would go on setting anchors.
    mNormalizedMovement = 1;
    std::vector<size_t> order;
    for (size_t i = 0; i < mFootballerRects.size(); i++) {
        mFootballerRects[i]->SetAnchors(mTargetPositions[i]);
        mFootballerRects[i]->SetOffset({0, 0});
        order.push_back(i);
    }
    // Footballers lower on the screen cover those behind them.
    std::ranges::stable_sort(order, std::greater(), [&](size_t i) { return mTargetPositions[i].y; });
    // Moving each to the end in turn leaves the lowest card last, and thus in front. Cards at
    // equal height keep the order of the formation.
    for (size_t i : order) {
        Object& element = mFootballerRects[i]->GetObject();
        element.SetSiblingIndex(element.Parent()->ChildCount());
    }
}

void UIFootballersPitchPositionsWidget::Started() {
    mOnResize = Rectangle::Of(GetObject()).onResize.Listen([this] { SizeElements(); });
    SizeElements();
}

float UIFootballersPitchPositionsWidget::GetElementWidth() const {
    const Rectangle& pitch = Rectangle::Of(GetObject());
    // A pitch wider than 1.5 times its height uses the other card height, if one is set. At 800 by
    // 400 with 0.3, a card is 120 high and 90 wide, unless maxElementWidth is less.
    bool isWide = wideElementHeight > 0 && pitch.Width() > pitch.Height() * widePitch;
    float part = isWide ? wideElementHeight : elementHeight;
    return std::min(pitch.Height() * part * 0.75f, maxElementWidth);
}

void UIFootballersPitchPositionsWidget::SizeElements() {
    if (elementHeight <= 0) return;
    float width = GetElementWidth();
    for (auto& element : mFootballerRects) {
        if (!element) continue;
        element->SetFits(false, false);
        // The height comes from the limited width, so a card keeps its 3:4 shape: limited to 60,
        // it is 80 high.
        element->SetSize({width, width / 0.75f});
    }
}

void UIFootballersPitchPositionsWidget::LateStep() {
    if (mNormalizedMovement >= 1) return;
    // The movement takes 1 / squadAnimationSpeed seconds, a quarter of a second at 4. The clamp
    // makes the last step end exactly on the targets.
    mNormalizedMovement += Clock::FrameSeconds() * squadAnimationSpeed;
    float share = Maths::Clamp01(mNormalizedMovement);
    for (size_t i = 0; i < mFootballerRects.size(); i++)
        if (mFootballerRects[i])
            mFootballerRects[i]->SetAnchors(glm::mix(mStartingPositions[i], mTargetPositions[i], share));
}

// One corner of the target inside is enough, so a partial overlap counts. A target that surrounds
// inRect, with its corners all outside, doesn't.
bool UIFootballersPitchPositionsWidget::ContainsRect(const Rectangle& inRect, const Rectangle& inTargetRect) {
    return std::ranges::any_of(inTargetRect.Corners(),
                               [&](glm::vec2 corner) { return inRect.Holds(corner); });
}

glm::vec2 UIFootballersPitchPositionsWidget::ClampMovement(glm::vec2 inMovement, glm::vec2 inPosition,
                                                           float inSize) {
    // Returns the part of the movement that keeps the position at least inSize from each edge:
    // from 0.8 by 0.3 with a size of 0.1, it is 0.1. A position already outside is pulled back in,
    // even without a movement.
    return glm::clamp(inPosition + inMovement, glm::vec2(inSize), glm::vec2(1 - inSize)) - inPosition;
}
