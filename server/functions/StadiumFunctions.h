#pragma once

#include "backend/contract/StadiumFunctions.h"
#include "server/Career.h"

namespace CloudFunctions {

PlayFabInterfaces::SetStadiumDetailsResult
RequestSetStadiumDetails(Career& ioCareer, const PlayFabInterfaces::RequestSetStadiumDetails& inRequest);
PlayFabInterfaces::SetBiomeSelectionsResult
RequestSetBiomeSelections(Career& ioCareer, const PlayFabInterfaces::RequestSetBiomeSelections& inRequest);
PlayFabInterfaces::ActivatePrestigeModeResult
RequestActivatePrestigeMode(Career& ioCareer,
                            const PlayFabInterfaces::RequestActivatePrestigeMode& inRequest);
PlayFabInterfaces::UpdatePitchWearResult RequestUpdatePitchWear(Career& ioCareer);
// The user's own stadium, or that of another club.
PlayFabInterfaces::SetNewLikeAmountResult
RequestSetNewLikeAmount(Career& ioCareer, const PlayFabInterfaces::RequestSetNewLikeAmount& inRequest);

}
