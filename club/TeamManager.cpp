/*
 * Brings the user's club into a usable state at the start and stores changes to its tactics,
 * line-up and roles on the server. Start-up is a chain in which each step begins when the one
 * before is done: fetching a first squad if there is none, resetting the league reward timer,
 * recovering squad timers, storing changes kept from an earlier run, and finally reporting ready.
 * Changes are stored one request at a time, by comparing what is wanted with the team's record
 * after each answer. Callbacks hold a reference to the manager and check it first, since it may be
 * gone when the answer comes.
 */
#include "club/TeamManager.h"

#include "backend/AzureFunction.h"
#include "backend/PlayfabFunctionUtilities.h"
#include "backend/SaveData.h"
#include "backend/TimeManager.h"
#include "backend/contract/SquadFunctions.h"
#include "career/Game.h"
#include "club/PlayerVAV.h"
#include "club/Team.h"
#include "club/TeamRoles.h"
#include "club/TeamUserData.h"
#include "club/UnsavedSquad.h"
#include "data/FreeRewardDesignData.h"
#include "data/RecordUtility.h"
#include "economy/FreeRewardManager.h"
#include "economy/FreeRewardUserData.h"
#include "economy/SponsorManager.h"
#include "match/session/TacticsDatabases.h"
#include "platform/base/Log.h"
#include "ui/framework/UILoadingDialogBox.h"

using namespace PlayFabInterfaces;

namespace {

// The user is looking at the loading dialog, so other calls can wait.
constexpr auto whileWaiting = PlayfabFunctionUtilities::Priority::High;

}

// Squad data in the save decides whether the club has been set up before. The records are
// validated here as loaded, and again in SetInitialSquad after the server's answer has been parsed
// into them.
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
            // This has to come before the rest of the chain, which reads the team's record, for
            // instance to compare tactics.
            GetTeam().ParseResult(result->teamUserData, result->squadUserData);
            TeamUserData::Validate(*GetTeam().data);
            self->OnFinishSetupSquad();
        });
}

void TeamManager::OnFinishSetupSquad() {
    // The game may have ended while the first squad was being fetched, and the steps below use
    // Game::instance.
    if (!Game::IsActive()) return;
    const auto& rewards = GetTeam().data->freeRewardUserData;
    auto cooldown = TimeSpan::Seconds(FreeRewardDesignData::Instance().leagueMatchRewardCooldownSeconds);
    // A start time of 0 means that no session is recorded. The cooldown must be exceeded, not just
    // reached: with 3600 seconds and a start at 10:00:00, a reset isn't due at 11:00:00 but is a
    // second later.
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
    if (!squad.ShouldRecoverTimers()) return StoreKeptChanges();
    squad.RecoverTimer(false, [self = Ref(*this)] {
        if (self) self->StoreKeptChanges();
    });
}

// Picks up what KeepChanges left behind. Swaps and roles are first repeated on the local squad,
// and the usual way of storing then finds them as unsaved changes.
void TeamManager::StoreKeptChanges() {
    constexpr int32_t enoughStarts = 3;
    auto kept = UnsavedSquad::Load();
    if (!kept) return Finish();
    Team& team = GetTeam();
    // This is compared with both sets of kept tactics because an earlier run may have got part of
    // the way. If formation 1 was to become 2, a record with 1 means that the tactics weren't
    // stored, and one with 2 that they were, though swaps or roles may remain. With 3, the kept
    // changes are out of date.
    UnsavedSquad::Tactics now{team.data->teamUserData->formationID, team.data->teamUserData->playstyleID};
    // Changes made on another device since then take precedence.
    bool isUpToDate = now == kept->storedTactics || now == kept->tactics;
    // The count is compared before it is raised: 0, 1 and 2 allow another attempt, 3 gives up.
    // RepeatSwaps comes last so that the squad is touched only if the other checks have passed.
    if (kept->starts++ == enoughStarts || !isUpToDate || !team.squadManager.RepeatSwaps(kept->swaps)) {
        UnsavedSquad::Forget();
        return Finish();
    }
    // Writes the raised count before any request is sent, so that a start that breaks off midway
    // still counts as an attempt.
    kept->Keep();
    // Must follow RepeatSwaps, which affects who is in the starting eleven. A role whose kept
    // footballer doesn't start is left alone here, and ValidateTeamRoles sees to it before the
    // roles are stored.
    for (size_t role = 0; kept->teamRoles && role < kept->teamRoles->size(); role++)
        if (int32_t id = kept->teamRoles->at(role); team.squadManager.IsStartingElevenPlayer(id))
            SetTeamRole(static_cast<TeamRole>(role), team.GetFootballer(id).get());
    StoreAllChanges(kept->tactics.formationID, kept->tactics.playstyleID);
}

