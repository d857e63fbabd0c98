/*
 * Fills labels, images and sliders from stadium data; nothing is stored or changed here.
 * UIStadiumData shows a whole stadium, mixing what the given Stadium says with seat figures from
 * the user's StadiumManager. UIStadiumSectionData shows a single stand or the pitch, looking the
 * stored IDs up in the databases, and both of its Setup methods end up in ShowLevel for the level
 * and its colour. The values are read once per call, so Setup has to be called again after a
 * change.
 */
#include "ui/stadium/UIStadiumData.h"

#include "backend/SaveData.h"
#include "backend/TutorialUserData.h"
#include "career/Game.h"
#include "club/Person.h"
#include "club/Team.h"
#include "club/TeamUserData.h"
#include "data/Databases.h"
#include "data/GameTexts.h"
#include "data/NumberFormat.h"
#include "stadium/management/StadiumManager.h"
#include "ui/club/NationallySelectDialogBox.h"
#include "ui/club/UIFlags.h"
#include "ui/framework/UIColors.h"
#include "ui/framework/UISetters.h"
#include "ui/stadium/StadiumTexts.h"

#include <cmath>

COMPONENT_TYPE(UIStadiumData)
COMPONENT_TYPE(UIStadiumSectionData)

using GameUtility::SetTextOptional;

namespace {

constexpr int32_t qualityTexts = 10006060; // from the worst to the best

// The quality is an offset into consecutive text IDs: a quality of 2 gives 10006062. The texts
// must therefore stay in order and without gaps.
std::string GetQualityText(float inValue01) {
    return Localisation::Localise(qualityTexts + Stadium::GetQuality(inValue01));
}
}

Nationality::Country UIStadiumData::GetCountry(const StadiumUserData& inGround) {
    const SaveData& club = *BaseGameManager::GetTeam().data;
    // Missing tutorial data counts as not named yet, so the club's nationality is used then too.
    bool isNamed = club.tutorialUserData && club.tutorialUserData->stadiumDetailsCompleted;
    return isNamed ? inGround.country : club.teamUserData->GetNationality();
}

void UIStadiumData::Setup(const Stadium& inStadium) {
    const StadiumUserData& data = inStadium.GetUserData();
    float rating = inStadium.GetRating01(), opinion = inStadium.GetFanOpinion01(),
          facilities = inStadium.GetFacilitiesRating01();
    // Text and colour come from the same value, so a word and its percentage always match in
    // colour. The label is tested again because setting the colour, unlike SetTextOptional, needs
    // a label.
    auto judge = [](const Ref<Label>& label, const std::string& text, float value) {
        SetTextOptional(label, text);
        if (label) label->SetColour(UIColors::Instance().chanceGradient.At(value));
    };
    GameUtility::SetName(stadiumName, data.stadiumName);
    GameUtility::SetName(theStadiumName, data.theStadiumName);
    Nationality::Country country = GetCountry(data);
    GameUtility::SetName(stadiumLocation,
                         GameUtility::Enumerate(data.townName, NationallySelectDialogBox::GetName(country)));
    judge(ratingLabel, GetQualityText(rating), rating);
    judge(facilitiesLabel, GetQualityText(facilities), facilities);
    judge(facilitiesValue, GameUtility::FormatPercent(facilities), facilities);
    judge(fanOpinionLabel, Localisation::Localise(Person::GetOpinion(opinion)), opinion);
    judge(fanOpinionValue, GameUtility::FormatPercent(opinion), opinion);
    GameUtility::SetSpriteOptional(flag, UIFlags::Instance().GetFlag(country));
    GameUtility::SetImageFillAmount(ratingImage, rating);
    SetTextOptional(ticketPrice, fmt::format("(£{})", data.ticketPrice));

    // From here to the slider, the figures don't depend on inStadium.
    const StadiumManager& own = *Game::instance->stadiumManager;
    int32_t capacity = own.GetStadiumCapacity(), most = own.GetStadiumMaxCapacity();
    SetTextOptional(capacityValue, GameUtility::ConvertToNumberWithCommas(capacity));
    SetTextOptional(maxCapacityValue, "/" + GameUtility::ConvertToNumberWithCommas(most));
    // Both numbers are cast before the division, as whole numbers would give 0 for anything below
    // full. 12,000 of 48,000 seats fill 0.25 of the image.
    GameUtility::SetImageFillAmount(capacityFillImage,
                                    static_cast<float>(capacity) / static_cast<float>(most));
    // The slider gets the total level itself, not a share like the image above, so its range has
    // to be in levels.
    GameUtility::SetSliderOptional(capacitySlider, static_cast<float>(own.GetStadiumTotalLevel()));
    SetTextOptional(totalWageBudget,
                    GameUtility::GetWageBudgetString(static_cast<float>(inStadium.GetTotalGainedWageBudget()),
                                                     GameUtility::CurrencyMode::Thousands));
    SetTextOptional(likeCounterLabel, std::to_string(data.likeCounter));
}

void UIStadiumSectionData::Setup(const StadiumStandUserData& inStandData, Direction inDirection) {
    const StadiumDatabase& parts = *Databases::Get().stadiumDatabase;
    const StadiumDatabaseEntry& roof = parts.GetStadiumEntry(inStandData.roofId);
    std::string look = Localisation::Localise(parts.GetStadiumEntry(inStandData.claddingId).name);
    // The walls name the look, and the roof is added only if its entry has a model, so an open
    // stand doesn't claim a roof.
    if (!roof.model.empty()) look = GameUtility::Enumerate(look, Localisation::Localise(roof.name));
    SetTextOptional(sectionName, StadiumTexts::GetStandName(inDirection));
    SetTextOptional(standName, look);
    ShowLevel(inStandData.level);
    const StadiumDatabaseEntry& seating = parts.GetStadiumEntry(inStandData.seatingId);
    // The limit is that of the same kind of seating at its highest level, not of the whole
    // stadium. Seating for 500 that can grow to 2,000 sets the slider to 0.25.
    int32_t most = parts.GetPieceMaxLevel(seating).fanCapacity;
    SetTextOptional(capacityValue, GameUtility::ConvertToNumberWithCommas(seating.fanCapacity));
    SetTextOptional(maxCapacityValue, "/" + GameUtility::ConvertToNumberWithCommas(most));
    if (capacitySlider)
        capacitySlider->SetShare(static_cast<float>(seating.fanCapacity) / static_cast<float>(most));
}

// A pitch has no seats and no stored level here, so it counts as level 1. The capacity fields are
// emptied rather than skipped, since the same widget may have shown a stand before.
void UIStadiumSectionData::Setup(const StadiumPitchUserData& inUserData) {
    const auto& grass = Databases::Get().stadiumPitchDatabase->GetStadiumPitchEntry(inUserData.id);
    SetTextOptional(sectionName, StadiumTexts::GetStandName(Direction::None));
    SetTextOptional(standName, Localisation::Localise(grass.name));
    ShowLevel(1);
    SetTextOptional(capacityValue, "");
    SetTextOptional(maxCapacityValue, "");
    if (capacitySlider) capacitySlider->SetShare(0);
}

void UIStadiumSectionData::ShowLevel(int32_t inLevel) {
    SetTextOptional(levelLabel, std::to_string(inLevel));
    // The level is the index as it stands, so level 1 takes the second colour. A level without a
    // colour, negative ones included, makes at() throw.
    if (levelBacking)
        levelBacking->SetColour(UIColors::Instance().stadiumSectionLevels.at(static_cast<size_t>(inLevel)));
}
