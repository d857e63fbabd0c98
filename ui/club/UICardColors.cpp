/*
 * Colours a card by its tier and writes the tier's name, step and range of overalls on it. Setup
 * takes the look from one tier and the wording from another, and has Paint do the colouring before
 * it dims single pips. The range comes from the bounds in the design data, or from a search
 * through the footballers for tiers without bounds and for a list of tiers. Both ways end in
 * FormatRange, so they read alike.
 */
#include "ui/club/UICardColors.h"

#include "club/FootballerDatabase.h"
#include "data/Databases.h"
#include "data/FootballersDesignData.h"
#include "platform/base/ExtensionMethodsUtility.h"
#include "platform/base/Log.h"
#include "platform/base/Numbers.h"
#include "ui/framework/UIColors.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UICardColors)
RECORD_TYPE(UICardColors::Containers)

using GameUtility::SetActive;
using GameUtility::SetColor;

namespace {

// Opacity of a pip beyond the step; a lit one has 1.
constexpr float unlitPip = 0.3f;

std::string FormatRange(float inLow, float inHigh) {
    constexpr int32_t rangeText = 10040004;
    return Localisation::Localise(
        rangeText, {.stringValue1 = Numbers::ToText(inLow), .stringValue2 = Numbers::ToText(inHigh)});
}

}

// Can run again on the same card for another footballer, since it switches decorations off as well
// as on. `inTargetTier` needs an entry in cardColors too, because at() throws without one. A
// missing entry for `inTier` is only logged, and the card keeps the colours it had.
void UICardColors::Setup(PackTier inTier, PackTier inTargetTier, bool inHideRange, bool inIsPro) {
    const std::vector<CardColors>& colours = UIColors::Instance().cardColors;
    auto place = static_cast<size_t>(Number(inTier));
    if (place < colours.size())
        Paint(colours[place], colours.at(static_cast<size_t>(Number(inTargetTier))));
    else
        Log::Error("No CardColors setup for tier: " + NameOf(inTier));

    for (size_t i = 0; i < containersToEnable.size(); i++) {
        SetActive(containersToEnable[i].containers, i == place && !inIsPro);
        SetActive(containersToEnable[i].containersPro, i == place && inIsPro);
    }

    GameUtility::SetTextOptional(tierNameTextTargets, ConvertPackTierToRarity(inTargetTier));
    // Step 2 gives "II"; step 0 hides the containers.
    int32_t step = GetTierNumber(inTargetTier);
    SetActive(tierNumberContainers, step > 0);
    GameUtility::SetTextOptional(tierNumberTextTargets, std::string(static_cast<size_t>(step), 'I'));
    // The number is read after the name: in Arabic it is to the left of it.
    size_t numberPlace = Localisation::CurrentLanguage() == SystemLanguage::Arabic ? 0 : 1;
    GameUtility::ForEach(tierNumberTextTargets,
                         [&](Label& number) { number.GetObject().SetSiblingIndex(numberPlace); });
    GameUtility::SetTextOptional(ovrRangeLabels, inHideRange ? "" : GetOVRRange(inTargetTier, false));
    // Must come after Paint, which sets the whole colour of the pips; here only the opacity
    // changes. At step 2 the pips 0 and 1 get 1, and pip 2 gets 0.3.
    for (size_t i = 0; i < tierNumberPips.size(); i++) {
        if (!tierNumberPips[i]) continue;
        Colour colour = tierNumberPips[i]->GetColour();
        colour.a = static_cast<int32_t>(i) < step ? 1 : unlitPip;
        tierNumberPips[i]->SetColour(colour);
    }
}

void UICardColors::Paint(const CardColors& inColors, const CardColors& inTierColors) {
    SetColor(cardOutlineColor, inColors.cardOutlineColor);
    SetColor(cardInsertColor, inColors.cardInsertColor);
    SetColor(cardGlowColor, inColors.cardGlowColor);
    SetColor(cardPatternColor, inColors.cardPatternColor);
    SetColor(cardBackingColor, inColors.cardBackingColor);
    SetColor(cardTextColor, inColors.cardTextColor);
    SetColor(cardOVRTextColor, inColors.cardOVRTextColor);
    SetColor(cardCohesionArrowColor, inColors.cardCohesionArrowColor);
    GameUtility::SetGradient(cardGradients, inColors.cardGradients);

    SetColor(tierNameTextTargets, inTierColors.tierNameTextColor);
    SetColor(tierNumberTextTargets, inTierColors.tierNumberTextColor);
    SetColor(tierBackingColors, inTierColors.tierBackingColor);
    SetColor(tierNumberPips, inColors.cardOVRTextColor); // they lie on the card itself
}

// Writes to the same labels as Setup, so where both are used this has to come second.
void UICardColors::SetupOVRRangeForChampionPack(const std::vector<PackTier>& inTiers) {
    GameUtility::SetTextOptional(ovrRangeLabels, GetOVRRange(inTiers));
}

int32_t UICardColors::GetTierNumber(PackTier inTier) {
    // Relies on the tiers between Common and Legend_1 coming in threes: numbers 4, 5 and 6 give
    // steps 1, 2 and 3, and 7 starts again at 1. A tier added in between must keep to that.
    bool hasSteps = inTier > PackTier::Common && inTier < PackTier::Legend_1;
    return hasSteps ? (Number(inTier) - 1) % 3 + 1 : 0;
}

std::string UICardColors::GetOVRRange(PackTier inTier, bool inGetRangeFromDatabase) {
    if (inGetRangeFromDatabase) return GetOVRRange(std::vector{inTier});
    constexpr int32_t lowest = 30;
    const auto& design = PlayFabInterfaces::FootballersDesignData::Instance();
    const std::vector<int32_t>& bounds = design.packTierByOvrUpperBounds;
    auto tier = static_cast<size_t>(Number(inTier));
    // Stars and legends have no bounds.
    if (tier >= bounds.size()) return GetOVRRange(std::vector{inTier});
    // A tier starts at the upper bound of the one before, so neighbours share a number: with
    // bounds 50, 60 and 70, tier 1 shows 50 and 60. The first has none before it and starts at
    // `lowest`; the last ends at the top of the scale, whatever its own bound says.
    int32_t high = tier + 1 == bounds.size() ? design.statUIScale : bounds[tier];
    return FormatRange(static_cast<float>(tier == 0 ? lowest : bounds[tier - 1]), static_cast<float>(high));
}

std::string UICardColors::GetOVRRange(const std::vector<PackTier>& inTiers) {
    float low = std::numeric_limits<float>::max(), high = 0;
    for (const FootballerDatabaseEntry& entry : Databases::Get().footballerDatabase->data) {
        if (!ExtensionMethodsUtility::ContainsElement(inTiers, entry.packTier)) continue;
        float overall = entry.stats.GetStatForUI(FootballerStats::Stat::Overall);
        low = std::min(low, overall);
        high = std::max(high, overall);
    }
    // If no footballer matches, `low` is still the largest float, and min() turns the range into 0
    // to 0.
    return FormatRange(std::min(low, high), high);
}
