#pragma once
// The reviews of a season: halfway the user picks a footballer who gets cards, at the end a new footballer.

#include "backend/contract/SquadFunctions.h"
#include "server/Career.h"

namespace CloudFunctions {

// The same offer until something is picked.
PlayFabInterfaces::SetupMidSeasonFootballersResult
RequestSetupMidSeasonFootballers(Career& ioCareer,
                                 const PlayFabInterfaces::RequestSetupMidSeasonFootballers& inRequest);

// An id below 0 picks nobody and ends the review too.
PlayFabInterfaces::ApplyMidSeasonTrainingPickResult
RequestApplyMidSeasonTrainingPick(Career& ioCareer,
                                  const PlayFabInterfaces::RequestApplyMidSeasonTrainingPick& inRequest);
PlayFabInterfaces::ApplyMidSeasonTransferPickResult
RequestApplyMidSeasonTransferPick(Career& ioCareer,
                                  const PlayFabInterfaces::RequestApplyMidSeasonTransferPick& inRequest);

}