// Runs again after each stored change until nothing is left. With new tactics, swaps and roles,
// three requests go out in turn, and the fourth call finds no difference and finishes.
void TeamManager::StoreAllChanges(int32_t inFormationID, int32_t inPlaystyleID) {
    bool isUnderWay = StoreNextChange(inFormationID, inPlaystyleID, [self = Ref(*this)] {
        if (!self) return;
        // Continues with the stored tactics, so that refused ones aren't sent again.
        const TeamUserData& record = *GetTeam().data->teamUserData;
        self->StoreAllChanges(record.formationID, record.playstyleID);
    });
    if (isUnderWay) return;
    // The kept changes are dropped only now, so if storing is interrupted, the next start can try
    // again.
    UnsavedSquad::Forget();
    Finish();
}

void TeamManager::Finish() {
    SetReady(true);
    CalculateBonusesFromStrategies(GetTeam().bonusManager, GetTeam().data->teamUserData->strategyData);
}

// Goes through the strategy types and not the records, so each type is applied once at most and
// records with an unknown id have no effect. A type without a record leaves the bonuses as they
// are.
void TeamManager::CalculateBonusesFromStrategies(BonusManager& ioBonuses,
                                                 const std::vector<StrategyUserData>& inStrategies) {
    for (int32_t type = 0; type < Number(TeamStrategy::Count); type++) {
        auto* strategy =
            Databases::Get().strategiesDatabase->GetStategyEntry(static_cast<TeamStrategy>(type));
        if (!strategy) continue;
        // If there are several, the last one counts.
        auto choice = std::find_if(inStrategies.rbegin(), inStrategies.rend(),
                                   [&](const auto& record) { return record.strategyId == strategy->id; });
        if (choice != inStrategies.rend()) strategy->UpdateBonus(ioBonuses, choice->selectedOption);
    }
}

// Changes only the local record and notes that it differs from the server's. Giving a role to the
// footballer who already has it returns early, which saves a needless request. A role can't be
// cleared this way, as null throws.
void TeamManager::SetTeamRole(TeamRole inRole, const Footballer* inFootballer) {
    if (!inFootballer)
        throw std::invalid_argument("Error: Tried setting role " + NameOf(inRole) + " to a null footballer");
    int32_t& id = GetTeam().data->teamUserData->teamRoles->at(static_cast<size_t>(inRole));
    if (id == inFootballer->databaseId) return;
    id = inFootballer->databaseId;
    mHasTeamRoleChanges = true;
}

// Gives each role whose holder isn't in the starting eleven to someone who is. The result tells
// whether any roles wait to be stored, so it is also true for changes made earlier through
// SetTeamRole, even if nothing is replaced here.
bool TeamManager::ValidateTeamRoles(int32_t inFormationID) {
    Team& team = GetTeam();
    const SquadManager& squad = team.squadManager;
    const Formation* formation = Databases::Get().formationsDatabase->GetData(inFormationID);
    if (!formation) formation = team.GetFormation();
    for (int32_t i = 0; i < Number(TeamRole::Count); i++) {
        auto role = static_cast<TeamRole>(i);
        // A holder who starts keeps the role, whatever his position.
        if (squad.IsStartingElevenPlayer(team.GetIdFromTeamRole(role))) continue;
        std::shared_ptr<Footballer> footballer;
        if (role == TeamRole::Captain)
            footballer = squad.GetMaxOVRStartingEleven();
        else
            footballer =
                GetFootballerFromPositions(*formation, squad, TeamRoleExtension::GetDefaultPositions(role));
        // Last resort if nobody suits the role. The eleven must hold at least one footballer, or
        // SetTeamRole throws.
        if (!footballer) footballer = squad.GetFirstNonNullStartingEleven();
        if (footballer) Log::Info("Set role:" + NameOf(role) + " to " + footballer->GetFullName());
        SetTeamRole(role, footballer.get());
    }
    return mHasTeamRoleChanges;
}

