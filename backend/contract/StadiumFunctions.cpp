/*
 * Gives the stadium records their RECORD_TYPE entries, in the order in which the header declares
 * them. The header holds save data through pointers, and the includes here add the player and
 * sponsor headers for the types behind them. All of it depends on the __has_include test: without
 * that header the file compiles to nothing, with no error to say so.
 */
#if __has_include("club/SquadUserData.h") // until the club's records are there
#include "backend/contract/StadiumFunctions.h"

#include "club/PlayerUserData.h"
#include "economy/SponsorUserData.h"

namespace PlayFabInterfaces {

// A record added to the header needs its own line in this list.
RECORD_TYPE(RequestUpgradeStadiumSection)
RECORD_TYPE(RequestRushStadiumSectionJob)
RECORD_TYPE(UpgradeStadiumSectionResult)
RECORD_TYPE(ClearStadiumBuildJobResult)
RECORD_TYPE(UpdatePitchWearResult)
RECORD_TYPE(RequestSetStadiumDetails)
RECORD_TYPE(SetStadiumDetailsResult)
RECORD_TYPE(RequestSetLocationPreset)
RECORD_TYPE(SetLocationPresetResult)
RECORD_TYPE(RequestSelectPresetStadiumIndex)
RECORD_TYPE(SelectPresetStadiumIndexResult)
RECORD_TYPE(RequestSetStadiumBiomeSelection)
RECORD_TYPE(SetStadiumBiomeSelectionResult)
RECORD_TYPE(RequestSetBiomeSelections)
RECORD_TYPE(SetBiomeSelectionsResult)
RECORD_TYPE(RequestSetNewLandscapeSeed)
RECORD_TYPE(SetNewLandscapeSeedResult)
RECORD_TYPE(RequestActivatePrestigeMode)
RECORD_TYPE(ActivatePrestigeModeResult)
RECORD_TYPE(RequestUpdatePrestigeMode)
RECORD_TYPE(UpdatePrestigeModeResult)
RECORD_TYPE(RequestSetNewLikeAmount)
RECORD_TYPE(SetNewLikeAmountResult)

}
#endif
