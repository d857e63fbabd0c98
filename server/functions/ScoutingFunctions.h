#pragma once

#include "backend/contract/FootballerFunctions.h"
#include "server/Career.h"

namespace CloudFunctions {

// The first mission is free. Whom the scout finds is drawn now: the game shows them as soon as he is back.
PlayFabInterfaces::ScoutingResult
RequestStartScouting(Career& ioCareer, const PlayFabInterfaces::RequestStartScouting& inRequest);
PlayFabInterfaces::ScoutingResult
RequestRushScouting(Career& ioCareer, const PlayFabInterfaces::RequestRushScouting& inRequest);
PlayFabInterfaces::ScoutingResult RequestCompleteScouting(Career& ioCareer);
PlayFabInterfaces::PurchaseScoutedFootballerResult
RequestPurchaseScoutedFootballer(Career& ioCareer,
                                 const PlayFabInterfaces::RequestPurchaseScoutedFootballer& inRequest);
// Once. Who has signed stays.
PlayFabInterfaces::ScoutingResult RequestRerollScoutingFootballers(Career& ioCareer);
// Until then, no other mission. Gives back what it has cost if nobody has signed in time.
PlayFabInterfaces::ScoutingResult
RequestRestartScouting(Career& ioCareer, const PlayFabInterfaces::RequestRestartScouting& inRequest);

}
