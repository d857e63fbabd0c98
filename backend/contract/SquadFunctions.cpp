/*
 * Gives a RECORD_TYPE line to each record for setting up, changing and developing the squad, from
 * the first team to the picks in mid-season. The includes bring in the user data types for squad,
 * team, training, league and sponsors.
 */
#include "backend/contract/SquadFunctions.h"

#include "club/SquadUserData.h"
#include "club/TeamUserData.h"
#include "club/TrainingUserData.h"
#include "competitions/LeagueUserData.h"
#include "economy/SponsorUserData.h"

namespace PlayFabInterfaces {

// Requests and results don't pair up strictly: RequestUpdateIDs, RequestSetTeamRoles and
// RequestSetInitialSquad have no result of the same name in this list.
RECORD_TYPE(RequestGetInitialSquad)
RECORD_TYPE(GetInitialSquadResult)
RECORD_TYPE(RequestSetTutorialSquad)
RECORD_TYPE(SetTutorialSquadResult)
RECORD_TYPE(FootballerPositionSwap)
RECORD_TYPE(RequestSwapPlayer)
RECORD_TYPE(SwapPlayerResult)
RECORD_TYPE(RequestReleasePlayers)
RECORD_TYPE(ReleasePlayersResult)
RECORD_TYPE(RequestUpgradePlayer)
RECORD_TYPE(UpgradePlayerResult)
RECORD_TYPE(RequestRecoverFitness)
RECORD_TYPE(RecoverFitnessResult)
RECORD_TYPE(RequestUpdateIDs)
RECORD_TYPE(RequestSetTeamTactic)
RECORD_TYPE(SetTeamTacticResult)
RECORD_TYPE(RequestSetTeamRoles)
RECORD_TYPE(RequestSetupMidSeasonFootballers)
RECORD_TYPE(EndSeasonTransferFootballerData)
RECORD_TYPE(SetupMidSeasonFootballersResult)
RECORD_TYPE(RequestApplyMidSeasonTrainingPick)
RECORD_TYPE(ApplyMidSeasonTrainingPickResult)
RECORD_TYPE(RequestApplyMidSeasonTransferPick)
RECORD_TYPE(ApplyMidSeasonTransferPickResult)
RECORD_TYPE(RequestSetInitialSquad)

}
