/*
 * Runs explanations from their delayed appearance to their closing. A press on continue first
 * hurries a running animation, then moves the list to its next stage, and closes the explanation
 * once the list is complete. Hide reports it as seen and starts the closing animation, whose end
 * calls CloseAnimationFinished to deactivate the object. mIsClosing links these calls, and Show
 * clears it.
 */
#include "ui/shell/tutorial/ScrollingTutorial.h"

#include "career/App.h"
#include "career/Game.h"
#include "career/TutorialManager.h"
#include "platform/base/Clock.h"
#include "platform/ui/Animator.h"
#include "platform/ui/Button.h"
#include "platform/ui/Methods.h"
#include "platform/ui/Rectangle.h"

COMPONENT_TYPE(TutorialStagedScroll)
COMPONENT_TYPE(TutorialExplanation)
COMPONENT_TYPE(ScrollingTutorial)
COMPONENT_METHOD(TutorialExplanation, CloseAnimationFinished)

namespace {

constexpr float hurry = 5;
constexpr double secondsToReadByHand = 5;
constexpr float atTheEnd = 0.05f; // how close to its end the list counts as read

}

// The list

void TutorialStagedScroll::Reset() {
    UIStagedScroll::Reset();
    mCurrentStage = 0;
    mIsComplete = stages.size() <= 1;
    mResetTime = Clock::GameSeconds();
}

// Skips stages that are already visible.
void TutorialStagedScroll::GoToStage(size_t inIndex) {
    // mCurrentStage counts presses, not skipped stages. If the first press skips stage 1 and
    // scrolls to 2, the second starts at 2, finds it visible and goes on to 3.
    while (inIndex < stages.size() && !WillScrollDownToTarget(*stages[inIndex]))
        inIndex++;
    if (inIndex < stages.size()) SetTarget(*stages[inIndex]);
    mIsComplete = inIndex + 1 >= stages.size();
}

void TutorialStagedScroll::Step() {
    UIStagedScroll::Step();
    // The end counts only after five seconds, so a position read right after Reset doesn't
    // complete the list.
    if (!mIsComplete && Clock::GameSeconds() - mResetTime > secondsToReadByHand &&
        scrollRect->Position().y < atTheEnd)
        mIsComplete = true;
}

// Explanations

void TutorialExplanation::Show() {
    mIsClosing = false;
    if (auto* animator = GetObject().Find<Animator>()) animator->SetBool("RunOutroAnim", false);
    GetObject().SetActive(showDelay <= 0);
    // App runs the routine because this object stays inactive until the delay is over.
    if (showDelay > 0) App::instance->StartRoutine(ShowLater(*this));
}

Routine TutorialExplanation::ShowLater(Ref<TutorialExplanation> inSelf) {
    co_await Seconds(inSelf->showDelay);
    // The user may have left the screen.
    if (inSelf && inSelf->GetObject().Parent()->IsActiveWithParents()) inSelf->GetObject().SetActive(true);
}

void TutorialExplanation::Hide() {
    // A second call does nothing, so OnSeen runs once per closing.
    if (std::exchange(mIsClosing, true)) return;
    OnSeen();
    // Stored, so that it isn't shown again after a restart.
    Game::instance->tutorialManager->UpdateTutorialUserData(nullptr);
    if (auto* animator = GetObject().Find<Animator>())
        animator->SetBool("RunOutroAnim", true);
    else
        CloseAnimationFinished();
}

void TutorialExplanation::PutOff() {
    if (!mIsClosing) GetObject().SetActive(false);
}

void TutorialExplanation::CloseAnimationFinished() {
    // Show may have reopened it during the closing animation; then it stays active.
    if (mIsClosing) GetObject().SetActive(false);
}

void TutorialExplanation::SetSpeed(float inSpeed) {
    for (auto& animator : GetObject().FindAllBelow<Animator>())
        animator->SetSpeed(inSpeed);
}

bool TutorialExplanation::HurryAnimation() {
    const auto* animator = GetObject().Find<Animator>();
    // A looping animation has no end to hurry to, so the press counts at once.
    if (!animator || animator->Loops() || animator->Time() >= 1) return false;
    SetSpeed(hurry);
    return true;
}

void TutorialExplanation::Step() {
    const auto* animator = GetObject().Find<Animator>();
    if (animator && animator->Speed() == hurry && (animator->Loops() || animator->Time() >= 1)) SetSpeed(1);
}

void ScrollingTutorial::Created() {
    continueButton->onClick.ListenAlways([this] { OnContinueClicked(); });
}

void ScrollingTutorial::OnSeen() { Game::instance->tutorialManager->OnScrollingTutorialSeen(ID); }

void ScrollingTutorial::OnContinueClicked() {
    if (HurryAnimation()) return;
    if (stagedScroll->IsComplete()) return Hide();
    stagedScroll->GoToNextStage();
}
