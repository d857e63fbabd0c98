/*
 * Keeps the club's progress on the legend track and sends its claims to the server. The record is
 * fetched at the start, stored in the team's data by ParseResult, and read from there by the
 * queries, which combine it with the steps in the rewards database. Progress and claim checks need
 * a record to be there, while the bundle check and its timer also cope with none.
 */
#include "club/LegendsManager.h"

#include "backend/AzureFunction.h"
#include "backend/BackendAnswers.h"
#include "backend/SaveData.h"
#include "backend/TimeManager.h"
#include "backend/UserDataManager.h"
#include "backend/contract/FootballerFunctions.h"
#include "career/App.h"
#include "career/Game.h"
#include "club/LegendRewardsDatabase.h"
#include "club/LegendsUserData.h"
#include "club/Team.h"
#include "data/Databases.h"
#include "data/TimeFormat.h"
#include "economy/FinancesManager.h"
#include "platform/ui/Label.h"
#include "ui/framework/CountdownLabels.h"
#include "ui/framework/UIManager.h"

using namespace PlayFabInterfaces;

void LegendsManager::OnStart() {
    BaseGameManager::OnStart();
    const auto& record = GetTeam().data->legendsUserData;
    // A record that already has a list of claimed gifts, even an empty one, is kept, and no
    // request is made.
    if (record && record->bundleUpsellFreeRewardsClaimed) return SetReady(true);
    PlayfabFunctionUtilities::Execute(AzureFunction::GetLegendsUserData,
                                      OnAnswer<LegendsUserData>(*this, [this](const LegendsUserData& answer) {
                                          // The answer is only lent to this callback, so it is
                                          // copied into a record that can be shared.
                                          ParseResult(std::make_shared<LegendsUserData>(answer));
                                      }));
}

void LegendsManager::ParseResult(const std::shared_ptr<LegendsUserData>& inUserData) {
    // Without a record, the old one stays and the manager's ready state doesn't change.
    if (!inUserData) return;
    GetTeam().data->legendsUserData = inUserData;
    App::instance->userDataManager->SetData(inUserData);
    SetReady(true);
}

LegendsManager::Level LegendsManager::GetLevel(int32_t inPoints) {
    Level level{.points = inPoints};
    for (const LegendRewardsEntry& entry : Databases::Get().legendRewardsDatabase->data) {
        level.required = entry.lpRequired;
        // With steps of 100, 200 and 150, 250 points pass the first step; the 150 left are too few
        // for the second, so the result is index 1, points 150, required 200.
        if (level.points < entry.lpRequired) return level;
        level.points -= entry.lpRequired;
        level.index++;
    }
    // Past the last step nothing more is required; GetProgress01 relies on this 0 to avoid a
    // division by zero.
    level.required = 0;
    return level;
}

float LegendsManager::GetProgress01() const {
    auto count = static_cast<float>(Databases::Get().legendRewardsDatabase->data.size());
    Level level = GetLevel(GetTeam().data->legendsUserData->legendPoints);
    float share =
        level.required > 0 ? static_cast<float>(level.points) / static_cast<float>(level.required) : 0.0f;
    // Every step takes up the same share of the track, however many points it needs: one of three
    // steps reached and 150 of 200 points give (1 + 0.75) / 3, about 0.58.
    return count > 0 ? (static_cast<float>(level.index) + share) / count : 0;
}

bool LegendsManager::IsReadyToClaim(const LegendRewardsEntry& inEntry) const {
    return GetTeam().data->legendsUserData->CanClaim(inEntry.id, *Databases::Get().legendRewardsDatabase);
}

int32_t LegendsManager::GetUnclaimedRewards() const {
    return static_cast<int32_t>(
        std::ranges::count_if(Databases::Get().legendRewardsDatabase->data,
                              [this](const auto& entry) { return IsReadyToClaim(entry); }));
}

void LegendsManager::ClaimLegendsReward(const LegendRewardsEntry& inEntry,
                                        std::function<void()> inOnComplete) {
    ClaimLegendsRewardRequest request;
    request.rewardID = inEntry.id;
    CallOnce<ClaimLegendsRewardResult>(
        *this, mRunning, AzureFunction::ClaimLegendsReward, request, Loading::Shown,
        [=](const ClaimLegendsRewardResult& answer) {
            // The new records are taken over before inOnComplete runs, so that a screen it
            // refreshes shows the state after the claim.
            TakeRecords(answer.legendsUserData, answer.squadUserData, answer.footballerPackUserData);
            if (answer.financesResult) Game::instance->financesManager->ParseResult(*answer.financesResult);
            if (inOnComplete) inOnComplete();
        });
}

bool LegendsManager::IsBundleActive() const {
    const auto& data = GetTeam().data->legendsUserData;
    return data && data->IsBundleActive(TimeManager::UTCNow());
}

void LegendsManager::SetBundleTimer(Ref<Label> inLabel) {
    // An active bundle also means that there is a record, which the next statement reads without a
    // check.
    if (!inLabel || !IsBundleActive()) return;
    GameUtility::AutoUpdateTimer(DateTime(GetTeam().data->legendsUserData->bundleUpsellTimer) -
                                     TimeManager::UTCNow(),
                                 [] { UIManager::instance->RefreshCurrentScreen(false); },
                                 GameUtility::GetShortTimeSpanString, {inLabel});
}

void LegendsManager::ClaimFreeLegendBundleReward(int32_t inIndex, std::function<void()> inOnComplete) {
    ClaimLegendBundleRewardsRequest request;
    request.rewardIndex = inIndex;
    CallOnce<ClaimLegendBundleRewardsResult>(
        *this, mRunning, AzureFunction::ClaimLegendBundleRewards, request, Loading::Shown,
        [=](const ClaimLegendBundleRewardsResult& answer) {
            TakeRecords(answer.legendsUserData);
            if (answer.financesResult) Game::instance->financesManager->ParseResult(*answer.financesResult);
            if (inOnComplete) inOnComplete();
        });
}
