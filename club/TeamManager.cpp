#include "club/TeamManager.h"

#include "app/Game.h"
#include "app/RecordUtility.h"
#include "app/SaveData.h"
#include "app/TimeManager.h"
#include "backend/PlayfabFunctionUtilities.h"
#include "backend/contract/SquadFunctions.h"
#include "club/PlayerVAV.h"
#include "club/Team.h"
#include "club/TeamRoles.h"
#include "club/TeamUserData.h"
#include "data/FreeRewardDesignData.h"
#include "economy/FreeRewardManager.h"
#include "economy/FreeRewardUserData.h"
#include "economy/SponsorManager.h"
#include "match/session/TacticsDatabases.h"
#include "platform/base/Log.h"
#include "ui/dialogs/UILoadingDialogBox.h"

using namespace PlayFabInterfaces;

namespace {

// The player looks at the loading dialog: other calls can wait.
constexpr auto whileWaiting = PlayfabFunctionUtilities::Priority::High;

}

void TeamManager::OnStart() {
    BaseGameManager::OnStart();
    SaveData& data = *GetTeam().data;
    TeamUserData::Validate(data);
    if (data.squadUserData)
        OnFinishSetupSquad();
    else
        SetInitialSquad();
}

void TeamManager::SetInitialSquad() {
    PlayfabFunctionUtilities::Execute(
        AzureFunction::GetInitialSquad, [self = Ref(*this)](const ExecuteFunctionResult& inResult) {
            if (!self) return;
            auto result = GameUtility::Deserialize<GetInitialSquadResult>(inResult.functionResult, true);
            if (!result) return;
            GetTeam().ParseResult(result->teamUserData, result->squadUserData);
            TeamUserData::Validate(*GetTeam().data);
            self->OnFinishSetupSquad();
        });
}

void TeamManager::OnFinishSetupSquad() {
    if (!Game::IsActive()) return;
    const auto& rewards = GetTeam().data->freeRewardUserData;
    auto cooldown = TimeSpan::Seconds(FreeRewardDesignData::Instance().leagueMatchRewardCooldownSeconds);
    bool isResetDue = rewards && rewards->leagueSessionStartTimeUTC != 0 &&
                      rewards->currentLeagueRewardTier > 0 &&
                      TimeManager::UTCNow() - DateTime(rewards->leagueSessionStartTimeUTC) > cooldown;
    if (!isResetDue) return RecoverTimersAndFinish();
    Game::instance->freeRewardManager->RequestResetLeagueMatchTimer(false, [self = Ref(*this)] {
        if (self) self->RecoverTimersAndFinish();
    });
}

void TeamManager::RecoverTimersAndFinish() {
    SquadManager& squad = GetTeam().squadManager;
    if (!squad.ShouldRecoverTimers()) return Finish();
    squad.RecoverTimer(false, [self = Ref(*this)] {
        if (self) self->Finish();
    });
}

void TeamManager::Finish() {
    SetReady(true);
    CalculateBonusesFromStrategies(GetTeam().bonusManager, GetTeam().data->teamUserData->strategyData);
}

void TeamManager::CalculateBonusesFromStrategies(BonusManager& ioBonuses,
                                                 const std::vector<StrategyUserData>& inStrategies) {
    for (int32_t type = 0; type < Number(TeamStrategy::Count); type++) {
        auto* strategy =
            Databases::Get().strategiesDatabase->GetStategyEntry(static_cast<TeamStrategy>(type));
        if (!strategy) continue;
        // Of several the last one counts.
        auto choice = std::find_if(inStrategies.rbegin(), inStrategies.rend(),
                                   [&](const auto& record) { return record.strategyId == strategy->id; });
        if (choice != inStrategies.rend()) strategy->UpdateBonus(ioBonuses, choice->selectedOption);
    }
}

