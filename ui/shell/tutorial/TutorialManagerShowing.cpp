// Decides what to show when: steps of the main branch, side branches, and explanations of a screen.

#include "app/NewGameState.h"
#include "backend/SaveData.h"
#include "backend/TutorialUserData.h"
#include "career/Game.h"
#include "career/GameStateManager.h"
#include "career/TutorialManager.h"
#include "club/PlayerUserData.h"
#include "club/Team.h"
#include "data/StadiumDesignData.h"
#include "platform/base/Clock.h"
#include "platform/base/Log.h"
#include "platform/scene/Object.h"
#include "stadium/management/StadiumManager.h"
#include "ui/framework/Screens.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/UINavigation.h"
#include "ui/framework/UIScreen.h"
#include "ui/shell/tutorial/OptionalTutorial.h"
#include "ui/shell/tutorial/ScrollingTutorial.h"
#include "ui/shell/tutorial/TutorialScreenHolder.h"
#include "ui/shell/tutorial/TutorialStep.h"

#include <algorithm>
#include <numeric>

namespace {

constexpr double secondsBetweenTries = 0.25;
constexpr double longestWait = 3; // seconds, for the target of the next step

TutorialUserData& UserData() { return *BaseGameManager::GetTeam().data->tutorialUserData; }

bool Holds(const std::vector<int32_t>& inIDs, int32_t inID) {
    return std::ranges::find(inIDs, inID) != inIDs.end();
}

// Whether the tutorial is switched off. Only needed while the club is being founded; after that the record
// says that the tutorial is completed.
bool IsSwitchedOff() {
    return !NewGameState::tutorialOn &&
           Game::instance->gameStateManager->GetState() == GameStateKind::NewGameState;
}

bool IsAtHome() {
    const UIScreen* screen = UIManager::instance->CurrentScreen();
    return screen && screen == UIManager::instance->GetScreen(UIManager::Screen::HomeScreen);
}

// Includes the loading dialog: the user is on the way to another screen then.
bool IsDialogOpen() { return UIManager::instance->dialogBoxManager->IsShowingAnyDialog(false); }

}

// Without a UI or a holder mTutorialHolder is null, and the methods below then show nothing.
void TutorialManager::FindTutorialScreens() {
    UIManager* ui = UIManager::instance.Find();
    Object* root = ui ? ui->tutorialScreenHolder.Find() : nullptr;
    mTutorialHolder = root ? root->Find<TutorialScreenHolder>() : nullptr;
    if (!mTutorialHolder) return;
    mTutorialHolder->CacheTutorialScreens();
    mDialogBoxHolder = mTutorialHolder->GetDialogBoxHolder();
}

// With outSeen, closing also adds the explanations of every screen to that record, so that they
// count as seen there. Without it the screens are just turned off. IDs may be added twice, which
// Holds doesn't mind.
void TutorialManager::CloseTutorialScreens(TutorialUserData* outSeen) {
    if (!mTutorialHolder) return;
    mTutorialHolder->TurnOffEverything();
    if (!outSeen) return;
    for (const auto& screen : mTutorialHolder->GetScreens()) {
        if (const auto* optional = screen->GetOptionalTutorial())
            outSeen->seenOptionalTutorials.push_back(optional->ID);
        if (const auto* scrolling = screen->GetScrollingTutorial())
            outSeen->seenScrollingTutorials.push_back(scrolling->ID);
    }
}

TutorialScreenHolder* TutorialManager::Holder() const { return mTutorialHolder.Find(); }

TutorialScreen* TutorialManager::CurrentTutorialScreen() const {
    return mTutorialHolder ? mTutorialHolder->GetCurrentScreen() : nullptr;
}

TutorialStep* TutorialManager::GetTutorialByID(int32_t inID) const {
    return mTutorialHolder ? mTutorialHolder->GetTutorialByID(inID) : nullptr;
}

void TutorialManager::OnTutorialHidden(int32_t inTutorialID) {
    // The ID is compared because a step may report its end after another one has been shown; that
    // one has to stay current.
    if (mCurrentTutorial && mCurrentTutorial->ID == inTutorialID) mCurrentTutorial = nullptr;
}

int32_t TutorialManager::GetCurrentStepID() const { return mCurrentTutorial ? mCurrentTutorial->ID : 0; }

int32_t TutorialManager::GetTargetFootballerIDForCurrentStep() const {
    return mCurrentTutorial ? mCurrentTutorial->targetFootballerID : -1;
}

