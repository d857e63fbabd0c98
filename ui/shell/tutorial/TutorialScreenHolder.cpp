/*
 * Pairs the game's screens with their tutorial screens by name and switches these on and off.
 * CacheTutorialScreens() has to run first: the lookups by name or id walk the list that it fills,
 * and find nothing before. Refresh() shows a screen and may hold back its animator, which Step()
 * releases. TurnOff() hides the steps and then waits for their closing animations; mIsClosing is
 * shared by both, so that showing a screen again cancels a pending close.
 */
#include "ui/shell/tutorial/TutorialScreenHolder.h"

#include "career/Game.h"
#include "club/PlayerVAV.h"
#include "club/Team.h"
#include "platform/base/Clock.h"
#include "platform/ui/Animator.h"
#include "ui/club/UITeamData.h"
#include "ui/framework/ButtonVAV.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/UIScreen.h"
#include "ui/shell/tutorial/OptionalTutorial.h"
#include "ui/shell/tutorial/ScrollingTutorial.h"
#include "ui/shell/tutorial/TutorialStep.h"

COMPONENT_TYPE(TutorialScreen)
COMPONENT_TYPE(TutorialScreenHolder)

// One screen

const std::string& TutorialScreen::ScreenName() const { return GetObject().Name(); }

void TutorialScreen::CacheTutorialSteps() {
    // Steps may be inactive in the scene, so the search has to include hidden objects. They are
    // switched off directly and not through Hide(), as none has been shown yet.
    const Object& object = GetObject();
    mTutorialSteps = object.FindAllBelow<TutorialStep>(Hidden::Include);
    mScrollingTutorial = object.FindBelow<ScrollingTutorial>(Hidden::Include);
    mOptionalTutorial = object.FindBelow<OptionalTutorial>(Hidden::Include);
    mAnimator = object.Find<Animator>();
    for (auto& step : mTutorialSteps)
        step->GetObject().SetActive(false);
}

TutorialStep* TutorialScreen::GetTutorial(int32_t inTutorialID) const {
    for (auto& step : mTutorialSteps)
        if (step && step->ID == inTutorialID) return step.Find();
    return nullptr;
}

ScrollingTutorial* TutorialScreen::GetScrollingTutorial() const { return mScrollingTutorial.Find(); }
OptionalTutorial* TutorialScreen::GetOptionalTutorial() const { return mOptionalTutorial.Find(); }

void TutorialScreen::Refresh() {
    // Comes before the check for steps, so that a waiting WaitForChildrenBeforeClose() gives up in
    // any case.
    mIsClosing = false;
    if (mTutorialSteps.empty()) return;
    GetObject().SetActive(true);
    if (!mAnimator || animationDelayMode == AnimationDelayMode::None) return;
    // The animator stands still until Step() has used up the delay: with 0.5 and frames of 0.25
    // seconds the timer goes to 0.25, then to 0, and the second frame starts it.
    mAnimationDelayTimer = animationDelay;
    mAnimator->SetSpeed(0);
}

void TutorialScreen::Step() {
    if (!mAnimator || animationDelayMode == AnimationDelayMode::None) return;
    if (mAnimationDelayTimer > 0) mAnimationDelayTimer -= Clock::FrameSeconds();
    if (mAnimationDelayTimer <= 0) mAnimator->SetSpeed(1);
}

bool TutorialScreen::AreChildrenStillActive() const {
    // Only direct children are checked, so whatever is still closing must keep its topmost object
    // active.
    for (size_t i = 0; i < GetObject().ChildCount(); i++)
        if (GetObject().Child(i).IsActive()) return true;
    return false;
}

void TutorialScreen::TurnOff() {
    if (!GetObject().IsActive()) return;
    for (auto& step : mTutorialSteps)
        if (step && step->IsVisible()) step->Hide(); // its screen is gone
    for (auto& explanation : GetObject().FindAllBelow<TutorialExplanation>())
        explanation->PutOff();
    if (!AreChildrenStillActive()) return GetObject().SetActive(false);
    // The exchange lets one routine start per closing, however often TurnOff() is called
    // meanwhile.
    if (!std::exchange(mIsClosing, true)) StartRoutine(WaitForChildrenBeforeClose());
}

Routine TutorialScreen::WaitForChildrenBeforeClose() {
    // The limit keeps a child that never becomes inactive from holding the screen open.
    constexpr double longest = 2; // seconds
    for (double start = Clock::GameSeconds();
         AreChildrenStillActive() && Clock::GameSeconds() - start < longest;) {
        co_await NextFrame();
        if (!mIsClosing) co_return; // the screen is needed again
    }
    // Cleared so that the next TurnOff() can start a routine again.
    mIsClosing = false;
    GetObject().SetActive(false);
}

// All screens

void TutorialScreenHolder::Created() {
    ButtonClickSound::AddToAll(GetObject());
    if (!UIManager::instance) return; // the scene is shown on its own
    mScreenChange = UIManager::instance->OnScreenChanged.Listen([this](UIScreen*) { OnScreenChange(); });
}

void TutorialScreenHolder::OnScreenChange() {
    Team* team = Game::IsActive() ? Game::instance->player->GetTeam() : nullptr;
    // Without a team the views keep what they showed last.
    for (auto& view : teamData)
        if (team && view) view->Setup(*team);
}

void TutorialScreenHolder::CacheTutorialScreens() {
    mTutorialScreens = GetObject().FindAllBelow<TutorialScreen>(Hidden::Include);
    for (auto& screen : mTutorialScreens)
        screen->CacheTutorialSteps();
    // Needs the list filled above. From here on a screen stays hidden until its Refresh().
    TurnOffEverything();
}

TutorialScreen* TutorialScreenHolder::GetScreen(std::string_view inName) const {
    for (auto& screen : mTutorialScreens)
        if (screen && screen->ScreenName() == inName) return screen.Find();
    return nullptr;
}

TutorialScreen* TutorialScreenHolder::GetCurrentScreen() const {
    // Requires a UIManager, unlike Created(), and so does CloseAllTutorialScreens(), which calls
    // this.
    const UIScreen* current = UIManager::instance->CurrentScreen();
    return current ? GetScreen(current->GetObject().Name()) : nullptr;
}

TutorialStep* TutorialScreenHolder::GetTutorialByID(int32_t inID) const {
    for (auto& screen : mTutorialScreens)
        if (TutorialStep* step = screen ? screen->GetTutorial(inID) : nullptr) return step;
    return nullptr;
}

std::string TutorialScreenHolder::GetScreenNameForTutorial(int32_t inTutorialID) const {
    for (auto& screen : mTutorialScreens)
        if (screen && screen->ContainsTutorial(inTutorialID)) return screen->ScreenName();
    return "";
}

void TutorialScreenHolder::CloseAllTutorialScreens() {
    // Null if the current screen has no tutorial, in which case each of them is turned off, the
    // dialog boxes' one included.
    const TutorialScreen* current = GetCurrentScreen();
    for (auto& screen : mTutorialScreens)
        if (screen && screen != current) screen->TurnOff();
}

void TutorialScreenHolder::TurnOffEverything() {
    // Hides at once, without hiding the steps first or waiting for their animations as TurnOff()
    // does.
    for (auto& screen : mTutorialScreens)
        if (screen) screen->GetObject().SetActive(false);
}
