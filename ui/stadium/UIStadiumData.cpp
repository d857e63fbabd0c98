#include "ui/stadium/UIStadiumData.h"

#include "app/Game.h"
#include "app/NumberFormat.h"
#include "app/SaveData.h"
#include "app/UISetters.h"
#include "club/Person.h"
#include "club/Team.h"
#include "club/TeamUserData.h"
#include "stadium/management/StadiumManager.h"
#include "ui/club/UIFlags.h"
#include "ui/framework/UIColors.h"
#include "ui/shell/TutorialUserData.h"

#include <cmath>

COMPONENT_TYPE(UIStadiumData)

using GameUtility::SetTextOptional;

namespace {

constexpr int32_t qualityTexts = 10006060; // from the worst to the best

std::string GetQualityText(float inValue01) {
    return Localisation::Localise(qualityTexts + Stadium::GetQuality(inValue01));
}
// The club's own, until the ground has been given one.
Nationality::Country GetCountry(const Stadium& inStadium) {
    const SaveData& club = *BaseGameManager::GetTeam().data;
    bool isNamed = club.tutorialUserData && club.tutorialUserData->stadiumDetailsCompleted;
    return isNamed ? inStadium.GetUserData().country : club.teamUserData->GetNationality();
}
std::string GetPercent(float inValue01) { return fmt::format("{}%", std::lrint(inValue01 * 100)); }

}

void UIStadiumData::Setup(const Stadium& inStadium) {
    const StadiumUserData& data = inStadium.GetUserData();
    float rating = inStadium.GetRating01(), opinion = inStadium.GetFanOpinion01(),
          facilities = inStadium.GetFacilitiesRating01();
    auto judge = [](const Ref<Label>& label, const std::string& text, float value) {
        SetTextOptional(label, text);
        if (label) label->SetColour(UIColors::Instance().chanceGradient.At(value));
    };
    GameUtility::SetName(stadiumName, data.stadiumName);
    GameUtility::SetName(theStadiumName, data.theStadiumName);
    Nationality::Country country = GetCountry(inStadium);
    GameUtility::SetName(stadiumLocation, data.townName + ", " + Localisation::Localise("VAV_F_Nationalities_", 10000000 + Number(country)));
    judge(ratingLabel, GetQualityText(rating), rating);
    judge(facilitiesLabel, GetQualityText(facilities), facilities);
    judge(facilitiesValue, GetPercent(facilities), facilities);
    judge(fanOpinionLabel, GetQualityText(opinion), opinion);
    judge(fanOpinionValue, GetPercent(opinion), opinion);
    GameUtility::SetSpriteOptional(flag, UIFlags::Instance().GetFlag(country));
    GameUtility::SetImageFillAmount(ratingImage, rating);
    SetTextOptional(ticketPrice, fmt::format("(£{})", data.ticketPrice));

    const StadiumManager& own = *Game::instance->stadiumManager;
    int32_t capacity = own.GetStadiumCapacity(), most = own.GetStadiumMaxCapacity();
    SetTextOptional(capacityValue, GameUtility::ConvertToNumberWithCommas(capacity));
    SetTextOptional(maxCapacityValue, "/" + GameUtility::ConvertToNumberWithCommas(most));
    GameUtility::SetImageFillAmount(capacityFillImage, static_cast<float>(capacity) / static_cast<float>(most));
    GameUtility::SetSliderOptional(capacitySlider, static_cast<float>(own.GetStadiumTotalLevel()));
    SetTextOptional(totalWageBudget,
                    GameUtility::GetWageBudgetString(static_cast<float>(inStadium.GetTotalGainedWageBudget()),
                                                     GameUtility::CurrencyMode::Thousands));
    SetTextOptional(likeCounterLabel, std::to_string(data.likeCounter));
}