int32_t TutorialManager::GetFootballerToSwapIDForCurrentStep() const {
    return mCurrentTutorial ? mCurrentTutorial->footballerToSwapID : -1;
}

// A step of the main branch comes first, then a side branch, then an explanation. An explanation
// that can't open yet stays due, and OnUpdate tries it again.
void TutorialManager::OnScreenChange() {
    if (!mTutorialHolder || !IsReady()) return;
    mIsExplanationDue = false;
    // The patience of the next step is measured from here, in TryShowTutorial.
    mFreeSince = Clock::GameSeconds();
    TutorialScreen* screen = CurrentTutorialScreen();
    // ShowExplanation sets this flag during a match, and ExplainScreen then opens no further
    // explanation until the user is back on the home screen.
    if (screen && screen->ScreenName() == NameOf(UIManager::Screen::HomeScreen))
        mHasExplainedAfterMatch = false;
    mTutorialHolder->CloseAllTutorialScreens();
    if (IsTutorialActive()) {
        if (screen) screen->Refresh();
        if (TryShowTutorial()) return;
    }
    if (!screen || screen->dontAutoShowTutorialBranch || TryShowTutorialBranch()) return;
    mIsExplanationDue = !IsTutorialActive();
    ExplainScreen();
}

// Only after the main branch, and not while a dialog is open or the screen is filled by a presentation.
void TutorialManager::ExplainScreen() {
    // Leaves mIsExplanationDue set, so that the next OnUpdate tries again.
    if (!mIsExplanationDue || IsDialogOpen() || !UIManager::instance->IsIdle() ||
        UIManager::instance->navigation->GetMode() == UINavigation::Mode::Hidden)
        return;
    // Cleared before the attempts: one screen change leads to one round, even if there is nothing
    // to show.
    mIsExplanationDue = false;
    if (TryShowTutorialBranch()) return; // a dialog may have prevented it before
    if (mHasExplainedAfterMatch) return;
    TryShowOptionalTutorial();
    TryShowScrollingTutorial();
}

void TutorialManager::Show(TutorialStep& ioStep, const StepData& inData) {
    // Set before the step is shown, so that code called from there already finds it as the current
    // one.
    mCurrentTutorial = ioStep;
    mWaitsSince = 0;
    // A step that leads the user through a screen replaces the explanation of that screen.
    const TutorialScreen* screen = CurrentTutorialScreen();
    const OptionalTutorial* explanation =
        screen && screen->ContainsTutorial(ioStep.ID) ? screen->GetOptionalTutorial() : nullptr;
    // The check keeps the ID from being stored twice.
    if (explanation && !HasOptionalTutorialBeenSeen(explanation->ID)) OnOptionalTutorialSeen(explanation->ID);
    ioStep.Show(inData);
}

// Steps name the match that they are about. After an interruption that match may have been played without its
// steps, or a match that was left before kick-off may still have to be played.
void TutorialManager::KeepUpWithMatches() {
    const SaveData& data = *BaseGameManager::GetTeam().data;
    const TutorialScreen* screen = CurrentTutorialScreen();
    bool isInMatch = Game::instance->gameStateManager->GetState() == GameStateKind::MatchSimulationState;
    // A user who repeats the tutorial has already played these matches.
    if (!screen || data.tutorialUserData->isFinished || (!isInMatch && !IsAtHome())) return;
    // A club without statistics counts as having played no match.
    int32_t played = data.playerUserData->allTimeStats ? data.playerUserData->allTimeStats->gamesPlayed : 0;
    // Moves the next step back or forth until it fits the matches played. SetTutorialSeen and
    // SetPreviousTutorial change what NextTutorialId returns, so each pass looks the step up
    // again.
    for (;;) {
        const TutorialStep* step = GetTutorialByID(NextTutorialId());
        if (!step) return;
        if (step->Has(TutorialStep::StepAction::ShowInNewGameStateOnly)) {
            SetTutorialSeen(step->ID); // the new game is over
            continue;
        }
        // Zero means that the step isn't tied to a match, which ends the search.
        if (step->matchCount == 0) return;
        bool isHere = screen->ContainsTutorial(step->ID),
             waits = step->Has(TutorialStep::StepAction::WaitForMatchCount);
        bool isPlayed = played >= step->matchCount;
        // Example at home, with matchCount 2 and a step of another screen: after two matches it is
        // past; after one it is too early, and the previous step is tried. In a match, a step is
        // past when the current screen doesn't contain it. A step with WaitForMatchCount is never
        // past.
        bool isPast = !waits && (isInMatch ? !isHere : isPlayed);
        // Nothing is too early during a match. At home, a step with WaitForMatchCount is too early
        // until the count is reached, even if it belongs to the home screen.
        bool isTooEarly = !isInMatch && !isPlayed && (waits || !isHere);
        if (isPast)
            SetTutorialSeen(step->ID);
        else if (!isTooEarly || !SetPreviousTutorial())
            return;
    }
}

