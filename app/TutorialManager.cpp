/*
 * Keeps the user's place in the tutorial and the record of it. OnStart loads the steps into
 * branches, fetches the record if the club has none, and OnTutorialsReady then continues after the
 * saved checkpoint. Each branch holds the ID of its next step; SetTutorialSeen moves it forward,
 * and VerifyValidTutorial passes over steps that are switched off. The checkpoint and the
 * completed branches live in the team's data, and UpdateTutorialUserData sends them to the
 * backend, one save at a time. Other code asks the queries at the end what is already unlocked.
 */
#include "career/TutorialManager.h"

#include "backend/AddressableManager.h"
#include "backend/AzureFunction.h"
#include "backend/PlayfabFunctionUtilities.h"
#include "backend/PlayfabUtilities.h"
#include "backend/TimeManager.h"
#include "backend/TutorialUserData.h"
#include "backend/UserDataManager.h"
#include "backend/contract/CareerFunctions.h"
#include "career/App.h"
#include "career/Game.h"
#include "career/GameStateManager.h"
#include "club/PlayerUserData.h"
#include "club/PlayerVAV.h"
#include "club/Team.h"
#include "competitions/LeagueManager.h"
#include "competitions/LeagueUserData.h"
#include "competitions/NewGameManager.h"
#include "data/GameStartDesignData.h"
#include "data/RecordUtility.h"
#include "platform/base/Clock.h"
#include "platform/base/Log.h"
#include "platform/base/RecordJson.h"
#include "platform/scene/Object.h"
#include "ui/framework/UILoadingDialogBox.h"
#include "ui/framework/UIManager.h"

#include <algorithm>

namespace {

// Null before there is a club.
std::shared_ptr<TutorialUserData>* FindRecord() {
    Team* team = Game::instance ? Game::instance->player->GetTeam() : nullptr;
    // Gives the address of the shared pointer, so callers check twice: there may be no club, or a
    // club whose record hasn't arrived.
    return team && team->data ? &team->data->tutorialUserData : nullptr;
}

// Only for use once the club and its record exist; nothing is checked here.
TutorialUserData& UserData() { return *BaseGameManager::GetTeam().data->tutorialUserData; }

// The team gets a new object, so a reference taken from UserData() before this call must not be
// used after it.
void Replace(TutorialUserData inRecord) {
    auto record = std::make_shared<TutorialUserData>(std::move(inRecord));
    BaseGameManager::GetTeam().data->tutorialUserData = record;
    App::instance->userDataManager->SetData(record);
}

}

// Start

bool TutorialManager::AreOnStartDependenciesReady() const {
    return Game::instance->newGameManager->IsReady();
}

TutorialVersion TutorialManager::GetTutorialVersion() {
    const auto* record = FindRecord();
    // The version in the record comes first, so a user stays with the tutorial they began even if
    // the design data now names another.
    return record && *record ? (*record)->tutorialVersion
                             : PlayFabInterfaces::GameStartDesignData::Instance().tutorialVersion;
}

void TutorialManager::OnStart() {
    BaseGameManager::OnStart();
    LoadTutorialScenes();
    // The reply to this request calls OnStart again. The steps are then loaded a second time,
    // because the record may name another version than the design data did.
    if (!GetTeam().data->tutorialUserData) return GetTutorialUserData();
    UIManager* ui = UIManager::instance.Find();
    if (!ui) return OnTutorialsReady();
    ui->LoadTutorialScreen(Game::instance->WhileItLasts([this] { OnTutorialsReady(); }));
}

void TutorialManager::GetTutorialUserData() {
    PlayfabFunctionUtilities::Execute(
        AzureFunction::GetTutorialUserData, [self = Ref(*this)](const ExecuteFunctionResult& result) {
            if (!self) return;
            auto record = GameUtility::Deserialize<TutorialUserData>(result.functionResult, true);
            // OnStart isn't repeated here, so the manager doesn't become ready without a record.
            if (!record) return Log::Error("Result unsuccessful.");
            Replace(*record);
            self->OnStart();
        });
}

void TutorialManager::LoadTutorialScenes() {
    mTutorialGameData = TutorialGameData::Load(GetTutorialVersion());
    // At least one branch, even if the file has none, because the main branch is read with front()
    // in many places.
    mBranches.assign(std::max<size_t>(mTutorialGameData.branches.size(), 1), Branch());
    mActiveBranchID = mainTutorialFlow;
    for (size_t i = 0; i < mTutorialGameData.branches.size(); i++) {
        Branch& branch = mBranches[i];
        const auto& steps = mTutorialGameData.branches[i].data;
        for (size_t j = 0; j < steps.size(); j++) {
            auto data = std::make_shared<TutorialStepData>();
            data->gameData = steps[j];
            if (j + 1 < steps.size()) data->nextTutorialId = steps[j + 1].id;
            // Only active steps get a number, which is their place in the file counted from 1. If
            // the second of three steps is switched off, the others have 1 and 3, and
            // lastSequenceID is 3. The links in nextTutorialId still include the inactive step.
            if (steps[j].isActive) branch.lastSequenceID = data->sequenceID = static_cast<int32_t>(j) + 1;
            branch.order.push_back(steps[j].id);
            branch.steps[steps[j].id] = std::move(data);
        }
        if (!branch.order.empty()) branch.next = branch.order.front();
    }
}

