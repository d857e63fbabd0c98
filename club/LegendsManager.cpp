#include "club/LegendsManager.h"

#include "app/App.h"
#include "app/BackendAnswers.h"
#include "app/CountdownLabels.h"
#include "app/Game.h"
#include "app/SaveData.h"
#include "app/TimeFormat.h"
#include "app/TimeManager.h"
#include "app/UserDataManager.h"
#include "backend/contract/FootballerFunctions.h"
#include "club/LegendRewardsDatabase.h"
#include "club/LegendsUserData.h"
#include "club/Team.h"
#include "data/Databases.h"
#include "economy/FinancesManager.h"
#include "platform/ui/Label.h"
#include "ui/framework/UIManager.h"

using namespace PlayFabInterfaces;

void LegendsManager::OnStart() {
    BaseGameManager::OnStart();
    const auto& record = GetTeam().data->legendsUserData;
    if (record && record->bundleUpsellFreeRewardsClaimed) return SetReady(true);
    PlayfabFunctionUtilities::Execute(AzureFunction::GetLegendsUserData,
                                      OnAnswer<LegendsUserData>(*this, [this](const LegendsUserData& answer) {
                                          ParseResult(std::make_shared<LegendsUserData>(answer));
                                      }));
}

void LegendsManager::ParseResult(const std::shared_ptr<LegendsUserData>& inUserData) {
    if (!inUserData) return;
    GetTeam().data->legendsUserData = inUserData;
    App::instance->userDataManager->SetData(inUserData);
    SetReady(true);
}

float LegendsManager::GetProgress01() const {
    const auto& track = Databases::Get().legendRewardsDatabase->data;
    int32_t left = GetTeam().data->legendsUserData->legendPoints;
    for (size_t i = 0; i < track.size(); i++) {
        if (left < track[i].lpRequired)
            return (static_cast<float>(i) +
                    static_cast<float>(left) / static_cast<float>(track[i].lpRequired)) /
                   static_cast<float>(track.size());
        left -= track[i].lpRequired;
    }
    return track.empty() ? 0 : 1;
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
    if (!inLabel || !IsBundleActive()) return;
    GameUtility::AutoUpdateTimer(
        DateTime(GetTeam().data->legendsUserData->bundleUpsellTimer) - TimeManager::UTCNow(),
        [] { UIManager::instance->RefreshCurrentScreen(false); },
        [](TimeSpan left) {
            return GameUtility::GetSimpleTimeSpanString(left, GameUtility::SpanStyle::ShortHand);
        },
        {inLabel});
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