// A user who has already built a stand isn't led to build a second one.
void TutorialManager::PassBuiltStand() {
    constexpr int32_t standSteps[] = {1040, 1041, 1042}; // going there, choosing a stand, building it
    const auto& levels = PlayFabInterfaces::StadiumDesignData::Instance().initialLevels;
    // The sum of the levels that a stadium starts with. With initial levels 1, 1 and 0, a total of
    // 2 changes nothing, while 3 passes the steps.
    int32_t first = std::accumulate(levels.begin(), levels.end(), 0);
    if (!IsAtHome() || Game::instance->stadiumManager->GetStadiumTotalLevel() <= first) return;
    for (int32_t step : standSteps)
        SetTutorialSeen(step);
}

// Skips steps that would lead the user off a screen that they have already left.
void TutorialManager::PassFoundWays() {
    const TutorialScreen* screen = CurrentTutorialScreen();
    // Looks the step up anew each time, as SetTutorialSeen moves on to the next one. A step
    // without patience stops the loop, and so does one that belongs to this screen.
    for (const TutorialStep* step; screen && (step = GetTutorialByID(NextTutorialId())) &&
                                   step->patience > 0 && !screen->ContainsTutorial(step->ID);)
        SetTutorialSeen(step->ID);
}

bool TutorialManager::TryShowTutorial() {
    if (IsSwitchedOff() || !mTutorialHolder || !IsTutorialActive() || mActiveBranchID != mainTutorialFlow ||
        !Active().next || !UIManager::instance->IsIdle())
        return false;
    // These three may change which step is next, so they have to run before it is looked up below.
    PassFoundWays();
    KeepUpWithMatches();
    PassBuiltStand();
    TutorialStep* step = GetTutorialByID(NextTutorialId());
    // With a patience of 2, the step isn't shown in the first two seconds after a screen change.
    // If the user leaves its screen in that time, PassFoundWays passes it.
    if (step && (step->IsShowing() || Clock::GameSeconds() - mFreeSince < step->patience)) return false;
    if (mDialogBoxHolder) mDialogBoxHolder->TurnOff();
    TutorialScreen* screen = CurrentTutorialScreen();
    if (screen) screen->Refresh();
    // A dialog comes first; the step is tried again after it.
    if (!step || IsDialogOpen()) return false;
    StepData data = GetNextTutorialData();
    if (screen && screen->ContainsTutorial(step->ID)) {
        // A refused step stays the next one, so OnUpdate can try it again.
        if (!step->CanShow(step->ID)) return false;
        Show(*step, data);
        return true;
    }
    // A step that isn't on the screen may belong to the dialog box holder. The tutorial screen is
    // then turned off before the step is shown.
    if (!mDialogBoxHolder || !mDialogBoxHolder->ContainsTutorial(step->ID) || !step->CanShow(step->ID))
        return false;
    mDialogBoxHolder->Refresh();
    if (screen) screen->TurnOff();
    Show(*step, data);
    return true;
}

bool TutorialManager::TryShowTutorialBranch() {
    // mCurrentTutorial has to be empty, so a side step never replaces a step that is showing.
    if (!mTutorialHolder || !IsMainTutorialFinished() || IsDialogOpen() || mCurrentTutorial) return false;
    // A branch that was begun goes on before another one may start.
    if (mActiveBranchID != mainTutorialFlow) return TryShowTutorialBranch(mActiveBranchID);
    // Starts at 1 because 0 is the main branch. The lowest number with a step to show on this
    // screen wins.
    for (int32_t branch = 1; branch < std::ssize(mBranches); branch++)
        if (TryShowTutorialBranch(branch)) return true;
    return false;
}

bool TutorialManager::TryShowTutorialBranch(int32_t inBranchID) {
    const Branch* branch = FindBranch(inBranchID);
    if (!branch || !branch->next || IsBranchCompleted(inBranchID)) return false;
    int32_t id = *branch->next;
    TutorialScreen* screen = CurrentTutorialScreen();
    TutorialStep* step = screen ? screen->GetTutorial(id) : nullptr;
    if (!step || step->IsShowing()) return false;
    if (mDialogBoxHolder) mDialogBoxHolder->TurnOff();
    screen->Refresh();
    // This throws for an unknown ID, so next must name a step of its own branch.
    const StepData& data = branch->steps.at(id);
    if (!data->gameData.isActive || !step->CanShow(id)) return false;
    // Set only now, because a branch that has nothing to show here must not keep the others from
    // being tried.
    mActiveBranchID = inBranchID;
    Show(*step, data);
    return true;
}