void TutorialManager::OnTutorialsReady() {
    FindTutorialScreens();
    Branch& main = mBranches.front();
    // The order matters: a finished tutorial has no next step, whatever its checkpoint says.
    // Otherwise it goes on after the checkpoint, and an unknown checkpoint, such as the -1 of a
    // new user, leaves the first step in place.
    if (IsMainTutorialFinished()) {
        main.next.reset();
    } else if (auto found = main.steps.find(UserData().checkpointID); found != main.steps.end()) {
        main.next = found->second->nextTutorialId;
    }
    VerifyValidTutorial();
    SetReady(true);
}

// The record

void TutorialManager::UpdateTutorialUserData(Action inContinueCallback) {
    if (!IsReady() || !FindRecord()) return Log::Info("Tried to update user data before manager is ready.");
    std::string text = ToJsonText(UserData(), JsonForm::Plain);
    // Nothing has changed since the last record that was sent, so no request is needed and the
    // caller can go on.
    if (text == mPreviousTutorialData) {
        if (inContinueCallback) inContinueCallback();
        return;
    }
    if (mUpdatingTutorialUserData) {
        // All waiting callbacks share the one save that follows.
        if (mWaitingForSave.empty()) UILoadingDialogBox::ShowDialog();
        mWaitingForSave.push_back(std::move(inContinueCallback));
        return;
    }
    mUpdatingTutorialUserData = true;
    // Remembered before the reply, so that the same record isn't sent twice meanwhile. The error
    // callback clears it again, or the failed save would look like a finished one.
    mPreviousTutorialData = std::move(text);
    PlayFabInterfaces::RequestUpdateTutorialUserData request;
    // A copy, because the user may go on and change the record while the request is under way.
    request.tutorialUserData = GameUtility::DeepClone(GetTeam().data->tutorialUserData);
    PlayfabFunctionUtilities::Execute(
        AzureFunction::UpdateTutorialUserData, request,
        [self = Ref(*this)](const ExecuteFunctionResult&) {
            if (self) self->OnUpdateTutorialUserData();
        },
        // The next save sends the record again; the waiting callbacks run despite the error.
        [self = Ref(*this)](const PlayFabError& error) {
            PlayfabUtilities::OnErrorCallback(error);
            if (!self) return;
            self->mPreviousTutorialData.clear();
            self->OnUpdateTutorialUserData();
        },
        // Sent at once, like the game state: an interrupted user must not return to a step that is already
        // done.
        PlayfabFunctionUtilities::Priority::High, false);
    // The caller doesn't wait for the reply to its own save. Only callers that come with a changed
    // record during an earlier save have to wait.
    if (inContinueCallback) inContinueCallback();
}

void TutorialManager::OnUpdateTutorialUserData() {
    // Must come first, or the call below would put the callbacks back into the waiting list.
    mUpdatingTutorialUserData = false;
    if (mWaitingForSave.empty()) return;
    UILoadingDialogBox::HideDialog();
    // The list is emptied before the callbacks run, so one of them may ask for another save. If
    // two changes came during a save, a single further save covers both.
    UpdateTutorialUserData([waiting = std::exchange(mWaitingForSave, {})] {
        for (const Action& action : waiting)
            if (action) action();
    });
}

bool TutorialManager::IsBranchCompleted(int32_t inBranchID) const {
    const auto* record = FindRecord();
    return record && *record &&
           std::ranges::find((*record)->completedBranchIDs, inBranchID) !=
               (*record)->completedBranchIDs.end();
}

void TutorialManager::OnClubFounded() {
    // A checkpoint other than -1 means that the tutorial has already got further, and it must not
    // be set back.
    if (UserData().checkpointID != -1) return;
    UserData().checkpointID = foundingTutorialStep;
    UpdateTutorialSeen();
    UpdateTutorialUserData(nullptr);
}

bool TutorialManager::IsMainTutorialFinished() const { return IsBranchCompleted(mainTutorialFlow); }

void TutorialManager::SetBranchComplete(int32_t inBranchID) {
    // Keeps the list free of duplicates, and lets the steps for the main branch below run only
    // once.
    if (IsBranchCompleted(inBranchID)) return;
    UserData().completedBranchIDs.push_back(inBranchID);
    UpdateTutorialUserData(nullptr);
    if (inBranchID != mainTutorialFlow) return;
    BeginCup();
    App::instance->addressableManager->InitializeAddressable();
}

