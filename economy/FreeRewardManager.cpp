#include "economy/FreeRewardManager.h"

#include "app/App.h"
#include "app/Game.h"
#include "app/RecordUtility.h"
#include "app/SaveData.h"
#include "app/UserDataManager.h"
#include "backend/PlayfabFunctionUtilities.h"
#include "backend/contract/RewardFunctions.h"
#include "club/PlayerVAV.h"
#include "club/Team.h"
#include "economy/FreeRewardUserData.h"
#include "ui/dialogs/UILoadingDialogBox.h"

void FreeRewardManager::ParseResult(const std::shared_ptr<FreeRewardUserData>& inResult) {
    Game::instance->player->GetTeam()->data->freeRewardUserData = inResult;
    App::instance->userDataManager->SetData(inResult);
}

void FreeRewardManager::RequestResetLeagueMatchTimer(bool inShowLoading, std::function<void()> inCallback) {
    if (mRequestingResetLeagueMatchTimer) return;
    mRequestingResetLeagueMatchTimer = true;
    if (inShowLoading) UILoadingDialogBox::ShowDialog(false);
    PlayfabFunctionUtilities::Execute(
        AzureFunction::RequestResetLeagueMatchTimer,
        [manager = Ref(*this), inShowLoading, inCallback](const ExecuteFunctionResult& inResult) {
            if (!manager) return;
            manager->mRequestingResetLeagueMatchTimer = false;
            if (inShowLoading) UILoadingDialogBox::HideDialog();
            auto result = GameUtility::Deserialize<PlayFabInterfaces::ResetLeagueMatchTimerResult>(
                inResult.functionResult, true);
            if (!result) return;
            if (result->freeRewardUserData) manager->ParseResult(result->freeRewardUserData);
            Game::instance->player->GetTeam()->ParseResult(nullptr, result->squadUserData);
            if (inCallback) inCallback();
        });
}