// A step may have to wait on the current screen: until a dialog is closed, a panel has opened, or a list has
// been loaded. If its target doesn't appear, the tutorial continues without it.
void TutorialManager::OnUpdate() {
    const UIManager* ui = UIManager::instance.Find();
    // A step may vanish together with its screen. If it stayed current, it would block the steps
    // and explanations that need mCurrentTutorial to be empty.
    if (mCurrentTutorial && !mCurrentTutorial->GetObject().IsActiveWithParents()) mCurrentTutorial = nullptr;
    if (mTutorialHolder && ui) ExplainScreen();
    if (!mTutorialHolder || mCurrentTutorial || !IsTutorialActive() || !ui || !ui->IsIdle() ||
        IsDialogOpen()) {
        // Time spent in a dialog, or while the UI isn't idle, doesn't count as waiting.
        mWaitsSince = 0;
        return;
    }
    double now = Clock::GameSeconds();
    // Zero stands for no wait in progress.
    if (mWaitsSince == 0) mWaitsSince = now;
    // Limits the tries to about four a second, while the checks above run on every update.
    if (now < mNextTry) return;
    mNextTry = now + secondsBetweenTries;
    bool isMain = mActiveBranchID == mainTutorialFlow;
    if (isMain ? TryShowTutorial() : TryShowTutorialBranch()) return;
    const TutorialScreen* screen = CurrentTutorialScreen();
    TutorialStep* step = screen ? screen->GetTutorial(NextTutorialId()) : nullptr;
    if (!isMain && !step) {
        // The user has left the screen: the side branch waits until they return.
        mActiveBranchID = mainTutorialFlow;
    } else if (step ? !step->LacksTarget() : !IsAtHome()) {
        // The wait starts over while the step has its target, or while a screen other than home
        // doesn't contain the step. What counts towards longestWait is a missing target, or a home
        // screen without the step.
        mWaitsSince = now;
    } else if (now - mWaitsSince > longestWait) {
        // A wait begun at 10 s ends with the first try after 13 s. Starting it over also spaces
        // out repeated attempts to resume.
        mWaitsSince = now;
        // If the home screen has no step to show, open the screen of the next step.
        step ? PassOver(*step) : static_cast<void>(TryResumeTutorial());
    }
}

void TutorialManager::PassOver(const TutorialStep& inStep) {
    // The branch, the data and isLast are read first, because SetTutorialSeen moves on and they
    // could then describe the next step.
    int32_t branch = mActiveBranchID;
    StepData data = GetNextTutorialData();
    Log::Info("The tutorial goes on without " + (data ? data->gameData.name : std::to_string(inStep.ID)));
    // A step without data counts as the last one of its branch.
    bool isLast = !data || data->sequenceID == Active().lastSequenceID;
    SetTutorialSeen(inStep.ID);
    mWaitsSince = 0;
    // Steps of side branches leave the checkpoint as it is.
    if (branch == mainTutorialFlow) UserData().checkpointID = inStep.ID;
    if (!isLast) return;
    mActiveBranchID = mainTutorialFlow;
    SetBranchComplete(branch);
}

bool TutorialManager::TryResumeTutorial() {
    if (!IsTutorialActive() || !mTutorialHolder) return false;
    const TutorialStep* step = GetTutorialByID(NextTutorialId());
    if (!step || step->dontResumeThisStep) return false;
    if (step->Has(TutorialStep::StepAction::ShowInNewGameStateOnly)) return false; // the new game is over
    // A name that matches no UIManager::Screen leaves nothing to open.
    auto screen = ValueOf<UIManager::Screen>(mTutorialHolder->GetScreenNameForTutorial(step->ID));
    if (!screen) return false;
    auto holds = [&](const UIManager::ScreenSet& set) {
        return std::ranges::find(set, *screen) != set.end();
    };
    GameStateKind state = Game::instance->gameStateManager->GetState();
    // The present game state decides which set has to contain the screen. In a state not named
    // here nothing is opened, and the answer is false.
    bool isThere = state == GameStateKind::EndSeasonState ? holds(UIManager::matchScreenSet)
                                                          : (state == GameStateKind::FrontendState ||
                                                             state == GameStateKind::MatchSimulationState) &&
                                                                holds(UIManager::frontEndScreenSet);
    if (isThere) UIManager::instance->ChangeScreen(*screen, true);
    return isThere;
}

