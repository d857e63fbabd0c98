/*
 * Gives each record of the career messages its RECORD_TYPE line. The result of a new game points
 * to records from all over the game, which is why the includes reach into the club, competition,
 * economy and stadium code. A record added to that result needs its header here too.
 */
#include "backend/contract/CareerFunctions.h"

#include "backend/TutorialUserData.h"
#include "club/FootballerPackUserData.h"
#include "club/LegendsUserData.h"
#include "club/PlayerUserData.h"
#include "club/ScoutingUserData.h"
#include "club/SquadUserData.h"
#include "club/SuperstarTransferUserData.h"
#include "club/TeamCustomisationUserData.h"
#include "club/TeamUserData.h"
#include "club/TrainingUserData.h"
#include "competitions/EventsUserData.h"
#include "competitions/FriendsUserData.h"
#include "competitions/LeagueUserData.h"
#include "economy/CareerXPUserData.h"
#include "economy/FinancesUserData.h"
#include "economy/FreeRewardUserData.h"
#include "economy/SponsorUserData.h"
#include "economy/StoreUserData.h"
#include "stadium/management/StadiumUserData.h"

namespace PlayFabInterfaces {

// Keep this list in step with the header: a struct with RECORD or DERIVED_RECORD there has its
// line here.
RECORD_TYPE(RequestNewGameUserDataSetup)
RECORD_TYPE(NewGameUserDataSetupResult)
RECORD_TYPE(RequestSetGameStateUserData)
RECORD_TYPE(RequestUpdateTutorialUserData)
RECORD_TYPE(SetGameStateUserDataResult)

}
