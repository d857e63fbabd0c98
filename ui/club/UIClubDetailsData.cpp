/*
 * Fills the labels of a club's details from two records of the team, the stadium's and the user's.
 * Either may be absent, and its labels then keep what they showed before.
 */
#include "ui/club/UIClubDetailsData.h"

#include "backend/SaveData.h"
#include "club/Team.h"
#include "club/TeamUserData.h"
#include "data/NumberFormat.h"
#include "stadium/management/StadiumUserData.h"
#include "ui/club/UIFlags.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UIClubDetailsData)

using GameUtility::SetTextOptional;

namespace {

// The texts of the twelve months must have consecutive IDs from here on: month 3 is 10009030 + 3 -
// 1 = 10009032.
constexpr int32_t firstMonthText = 10009030; // "Jan"
constexpr int32_t monthAndYearText = 10086150;

}

void UIClubDetailsData::Setup(const Team& inTeam) {
    if (const auto& stadium = inTeam.data->stadiumUserData) {
        GameUtility::SetName(stadiumNameLabel, stadium->stadiumName);
        SetTextOptional(stadiumCapacityLabel,
                        GameUtility::ConvertToNumberWithCommas(stadium->GetStadiumCapacity()));
    }
    const auto& record = inTeam.data->teamUserData;
    if (!record) return;
    // The founding date can be missing on its own; the country is still shown then.
    if (auto founded = record->GetCreationDate())
        SetTextOptional(dateFoundedLabel,
                        Localisation::Localise(
                            monthAndYearText,
                            {.stringValue1 = Localisation::Localise(firstMonthText + founded->Month() - 1),
                             .stringValue2 = std::to_string(founded->Year())}));
    auto country = record->GetNationality();
    SetTextOptional(countryLabel, Localisation::Localise("VAV_F_Nationalities_", 10000000 + Number(country)));
    GameUtility::SetSpriteOptional(countryFlag, UIFlags::Instance().GetFlag(country));
}