// Explanations of a screen

bool TutorialManager::CanShowScrollingTutorial(int32_t inID) const {
    return !mCurrentTutorial && !Holds(UserData().seenScrollingTutorials, inID);
}

bool TutorialManager::CanShowOptionalTutorial(int32_t inID) const {
    return !mCurrentTutorial && !Holds(UserData().seenOptionalTutorials, inID);
}

void TutorialManager::TryShowScrollingTutorial() {
    const TutorialScreen* screen = CurrentTutorialScreen();
    ScrollingTutorial* tutorial = screen ? screen->GetScrollingTutorial() : nullptr;
    if (tutorial && CanShowScrollingTutorial(tutorial->ID)) ShowExplanation(*tutorial);
}

void TutorialManager::TryShowOptionalTutorial() {
    const TutorialScreen* screen = CurrentTutorialScreen();
    OptionalTutorial* tutorial = screen ? screen->GetOptionalTutorial() : nullptr;
    if (tutorial && CanShowOptionalTutorial(tutorial->ID)) ShowExplanation(*tutorial);
}

void TutorialManager::ShowExplanation(TutorialExplanation& inExplanation) {
    // Callers have found the explanation on the current screen, so that screen isn't null here. An
    // explanation that is already open isn't started again.
    if (inExplanation.GetObject().IsActiveWithParents()) return;
    // Becomes false outside a match, so explanations there don't hold each other back.
    mHasExplainedAfterMatch =
        Game::instance->gameStateManager->GetState() == GameStateKind::MatchSimulationState;
    mTutorialHolder->TurnOffEverything();
    // ShowLater gives up if the parent of the explanation is inactive, so the screen has to be
    // active before Show.
    CurrentTutorialScreen()->GetObject().SetActive(true);
    inExplanation.Show();
}

bool TutorialManager::CloseExplanation() {
    const TutorialScreen* screen = CurrentTutorialScreen();
    if (!screen) return false;
    // Closes at most one explanation, the optional one first. One that is in its closing animation
    // is still active and gives true, though Hide then does nothing.
    for (TutorialExplanation* explanation :
         {static_cast<TutorialExplanation*>(screen->GetOptionalTutorial()),
          static_cast<TutorialExplanation*>(screen->GetScrollingTutorial())}) {
        if (!explanation || !explanation->GetObject().IsActiveWithParents()) continue;
        explanation->Hide();
        return true;
    }
    return false;
}

void TutorialManager::OnScrollingTutorialSeen(int32_t inID) {
    UserData().seenScrollingTutorials.push_back(inID);
}
void TutorialManager::OnOptionalTutorialSeen(int32_t inID) {
    // Appended at the end, because MostRecentCompletedTutorial takes the last entry as the latest.
    UserData().seenOptionalTutorials.push_back(inID);
}
bool TutorialManager::HasOptionalTutorialBeenSeen(int32_t inID) const {
    return Holds(UserData().seenOptionalTutorials, inID);
}

bool TutorialManager::IsOptionalTutorialActive(int32_t inID) const {
    const TutorialScreen* screen = CurrentTutorialScreen();
    const OptionalTutorial* tutorial = screen ? screen->GetOptionalTutorial() : nullptr;
    return tutorial && tutorial->ID == inID && tutorial->IsOn();
}

// With an empty list, the explanations may appear again on the next visit to their screens.
void TutorialManager::ResetSeenScrollingTutorials() { UserData().seenScrollingTutorials.clear(); }
void TutorialManager::ResetSeenOptionalTutorials() { UserData().seenOptionalTutorials.clear(); }

int32_t TutorialManager::MostRecentCompletedTutorial() const {
    const auto& seen = UserData().seenOptionalTutorials;
    return seen.empty() ? -1 : seen.back();
}

bool TutorialManager::IsNextTutorialOnCurrentScreen() const {
    if (!Game::IsActive() || !IsTutorialActive() || !mTutorialHolder) return false;
    std::optional<int32_t> next = Active().next;
    // While a step is showing, its successor is checked instead. With step 1040 showing and 1041
    // as its nextTutorialId, the answer is about 1041.
    if (mCurrentTutorial && next) next = Active().steps.at(*next)->nextTutorialId;
    const TutorialScreen* screen = CurrentTutorialScreen();
    return next && screen && screen->ContainsTutorial(*next);
}