void TeamManager::SetTeamRole(TeamRole inRole, const Footballer* inFootballer) {
    if (!inFootballer)
        throw std::invalid_argument("Error: Tried setting role " + NameOf(inRole) + " to a null footballer");
    int32_t& id = GetTeam().data->teamUserData->teamRoles->at(static_cast<size_t>(inRole));
    if (id == inFootballer->databaseId) return;
    id = inFootballer->databaseId;
    mHasTeamRoleChanges = true;
}

bool TeamManager::ValidateTeamRoles(int32_t inFormationID) {
    Team& team = GetTeam();
    const SquadManager& squad = team.squadManager;
    const Formation* formation = Databases::Get().formationsDatabase->GetData(inFormationID);
    if (!formation) formation = team.GetFormation();
    for (int32_t i = 0; i < Number(TeamRole::Count); i++) {
        auto role = static_cast<TeamRole>(i);
        if (squad.IsStartingElevenPlayer(team.GetIdFromTeamRole(role))) continue;
        std::shared_ptr<Footballer> footballer;
        if (role == TeamRole::Captain)
            footballer = squad.GetMaxOVRStartingEleven();
        else
            footballer =
                GetFootballerFromPositions(*formation, squad, TeamRoleExtension::GetDefaultPositions(role));
        if (!footballer) footballer = squad.GetFirstNonNullStartingEleven();
        if (footballer) Log::Info("Set role:" + NameOf(role) + " to " + footballer->GetFullName());
        SetTeamRole(role, footballer.get());
    }
    return mHasTeamRoleChanges;
}

void TeamManager::UpdateTeamRole(Action inCallback) {
    RequestSetTeamRoles request;
    request.roles = *GetTeam().data->teamUserData->teamRoles;
    PlayfabFunctionUtilities::Execute(
        AzureFunction::RequestSetTeamRoles, request,
        [self = Ref(*this), inCallback](const ExecuteFunctionResult& inResult) {
            if (!self || !std::exchange(self->mHasTeamRoleChanges, false)) return;
            GetTeam().ParseResult(GameUtility::Deserialize<TeamUserData>(inResult.functionResult, true),
                                  nullptr);
            if (inCallback) inCallback();
        },
        nullptr, whileWaiting);
}

void TeamManager::SetTeamTactic(std::vector<TeamTacticType> inTypes, std::vector<int32_t> inIDs,
                                Action inCallback) {
    RequestSetTeamTactic request;
    request.tacticTypes = std::move(inTypes);
    request.tacticIDs = std::move(inIDs);
    PlayfabFunctionUtilities::Execute(
        AzureFunction::RequestSetTeamTactic, request,
        [self = Ref(*this), inCallback](const ExecuteFunctionResult& inResult) {
            auto result = GameUtility::Deserialize<SetTeamTacticResult>(inResult.functionResult, true);
            if (!self || !result) return;
            GetTeam().ParseResult(result->teamUserData, nullptr);
            if (result->sponsorUserData) Game::instance->sponsorManager->ParseResult(result->sponsorUserData);
            if (inCallback) inCallback();
        },
        nullptr, whileWaiting);
}

void TeamManager::SetTutorialSquad(Action inCallback) {
    UILoadingDialogBox::ShowDialog(false);
    PlayfabFunctionUtilities::Execute(AzureFunction::RequestSetTutorialSquad,
                                      [self = Ref(*this), inCallback](const ExecuteFunctionResult& inResult) {
                                          UILoadingDialogBox::HideDialog();
                                          auto result = GameUtility::Deserialize<SetTutorialSquadResult>(
                                              inResult.functionResult, true);
                                          if (!self || !result) return;
                                          GetTeam().ParseResult(nullptr, result->squadUserData);
                                          if (inCallback) inCallback();
                                      });
}

void TeamManager::SetNewTeamTalk(int32_t inTeamTalkID) {
    if (inTeamTalkID < 0) return;
    mHasNewTeamTalk = true;
    mNewTeamTalkID = inTeamTalkID;
}

void TeamManager::SetNewPlaystyle(int32_t inPlaystyleID) {
    if (inPlaystyleID < 0) return;
    mHasNewPlaystyle = true;
    mNewPlaystyleID = inPlaystyleID;
}
