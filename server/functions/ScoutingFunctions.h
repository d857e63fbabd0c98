#pragma once

#include "backend/contract/FootballerFunctions.h"
#include "server/Career.h"

namespace CloudFunctions {

// The first mission is free. The footballers are drawn at the start, so that the game can show them as soon
// as the scout is back.
PlayFabInterfaces::ScoutingResult
RequestStartScouting(Career& ioCareer, const PlayFabInterfaces::RequestStartScouting& inRequest);
PlayFabInterfaces::ScoutingResult
RequestRushScouting(Career& ioCareer, const PlayFabInterfaces::RequestRushScouting& inRequest);
PlayFabInterfaces::ScoutingResult RequestCompleteScouting(Career& ioCareer);
PlayFabInterfaces::PurchaseScoutedFootballerResult
RequestPurchaseScoutedFootballer(Career& ioCareer,
                                 const PlayFabInterfaces::RequestPurchaseScoutedFootballer& inRequest);
// Replaces the footballers who haven't signed, once a mission and for an advert.
PlayFabInterfaces::ScoutingResult RequestRerollScoutingFootballers(Career& ioCareer);
// Ends a mission, so that another one can start. If nobody has signed, its price is refunded, but only on
// request or once the time to sign is over.
PlayFabInterfaces::ScoutingResult
RequestRestartScouting(Career& ioCareer, const PlayFabInterfaces::RequestRestartScouting& inRequest);

}
