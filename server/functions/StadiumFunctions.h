#pragma once

#include "backend/contract/StadiumFunctions.h"
#include "server/Career.h"

namespace CloudFunctions {

PlayFabInterfaces::SetStadiumDetailsResult
RequestSetStadiumDetails(Career& ioCareer, const PlayFabInterfaces::RequestSetStadiumDetails& inRequest);
PlayFabInterfaces::SetBiomeSelectionsResult
RequestSetBiomeSelections(Career& ioCareer, const PlayFabInterfaces::RequestSetBiomeSelections& inRequest);
// Moves to another place, into a landscape of the backend's choice.
PlayFabInterfaces::SetLocationPresetResult
RequestSetLocationPreset(Career& ioCareer, const PlayFabInterfaces::RequestSetLocationPreset& inRequest);
// The same landscape in another climate.
PlayFabInterfaces::SetStadiumBiomeSelectionResult
RequestSetStadiumBiomeSelection(Career& ioCareer,
                                const PlayFabInterfaces::RequestSetStadiumBiomeSelection& inRequest);
// Another landscape in the same climate. It is free until the stadium has a name.
PlayFabInterfaces::SetNewLandscapeSeedResult
RecalculateStadiumSeed(Career& ioCareer, const PlayFabInterfaces::RequestSetNewLandscapeSeed& inRequest);
PlayFabInterfaces::ActivatePrestigeModeResult
RequestActivatePrestigeMode(Career& ioCareer,
                            const PlayFabInterfaces::RequestActivatePrestigeMode& inRequest);
// Buys the stadium of a further region.
PlayFabInterfaces::UpdatePrestigeModeResult
RequestUpdatePrestigeMode(Career& ioCareer, const PlayFabInterfaces::RequestUpdatePrestigeMode& inRequest);
// Moves to another stadium that the club has, unless something is being built.
PlayFabInterfaces::SelectPresetStadiumIndexResult
RequestSelectPresetStadiumIndex(Career& ioCareer,
                                const PlayFabInterfaces::RequestSelectPresetStadiumIndex& inRequest);
PlayFabInterfaces::UpdatePitchWearResult RequestUpdatePitchWear(Career& ioCareer);
// Counts a like for the user's own stadium, or for that of another club.
PlayFabInterfaces::SetNewLikeAmountResult
RequestSetNewLikeAmount(Career& ioCareer, const PlayFabInterfaces::RequestSetNewLikeAmount& inRequest);

// Builds the next level of a stand, or other pieces at the same level. If no stand is named, lays another
// pitch.
PlayFabInterfaces::UpgradeStadiumSectionResult
RequestStadiumSectionUpgrade(Career& ioCareer,
                             const PlayFabInterfaces::RequestUpgradeStadiumSection& inRequest);
// The finished job stays until it is cleared.
PlayFabInterfaces::UpgradeStadiumSectionResult
RushStadiumSectionJob(Career& ioCareer, const PlayFabInterfaces::RequestRushStadiumSectionJob& inRequest);
// Clears the finished jobs and pays for the levels reached.
PlayFabInterfaces::ClearStadiumBuildJobResult CheckStadiumSectionJobs(Career& ioCareer);

}