void TutorialManager::CompleteTutorial(bool inOnlyCompleteMainBranch) {
    TutorialUserData record;
    record.version = mTutorialGameData.version;
    record.tutorialVersion = GetTutorialVersion();
    record.tutorialCompletionTimeUTC = TimeManager::UTCNow().ticks;
    // The IDs of the branches are their places in mBranches. With three branches the record lists
    // 0, 1 and 2, or just 0 if only the main one is completed.
    auto count = static_cast<int32_t>(inOnlyCompleteMainBranch ? 1 : mBranches.size());
    for (int32_t branch = 0; branch < count; branch++)
        record.completedBranchIDs.push_back(branch);
    // A user who skips the whole tutorial doesn't need the explanations of the screens either.
    CloseTutorialScreens(inOnlyCompleteMainBranch ? nullptr : &record);
    Replace(std::move(record));
    UpdateTutorialUserData(nullptr);
    BeginCup();
}

// Opens the career cup for users who finish the tutorial without the step that does so.
void TutorialManager::BeginCup() {
    LeagueManager& leagues = *Game::instance->leagueManager;
    // Waits for no one: without league data, or with a career cup already there, nothing is done.
    if (leagues.GetLeagueData() && !leagues.GetLeagueData()->careerCupData)
        leagues.SetupOfflineCompetitions(nullptr);
}

void TutorialManager::ResetTutorialDataLocal() {
    TutorialUserData record;
    record.version = mTutorialGameData.version;
    record.tutorialVersion = GetTutorialVersion();
    record.isFinished = false;
    // The one value carried over from the old record, so it has to be read before Replace.
    record.stadiumDetailsCompleted = UserData().stadiumDetailsCompleted;
    Replace(std::move(record));
    for (Branch& branch : mBranches)
        branch.next = branch.order.empty() ? std::nullopt : std::optional(branch.order.front());
    mActiveBranchID = mainTutorialFlow;
}

// The club is kept: the tutorial begins again at its first match, or after the first signings if it has
// already played.
void TutorialManager::ResetTutorial() {
    // Has to be asked before the reset, which puts the branches back to their first steps.
    bool isLedAgain = IsPastTutorialStep(cupTutorialStep, mainTutorialFlow); // not if they have just begun
    ResetTutorialDataLocal();
    // With this flag IsPastTutorialStep answers true for the main branch, so nothing is locked
    // again during the repetition.
    UserData().isFinished = isLedAgain;
    const auto& stats = GetTeam().data->playerUserData->allTimeStats;
    UserData().checkpointID =
        stats && stats->gamesPlayed > 0 ? firstSigningsTutorialStep : newGameTutorialStep;
    UpdateTutorialSeen();
    UpdateTutorialUserData(nullptr);
}

// Progress

const TutorialManager::Branch* TutorialManager::FindBranch(int32_t inBranchID) const {
    return inBranchID >= 0 && inBranchID < std::ssize(mBranches) ? &mBranches[static_cast<size_t>(inBranchID)]
                                                                 : nullptr;
}

// Searches the active branch only, and gives null for an empty ID or one that this branch doesn't
// have.
TutorialManager::StepData TutorialManager::GetTutorialData(std::optional<int32_t> inID) const {
    auto found = inID ? Active().steps.find(*inID) : Active().steps.end();
    return found != Active().steps.end() ? found->second : nullptr;
}

// Moves on until the next step is an active one. With steps 10, 11 and 12, of which 11 is switched
// off, a next step of 11 becomes 12. An ID without data ends the branch instead of leaving it
// stuck.
void TutorialManager::VerifyValidTutorial() {
    while (IsTutorialActive() && NextTutorialId() != 0) {
        StepData data = GetNextTutorialData();
        if (!data) {
            Log::Error("Could not find tutorial ID " + std::to_string(NextTutorialId()) + " as requested!");
            return SetNextTutorial(std::nullopt);
        }
        if (data->gameData.isActive) return;
        SetNextTutorial(data->nextTutorialId);
    }
}

void TutorialManager::SetTutorialSeen(int32_t inID) {
    // Only the step that is due counts. If 12 is next, a late or repeated report of 10 changes
    // nothing.
    if (Active().next != inID) return;
    mFreeSince = Clock::GameSeconds();
    StepData data = GetNextTutorialData();
    SetNextTutorial(data ? data->nextTutorialId : std::nullopt);
    VerifyValidTutorial();
}

void TutorialManager::UpdateTutorialSeen() {
    StepData data = GetTutorialData(UserData().checkpointID);
    // A checkpoint that the active branch doesn't have leaves the next step as it was.
    if (!data) return;
    SetNextTutorial(data->nextTutorialId);
    VerifyValidTutorial();
}

