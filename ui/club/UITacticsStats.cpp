/*
 * Draws the stats of a tactic, as pips or bars, together with those of another one, and single
 * figures of a team against their maximum. UITeamTacticsStatsWidget holds the values: its Setup
 * stores where each stat starts and ends, and OnUpdate eases between the two and hands the result
 * to the entries with the same index. The entries keep no values and are redrawn from the two
 * shares they get. UITeamStatEntry works alone and is set at once, without gliding.
 */
#include "ui/club/UITacticsStats.h"

#include "data/Localisation.h"
#include "platform/base/Clock.h"
#include "platform/base/Numbers.h"
#include "ui/framework/UIColors.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UITacticsStatsEntry)
COMPONENT_TYPE(UITacticsStatsBarsEntry)
COMPONENT_TYPE(UITeamTacticsStatsWidget)
COMPONENT_TYPE(UITeamStatEntry)

using GameUtility::SetActive;
using GameUtility::SetTextOptional;
using Stat = TeamTactic::Stat;

namespace {

std::string GetName(Stat inStat) {
    constexpr int32_t attackText = 10076010; // the others follow
    // The texts have to be numbered in the order of Stat: the stat with number 3 reads 10076013.
    return Localisation::Localise(attackText + Number(inStat));
}

}

// Pips

void UITacticsStatsEntry::Setup(Stat inStat) { SetTextOptional(labelText, GetName(inStat)); }

// Splits the row into kept, changed and empty pips. With 5 pips there are 4 steps, so going from
// 0.25 to 0.75 gives current 1 and change 2: pip 0 stays, 1 and 2 get the positive colour, 3 and 4
// are empty. From 0.75 to 0.25 the same two get the negative colour.
void UITacticsStatsEntry::SetValue(float inCurrentValue01, float inNewValue01) {
    auto count = static_cast<int32_t>(pips.size());
    auto steps = static_cast<float>(count - 1);
    int32_t current = Numbers::Round(steps * inCurrentValue01);
    // The difference is rounded by itself, so one of less than half a step shows no change.
    int32_t change = Numbers::Round((inNewValue01 - inCurrentValue01) * steps);
    int32_t kept = std::min(current, current + change), filled = std::max(current, current + change);
    SetupPips(currentColor, filledSprite, 0, kept);
    SetupPips(change > 0 ? positivePrediction : negativePrediction, filledSprite, kept, filled);
    SetupPips(unfilledColor, emptySprite, filled, count);
}

// `inCount` is the index after the last pip, not a number of pips. Limits outside the row are cut
// off, and an empty range draws nothing.
void UITacticsStatsEntry::SetupPips(const Colour& inColour, const Sprite& inSprite, int32_t inStartingIndex,
                                    int32_t inCount) {
    int32_t end = std::min(inCount, static_cast<int32_t>(pips.size()));
    for (int32_t i = std::max(0, inStartingIndex); i < end; i++) {
        Image* pip = pips[static_cast<size_t>(i)].Find();
        if (!pip) continue;
        if (pip->GetPicture() != inSprite) pip->SetPicture(inSprite);
        pip->SetColour(inColour);
    }
}

// Bars

void UITacticsStatsBarsEntry::Setup(Stat inStat) {
    // Stats before Transition have one name, on the left. Those from Transition on need both
    // labels, for a text on each side.
    if (inStat < Stat::Transition) SetTextOptional(leftLabel, GetName(inStat));
    if (!leftLabel || !rightLabel || inStat < Stat::Transition) return;
    constexpr int32_t fewerMistakesText = 10076020; // the last four stats have two texts each
    // Transition takes 10076020 and 10076021, the next stat 10076022 and 10076023.
    int32_t text = fewerMistakesText + 2 * (Number(inStat) - Number(Stat::Transition));
    leftLabel->SetText(Localisation::Localise(text));
    rightLabel->SetText(Localisation::Localise(text + 1));
}

void UITacticsStatsBarsEntry::SetValue(float inCurrentValue01, float inNewValue01) {
    constexpr float highest = 1100;
    SetTextOptional(statLabel, Numbers::Format(inCurrentValue01 * highest, "0"));
    GameUtility::SetSliderShareOptional(currentSlider, inCurrentValue01);
    GameUtility::SetSliderShareOptional(previewSlider, inNewValue01);
    GameUtility::SetImageFillAmount(currentImage, inCurrentValue01);
    GameUtility::SetImageFillAmount(previewImage, inNewValue01);
    // The preview shows only while it differs. When it is taken back, it stays on while both
    // values still glide towards each other.
    SetActive(previewSlider, inCurrentValue01 != inNewValue01);
    SetActive(previewImage, inCurrentValue01 != inNewValue01);
}

