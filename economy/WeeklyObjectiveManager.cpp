/*
 * Renews the weekly and daily objectives and collects their rewards through backend functions.
 * Both kinds share one path for refreshing and one for claiming, and the public methods only
 * supply the function, the request and, for a refresh, whether it is due. Answers are taken over
 * into the club's records before the caller's action runs, so the action can read the new state.
 * Which rewards are still open is not stored but worked out from the objectives, the collected IDs
 * and each objective's own criteria.
 */
#include "economy/WeeklyObjectiveManager.h"

#include "backend/AzureFunction.h"
#include "backend/BackendAnswers.h"
#include "backend/PlayfabUtilities.h"
#include "backend/SaveData.h"
#include "backend/TimeManager.h"
#include "backend/contract/RewardFunctions.h"
#include "career/Game.h"
#include "club/Team.h"
#include "data/Databases.h"
#include "data/Localisation.h"
#include "economy/FinancesManager.h"
#include "economy/FreeRewardUserData.h"
#include "economy/RewardDatabases.h"
#include "ui/framework/UISmallInfoDialogBox.h"

using namespace PlayFabInterfaces;

// The manager reports ready at once, without waiting for a backend answer.
void WeeklyObjectiveManager::OnStart() {
    BaseGameManager::OnStart();
    SetReady(true);
}

const FreeRewardUserData& WeeklyObjectiveManager::GetData() const {
    return *GetTeam().data->freeRewardUserData;
}

// Returns false if nothing was due, in which case the action has already run before the return.
// True means that the action is left to the answer's handler.
template <class Request>
bool WeeklyObjectiveManager::Refresh(AzureFunction inFunction, const Request& inRequest, bool inIsDue,
                                     Action inCallback, bool inShowDialog) {
    if (!inIsDue) {
        if (inCallback) inCallback();
        return false;
    }
    // The backend then pays rewards that were earned and not collected.
    RewardType type =
        inFunction == AzureFunction::RefreshDailyObjective ? RewardType::Daily : RewardType::Weekly;
    // This has to be worked out before the call, since the answer brings a new reward record and
    // the old objectives can no longer be checked then. The handler gets the result by value.
    bool isPaid = !GetUnclaimedRewards(type).empty();
    CallOnce<RefreshWeeklyObjectiveResult>(
        *this, mRunning, inFunction, inRequest, inShowDialog ? Loading::Shown : Loading::OnScreen,
        [inCallback, isPaid](const RefreshWeeklyObjectiveResult& answer) {
            constexpr int32_t paidText = 10032801;
            if (isPaid) UISmallInfoDialogBox::Show(Localisation::Localise(paidText));
            TakeRecords(answer.playerUserData, answer.freeRewardUserData);
            // The finances come only with some answers, so the pointer is tested before it is
            // used.
            if (answer.financesResult) Game::instance->financesManager->ParseResult(*answer.financesResult);
            TakeRecords(answer.footballerPackUserData, answer.teamCustomisationUserData,
                        answer.legendsUserData);
            if (inCallback) inCallback();
        });
    return true;
}

// Unlike a refresh, a claim has no due check here, and its finances are passed on together with
// the event that names their source.
template <class Request>
void WeeklyObjectiveManager::Claim(AzureFunction inFunction, const Request& inRequest, Action inCallback) {
    CallOnce<ClaimWeeklyObjectiveRewardResult>(
        *this, mRunning, inFunction, inRequest, Loading::Shown,
        [inCallback](const ClaimWeeklyObjectiveRewardResult& answer) {
            if (answer.financesResult)
                Game::instance->financesManager->ParseResultOfTrevastEvent(
                    answer.financesResult, TrevastManager::VCEEvent::WeeklyObjectiveReward);
            TakeRecords(answer.freeRewardUserData, answer.footballerPackUserData,
                        answer.teamCustomisationUserData, answer.legendsUserData);
            if (inCallback) inCallback();
        });
}

bool WeeklyObjectiveManager::RefreshWeeklyObjective(Action inCallback, bool showDialog) {
    const FreeRewardUserData& data = GetData();
    RequestRefreshWeeklyObjectives request;
    request.clientVersion = PlayfabUtilities::GetVersionForPlayfab();
    // Due when there are no objectives yet or the next start has been reached: with a start at
    // tick 1000, 999 is too early and 1000 is due.
    bool isDue =
        data.weeklyObjectives.empty() || TimeManager::UTCNow().ticks >= data.nextWeeklyObjectiveStartUTC;
    return Refresh(AzureFunction::RefreshWeeklyObjective, request, isDue, std::move(inCallback), showDialog);
}

bool WeeklyObjectiveManager::RefreshDailyObjectives(Action inCallback, bool showDialog) {
    const FreeRewardUserData& data = GetData();
    // The daily list has its own start time, so one kind can be due while the other isn't. Its
    // request carries no client version.
    bool isDue =
        data.dailyObjectives.empty() || TimeManager::UTCNow().ticks >= data.nextDailyObjectiveStartUTC;
    return Refresh(AzureFunction::RefreshDailyObjective, RequestBase(), isDue, std::move(inCallback),
                   showDialog);
}

void WeeklyObjectiveManager::ClaimWeeklyObjectiveReward(int32_t inObjectiveID, Action inCallback) {
    RequestWeeklyObjectiveFunction request;
    request.objectiveID = inObjectiveID;
    Claim(AzureFunction::ClaimWeeklyObjectiveReward, request, std::move(inCallback));
}

void WeeklyObjectiveManager::ClaimDailyObjectiveReward(int32_t inObjectiveID, Action inCallback) {
    RequestDailyObjectiveFunction request;
    request.objectiveID = inObjectiveID;
    Claim(AzureFunction::ClaimDailyObjectiveReward, request, std::move(inCallback));
}

// Any type other than weekly or daily gives both lists, the weekly ones first. The two inner calls
// end in the branches above, so the recursion is one level deep.
std::vector<int32_t> WeeklyObjectiveManager::GetUnclaimedRewards(RewardType inType) const {
    const FreeRewardUserData& data = GetData();
    if (inType == RewardType::Weekly)
        return GetUnclaimedRewards(data.weeklyObjectives, data.weeklyObjectivesCollected);
    if (inType == RewardType::Daily)
        return GetUnclaimedRewards(data.dailyObjectives, data.dailyObjectivesCollected);
    auto unclaimed = GetUnclaimedRewards(RewardType::Weekly), daily = GetUnclaimedRewards(RewardType::Daily);
    unclaimed.insert(unclaimed.end(), daily.begin(), daily.end());
    return unclaimed;
}

// Keeps the order of the objectives. With objectives 4, 7 and 9, of which 7 is collected and 9 not
// yet fulfilled, the result is 4.
std::vector<int32_t> WeeklyObjectiveManager::GetUnclaimedRewards(const std::vector<int32_t>& inObjectives,
                                                                 const std::vector<int32_t>& inClaimed) {
    std::vector<int32_t> unclaimed;
    for (int32_t id : inObjectives) {
        const auto* objective = Databases::Get().objectiveCriteriaDatabase->GetDatabaseEntry(id);
        // An ID that the database doesn't know is skipped. The criteria are evaluated last, and
        // only for objectives that haven't been collected.
        if (objective && std::ranges::find(inClaimed, id) == inClaimed.end() && objective->Evaluate())
            unclaimed.push_back(id);
    }
    return unclaimed;
}