bool TutorialManager::SetPreviousTutorial() {
    const Branch& branch = Active();
    // Without a next step the search gives the end, and the loop doesn't run. From the first step
    // there is no way back either; both cases return false.
    auto next = std::ranges::find(branch.order, NextTutorialId());
    while (next != branch.order.begin() && next != branch.order.end()) {
        --next;
        if (!branch.steps.at(*next)->gameData.isActive) continue;
        SetNextTutorial(*next);
        return true;
    }
    return false;
}

void TutorialManager::GoBackAStep() {
    SetPreviousTutorial();
    UIManager::instance->RefreshCurrentScreen(true);
}

// Completes the tutorial if an update has removed the steps after the user's checkpoint.
void TutorialManager::PerformTutorialSafetyNetCheck() {
    if (IsMainTutorialFinished()) return;
    int32_t checkpoint = UserData().checkpointID;
    // The index plus 1 is the number of an active step. With a last active step of 7, a checkpoint
    // at index 6 completes the tutorial and one at index 5 doesn't. A checkpoint missing from the
    // list gives 0, which is below any active step's number.
    if (checkpoint == -1 || GetIndexOfTutorial(checkpoint) + 1 < mBranches.front().lastSequenceID) return;
    UserData().tutorialCompletionTimeUTC = TimeManager::UTCNow().ticks;
    SetBranchComplete(mainTutorialFlow);
}

// Queries

bool TutorialManager::IsTutorialActive() const {
    // VerifyValidTutorial relies on this, so isStarting lets it work before the manager is ready.
    if (!IsReady() && !isStarting) return false;
    // A side branch counts as active for as long as it is selected; the main one also needs a next
    // step and must not be completed.
    return mActiveBranchID != mainTutorialFlow || (mBranches.front().next && !IsMainTutorialFinished());
}

int32_t TutorialManager::GetIndexOfTutorial(int32_t inTutorialID) const {
    const auto& order = mBranches.front().order;
    auto found = std::ranges::find(order, inTutorialID);
    return found == order.end() ? -1 : static_cast<int32_t>(found - order.begin());
}

int32_t TutorialManager::GetProgressIndex() const {
    // The step on the screen comes first, then the one that is due, then the checkpoint. A step ID
    // of 0 means that none is showing.
    if (int32_t showing = GetCurrentStepID()) return GetIndexOfTutorial(showing);
    if (Active().next) return GetIndexOfTutorial(*Active().next);
    int32_t checkpoint = UserData().checkpointID;
    return checkpoint == -1 ? 0 : GetIndexOfTutorial(checkpoint);
}

bool TutorialManager::IsPastTutorialStep(int32_t inID, int32_t inBranchToCheck) const {
    const Branch* branch = FindBranch(inBranchToCheck);
    // Without a running tutorial or a next step in the branch nothing is left to wait for, so
    // every step counts as past.
    if (!IsTutorialActive() || !branch || !branch->next) return true;
    // A user who repeats the tutorial keeps everything that it has unlocked before.
    if (inBranchToCheck == mainTutorialFlow && UserData().isFinished) return true;
    auto step = branch->steps.find(inID);
    // A step that is unknown or switched off will not be shown, and what depends on it must not
    // stay locked. Otherwise the numbers decide: with 4 as the next step, 3 is past and 4 isn't.
    return step == branch->steps.end() || !step->second->gameData.isActive ||
           step->second->sequenceID < branch->steps.at(*branch->next)->sequenceID;
}

bool TutorialManager::IsOnOrPastTutorialStep(int32_t inID, int32_t inBranchToCheck) const {
    const Branch* branch = FindBranch(inBranchToCheck);
    // The branch may be null, but then IsPastTutorialStep is true and the right side isn't
    // evaluated.
    return IsPastTutorialStep(inID, inBranchToCheck) || branch->next == inID;
}

bool TutorialManager::IsFreeToExplore() const {
    const auto& player = BaseGameManager::GetTeam().data->playerUserData;
    const auto played = player ? player->GetStats(PlayerUserData::StatType::AllTime) : nullptr;
    // Someone who completed the opening in this session must also have played a match; in a later
    // session the step alone is enough.
    return IsPastTutorialStep(freeToExploreTutorialStep, mainTutorialFlow) &&
           (!hasCompletedOpeningThisSession || (played && played->gamesPlayed > 0));
}

bool TutorialManager::IsUnlocked(int32_t inTutorialID) const {
    // Reaching a step is enough to unlock it: at index 4, the steps up to 4 are open and 5 isn't.
    // A step that the main branch doesn't have gets -1 and so counts as unlocked.
    return IsMainTutorialFinished() || GetProgressIndex() >= GetIndexOfTutorial(inTutorialID);
}