// Starts at most one request, for the first difference found: tactics, then swaps, then roles.
// Roles come last because they are checked against the eleven that the swaps result in. False
// means that nothing was sent and inOnStored won't be called.
bool TeamManager::StoreNextChange(int32_t inFormationID, int32_t inPlaystyleID, Action inOnStored) {
    const TeamUserData& record = *GetTeam().data->teamUserData;
    if (record.formationID != inFormationID || record.playstyleID != inPlaystyleID) {
        // Both tactics are sent even if only one differs. Types and ids belong together by their
        // place in the lists.
        SetTeamTactic({TeamTacticType::Formation, TeamTacticType::Playstyle}, {inFormationID, inPlaystyleID},
                      std::move(inOnStored));
        return true;
    }
    if (GetTeam().squadManager.HasLocalChanges())
        return GetTeam().squadManager.ExecuteDirtySwaps(std::move(inOnStored));
    if (!ValidateTeamRoles()) return false;
    UpdateTeamRole(std::move(inOnStored));
    return true;
}

// Saves the differences for StoreKeptChanges at the next start without sending them. The tactics
// in the record are kept too, since they show later whether the club was changed elsewhere in the
// meantime.
void TeamManager::KeepChanges(int32_t inFormationID, int32_t inPlaystyleID) const {
    const TeamUserData& record = *GetTeam().data->teamUserData;
    const SquadManager& squad = GetTeam().squadManager;
    UnsavedSquad unsaved{.playfabID = GetTeam().GetPlayfabID(),
                         .tactics = {inFormationID, inPlaystyleID},
                         .storedTactics = {record.formationID, record.playstyleID}};
    if (squad.HasLocalChanges()) unsaved.swaps = squad.GetUnsavedSwaps();
    // Changed roles are already written into the record, so only the flag can tell that they
    // haven't been stored.
    if (mHasTeamRoleChanges) unsaved.teamRoles = record.teamRoles;
    if (unsaved.tactics == unsaved.storedTactics && unsaved.swaps.empty() && !mHasTeamRoleChanges)
        UnsavedSquad::Forget();
    else
        unsaved.Keep();
}

// Sends the whole list of roles, not just the changed ones. Call it only while role changes are
// noted, as StoreNextChange does: the flag is captured on sending, and without it the answer is
// dropped and inCallback isn't called.
void TeamManager::UpdateTeamRole(Action inCallback) {
    RequestSetTeamRoles request;
    request.roles = *GetTeam().data->teamUserData->teamRoles;
    PlayfabFunctionUtilities::Execute(
        AzureFunction::RequestSetTeamRoles, request,
        [self = Ref(*this), hasChanges = mHasTeamRoleChanges,
         inCallback](const ExecuteFunctionResult& inResult) {
            if (!self || !hasChanges) return;
            // Cleared only once the answer is here, so KeepChanges still keeps the roles while the
            // request is under way. It must also precede inCallback, which may look for the next
            // change and would send the roles again.
            self->mHasTeamRoleChanges = false;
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
            // Keeps the changed roles, which are stored after the tactics.
            if (self->mHasTeamRoleChanges && result->teamUserData)
                result->teamUserData->teamRoles = GetTeam().data->teamUserData->teamRoles;
            // The record has to be updated before inCallback runs, because StoreAllChanges reads
            // the tactics from it to decide what is left to store.
            GetTeam().ParseResult(result->teamUserData, nullptr);
            if (result->sponsorUserData) Game::instance->sponsorManager->ParseResult(result->sponsorUserData);
            if (inCallback) inCallback();
        },
        nullptr, whileWaiting);
}

void TeamManager::SetTutorialSquad(Action inCallback) {
    UILoadingDialogBox::ShowDialog();
    PlayfabFunctionUtilities::Execute(AzureFunction::RequestSetTutorialSquad,
                                      [self = Ref(*this), inCallback](const ExecuteFunctionResult& inResult) {
                                          // Comes before the checks, so that the dialog also
                                          // closes if the answer can't be read or the manager is
                                          // gone.
                                          UILoadingDialogBox::HideDialog();
                                          auto result = GameUtility::Deserialize<SetTutorialSquadResult>(
                                              inResult.functionResult, true);
                                          if (!self || !result) return;
                                          GetTeam().ParseResult(nullptr, result->squadUserData);
                                          if (inCallback) inCallback();
                                      });
}

// 0 is a valid id. A negative one is passed over, and what was noted before stands.
void TeamManager::SetNewTeamTalk(int32_t inTeamTalkID) {
    if (inTeamTalkID >= 0) mNewTeamTalk.Note(inTeamTalkID);
}

// Follows the same rule for ids as SetNewTeamTalk.
void TeamManager::SetNewPlaystyle(int32_t inPlaystyleID) {
    if (inPlaystyleID >= 0) mNewPlaystyle.Note(inPlaystyleID);
}
