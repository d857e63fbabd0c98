/*
 * Registers the cloud function records that the header declares; the included headers complete the
 * user data types it only declares forward.
 */
#include "backend/SquadResults.h"

#include "club/SquadUserData.h"
#include "club/TeamUserData.h"
#include "economy/FreeRewardUserData.h"
#include "economy/SponsorUserData.h"

namespace PlayFabInterfaces {

RECORD_TYPE(RequestSetTeamTactic)
RECORD_TYPE(RequestSetTeamRoles)
RECORD_TYPE(RequestUpdateIDs)
RECORD_TYPE(GetInitialSquadResult)
RECORD_TYPE(SetTeamTacticResult)
RECORD_TYPE(SetTutorialSquadResult)
RECORD_TYPE(ResetLeagueMatchTimerResult)

}
