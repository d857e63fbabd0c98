/*
 * Pairs each record declared in the matching header with a RECORD_TYPE line, once the headers for
 * the user data that those records hold by pointer are included.
 */
#include "backend/contract/EventFunctions.h"

#include "club/FootballerPackUserData.h"
#include "club/PlayerUserData.h"
#include "club/SquadUserData.h"
#include "club/TeamCustomisationUserData.h"
#include "competitions/EventsUserData.h"
#include "competitions/NewsUserData.h"
#include "competitions/TweetsUserData.h"
#include "economy/FreeRewardUserData.h"

namespace PlayFabInterfaces {

// The lines keep the header's order, one for each struct, so a missing one is easy to spot.
RECORD_TYPE(RequestEventInteraction)
RECORD_TYPE(EventInteractionResult)
RECORD_TYPE(RequestEventMatchInteraction)
RECORD_TYPE(RequestEventOnMatchEnd)
RECORD_TYPE(EventMatchInteractionResult)
RECORD_TYPE(DebugEventMatchInteraction)
RECORD_TYPE(RequestNewsFunction)
RECORD_TYPE(NewsFunctionResult)
RECORD_TYPE(RequestRecordTweetSeen)

}
