#pragma once

#include "backend/contract/FootballerFunctions.h"
#include "server/Career.h"

namespace CloudFunctions {

// Draws the footballers of the Fortune pack: four of the squad who can still be upgraded. They stay the same
// for a day.
std::shared_ptr<FootballerPackUserData> GenerateFortunePackPlayers(Career& ioCareer);

// An answer without footballers is a refusal: nothing was paid and no pack used up.
std::shared_ptr<PlayFabInterfaces::OpenFootballerPackResult>
RequestOpenFootballerPack(Career& ioCareer, const PlayFabInterfaces::RequestOpenFootballerPack& inRequest);
PlayFabInterfaces::PurchaseFootballerPackResult
RequestPurchaseFootballerPack(Career& ioCareer,
                              const PlayFabInterfaces::RequestPurchaseFootballerPack& inRequest);
std::shared_ptr<SquadUserData>
RequestAddFootballersFromPack(Career& ioCareer,
                              const PlayFabInterfaces::RequestAddFootballersFromPack& inRequest);

}