// All together

void UITeamTacticsStatsWidget::OnStart() {
    // The index is the stat, so an empty reference keeps its place and the entries after it don't
    // move up.
    for (size_t i = 0; i < statBarEntries.size(); i++)
        if (statBarEntries[i]) statBarEntries[i]->Setup(static_cast<Stat>(i));
    for (size_t i = 0; i < statEntries.size(); i++)
        if (statEntries[i]) statEntries[i]->Setup(static_cast<Stat>(i));
}

void UITeamTacticsStatsWidget::Setup(const TeamTactic& inStats, const TeamTactic& inNewTactic) {
    for (int32_t i = 0; i < Number(Stat::Count); i++)
        Setup(static_cast<Stat>(i), inStats.GetStat(static_cast<Stat>(i)),
              inNewTactic.GetStat(static_cast<Stat>(i)));
    // Only after all stats are stored: GetShown needs the old timer to find where each one stands
    // now.
    mLerpTimer = 0;
}

void UITeamTacticsStatsWidget::Setup(Stat inStat, float inCurrentValue, float inPreviewValue) {
    Shown& value = mValues.at(static_cast<size_t>(Number(inStat)));
    // Starts from what is on the screen, so a change in the middle of a glide doesn't jump.
    // Halfway from 0.2 to 0.6, a linear glide shows 0.4, and a new target of 1 is approached from
    // there.
    value = {GetShown(value.previousCurrent, value.current), inCurrentValue,
             GetShown(value.previousTarget, value.target), inPreviewValue};
}

float UITeamTacticsStatsWidget::GetShown(float inPrevious, float inTarget) const {
    return EasingUtility::EaseByType(easing, inPrevious, inTarget, mLerpTimer);
}

void UITeamTacticsStatsWidget::OnUpdate() {
    if (mLerpTimer >= 1) return;
    // At a speed of 0.5 a glide takes 2 seconds. The limit of 1 makes the last update draw the
    // end, and later ones return at once.
    mLerpTimer = std::min(1.0f, mLerpTimer + Clock::FrameSeconds() * animationSpeed);
    for (size_t i = 0; i < mValues.size(); i++) {
        float current = GetShown(mValues[i].previousCurrent, mValues[i].current);
        float preview = GetShown(mValues[i].previousTarget, mValues[i].target);
        if (i < statEntries.size() && statEntries[i]) statEntries[i]->SetValue(current, preview);
        if (i < statBarEntries.size() && statBarEntries[i]) statBarEntries[i]->SetValue(current, preview);
    }
}

// A figure and its maximum

void UITeamStatEntry::Setup(float inStatValue, float inMaxStatValue, const std::string& inStatName,
                            float inTeamTacticMaximumValue) {
    SetTextOptional(statName, inStatName);
    SetTextOptional(statValue, Numbers::Format(inStatValue, "0"));
    SetTextOptional(maxStatValue, "/" + Numbers::Format(inMaxStatValue, "0"));
    // A maximum of 0 gives an empty bar instead of a division by zero.
    float share = inMaxStatValue > 0 ? inStatValue / inMaxStatValue : 0;
    Colour colour = UIColors::Instance().statisticQualityGradient.At(share);
    if (slider) {
        Rectangle& place = Rectangle::Of(slider->GetObject());
        // A maximum of 800 where the highest is 1000 puts the right anchor at 0.8, and a value of
        // 400 fills half of that bar.
        float length = inTeamTacticMaximumValue > 0 ? inMaxStatValue / inTeamTacticMaximumValue : 1;
        place.SetAnchors(place.AnchorMin(), {length, place.AnchorMax().y});
        // With no width of its own, the bar ends exactly at its anchors.
        place.SetSizeDelta({0, place.SizeDelta().y});
        slider->SetShare(share);
        GameUtility::SetColor(Ref(slider->FillImage()), colour);
    }
    GameUtility::SetImageFillAmount(fill, share);
    GameUtility::SetColor(fill, colour);
}
