#pragma once

#include "backend/contract/FootballerFunctions.h"
#include "server/Career.h"

namespace CloudFunctions {

// Whom the Fortune pack brings: four of the squad who can still become better. They stay for a day.
std::shared_ptr<FootballerPackUserData> GenerateFortunePackPlayers(Career& ioCareer);

// An answer without footballers is a refusal: nothing was paid and no pack is gone.
std::shared_ptr<PlayFabInterfaces::OpenFootballerPackResult>
RequestOpenFootballerPack(Career& ioCareer, const PlayFabInterfaces::RequestOpenFootballerPack& inRequest);
PlayFabInterfaces::PurchaseFootballerPackResult
RequestPurchaseFootballerPack(Career& ioCareer,
                              const PlayFabInterfaces::RequestPurchaseFootballerPack& inRequest);
std::shared_ptr<SquadUserData>
RequestAddFootballersFromPack(Career& ioCareer,
                              const PlayFabInterfaces::RequestAddFootballersFromPack& inRequest);

}
