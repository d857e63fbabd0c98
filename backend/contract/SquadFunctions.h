/*
 * Declares what the squad and tactics calls send to the backend and what comes back, as plain
 * structs without logic. A request derives from RequestBase and adds its arguments; a result holds
 * shared pointers to the pieces of save data that the answer carries. Each struct names its fields
 * a second time in RECORD or DERIVED_RECORD, and the macro knows only the names it is given, so a
 * new field has to be added in both places.
 */
#pragma once
// The squad and how it plays.

#include "backend/RequestBase.h"
#include "backend/SaveData.h"
#include "club/TeamTacticType.h"
#include "match/base/Formation.h"
#include "match/base/TeamRole.h"

#include <array>

// A bare declaration is enough, because the type is only named inside std::shared_ptr here. Code
// that creates or reads a footballer needs the full definition.
struct FootballerUserData;

namespace PlayFabInterfaces {

// Has no arguments of its own, so the macro gets just the type and its base.
struct RequestGetInitialSquad : RequestBase {
    DERIVED_RECORD(RequestGetInitialSquad, RequestBase)
};

// Both pointers start out null, as in the other results, so check each one before reading through
// it.
struct GetInitialSquadResult {
    std::shared_ptr<SquadUserData> squadUserData;
    std::shared_ptr<TeamUserData> teamUserData;
    RECORD(GetInitialSquadResult, squadUserData, teamUserData)
};

struct RequestSetTutorialSquad : RequestBase {
    DERIVED_RECORD(RequestSetTutorialSquad, RequestBase)
};

struct SetTutorialSquadResult {
    std::shared_ptr<SquadUserData> squadUserData;
    RECORD(SetTutorialSquadResult, squadUserData)
};

// Moves one footballer, so an exchange takes two entries. If footballer 7 stands in slot 2 and
// footballer 9 in slot 5, the swap is {7, 5} and {9, 2}.
struct FootballerPositionSwap {
    int32_t footballerID = 0;
    // The default 0 is not the "none" value: a footballer who leaves the formation needs -1 set
    // explicitly.
    int32_t formationPosition = 0; // his new slot; -1 for none
    RECORD(FootballerPositionSwap, footballerID, formationPosition)
};

struct RequestSwapPlayer : RequestBase {
    // A list, so that both halves of an exchange travel in the same request.
    std::vector<FootballerPositionSwap> swaps;
    DERIVED_RECORD(RequestSwapPlayer, RequestBase, swaps)
};

struct SwapPlayerResult {
    std::shared_ptr<SquadUserData> squadUserData;
    RECORD(SwapPlayerResult, squadUserData)
};

struct RequestReleasePlayers : RequestBase {
    std::vector<int32_t> footballerIDs;
    DERIVED_RECORD(RequestReleasePlayers, RequestBase, footballerIDs)
};

// Carries squad, training and finances together, so one answer can bring all three up to date
// after a release.
struct ReleasePlayersResult {
    std::shared_ptr<SquadUserData> squadUserData;
    std::shared_ptr<TrainingUserData> trainingUserData;
    std::shared_ptr<FinanceModifyResult> financesResult;
    RECORD(ReleasePlayersResult, squadUserData, trainingUserData, financesResult)
};

struct RequestUpgradePlayer : RequestBase {
    int32_t footballerID = 0;
    DERIVED_RECORD(RequestUpgradePlayer, RequestBase, footballerID)
};

struct UpgradePlayerResult {
    std::shared_ptr<SquadUserData> squadUserData;
    // Spelt financeResult here but financesResult in the results for release and fitness. The
    // macros are given these names as written, so don't even them out on this side alone.
    std::shared_ptr<FinanceModifyResult> financeResult;
    RECORD(UpgradePlayerResult, squadUserData, financeResult)
};

struct RequestRecoverFitness : RequestBase {
    int32_t footballerID = 0;
    DERIVED_RECORD(RequestRecoverFitness, RequestBase, footballerID)
};

struct RecoverFitnessResult {
    std::shared_ptr<SquadUserData> squadUserData;
    std::shared_ptr<FinanceModifyResult> financesResult;
    std::shared_ptr<SponsorUserData> sponsorUserData;
    RECORD(RecoverFitnessResult, squadUserData, financesResult, sponsorUserData)
};

// The lists run in parallel and need the same length. With ids {4, 8} and newIds {31, 12},
// footballer 4 gets look 31 and footballer 8 gets look 12.
struct RequestUpdateIDs : RequestBase {
    std::vector<int32_t> ids;    // of footballers
    std::vector<int32_t> newIds; // of their looks, in the same order
    DERIVED_RECORD(RequestUpdateIDs, RequestBase, ids, newIds)
};

// tacticIDs[i] is the choice for tacticTypes[i], so add to both lists together.
struct RequestSetTeamTactic : RequestBase {
    std::vector<TeamTacticType> tacticTypes;
    std::vector<int32_t> tacticIDs; // in the same order
    DERIVED_RECORD(RequestSetTeamTactic, RequestBase, tacticTypes, tacticIDs)
};

struct SetTeamTacticResult {
    std::shared_ptr<TeamUserData> teamUserData;
    std::shared_ptr<SponsorUserData> sponsorUserData;
    RECORD(SetTeamTacticResult, teamUserData, sponsorUserData)
};

struct RequestSetTeamRoles : RequestBase {
    // The index is the role's number and the value a footballer's ID. The braces set every entry
    // to 0, so a role nobody fills in stays 0. The length follows TeamRole::Count, so a new role
    // also changes the size of this record.
    std::array<int32_t, Number(TeamRole::Count)> roles{}; // footballers, by TeamRole
    DERIVED_RECORD(RequestSetTeamRoles, RequestBase, roles)
};

struct RequestSetupMidSeasonFootballers : RequestBase {
    // Tells a transfer pick from a training pick. The result has the same flag, along with a
    // separate list for each kind.
    bool isTransferPick = false;
    std::vector<Formation::ReducedFootballerData> reducedPositionData;
    DERIVED_RECORD(RequestSetupMidSeasonFootballers, RequestBase, isTransferPick, reducedPositionData)
};

// The same pair of footballer and seed turns up in RequestApplyMidSeasonTransferPick, as
// selectedID and seed.
struct EndSeasonTransferFootballerData {
    int32_t footballerID = 0;
    int32_t seed = 0;
    RECORD(EndSeasonTransferFootballerData, footballerID, seed)
};

struct SetupMidSeasonFootballersResult {
    bool isTransferPick = false;
    std::shared_ptr<LeagueUserData> leagueUserData;
    // Holds a seed with each ID, despite the name; trainingFootballerIDs below holds bare IDs.
    std::vector<EndSeasonTransferFootballerData> transferFootballerIDs;
    std::vector<int32_t> trainingFootballerIDs;
    RECORD(SetupMidSeasonFootballersResult, isTransferPick, leagueUserData, transferFootballerIDs,
           trainingFootballerIDs)
};

struct RequestApplyMidSeasonTrainingPick : RequestBase {
    int32_t selectedID = 0;
    int32_t amountToAdd = 0;
    // Starts as false although the struct is named after the mid-season, so a mid-season pick has
    // to set it.
    bool isMidSeason = false;
    DERIVED_RECORD(RequestApplyMidSeasonTrainingPick, RequestBase, selectedID, amountToAdd, isMidSeason)
};

struct ApplyMidSeasonTrainingPickResult {
    std::shared_ptr<LeagueUserData> leagueUserData;
    std::shared_ptr<SquadUserData> squadUserData;
    RECORD(ApplyMidSeasonTrainingPickResult, leagueUserData, squadUserData)
};

// Takes a seed where the training pick takes an amount; the rest of the arguments are the same.
struct RequestApplyMidSeasonTransferPick : RequestBase {
    int32_t selectedID = 0;
    bool isMidSeason = false;
    int32_t seed = 0;
    DERIVED_RECORD(RequestApplyMidSeasonTransferPick, RequestBase, selectedID, isMidSeason, seed)
};

struct ApplyMidSeasonTransferPickResult {
    std::shared_ptr<LeagueUserData> leagueUserData;
    std::shared_ptr<SquadUserData> squadUserData;
    RECORD(ApplyMidSeasonTransferPickResult, leagueUserData, squadUserData)
};

// The backend knows these too. This version of the game doesn't send or read them.

struct RequestSetInitialSquad : RequestBase {
    // Shared pointers, so filling the list shares the footballers' records and doesn't copy them.
    std::vector<std::shared_ptr<FootballerUserData>> footballers;
    DERIVED_RECORD(RequestSetInitialSquad, RequestBase, footballers)
};

using SetInitialSquadResult = SwapPlayerResult;
using UpdateIDsResult = SwapPlayerResult;

}
