#pragma once
// What a tactic is good for, and what another one would change.

#include "match/session/TeamTactic.h"
#include "platform/base/Fields.h"
#include "platform/scene/Component.h"
#include "platform/ui/Sprite.h"
#include "ui/framework/EasingUtility.h"

class Image;
class Label;
class Slider;

// One stat of a tactic, as a row of pips
class UITacticsStatsEntry : public Component {
public:
    COMPONENT(UITacticsStatsEntry, Component, labelText, pips, filledSprite, emptySprite, unfilledColor,
              currentColor, positivePrediction, negativePrediction)

    Ref<Label> labelText;
    std::vector<Ref<Image>> pips;
    Sprite filledSprite, emptySprite;
    Colour unfilledColor, currentColor, positivePrediction, negativePrediction;

    void Setup(TeamTactic::Stat inStat);
    void SetValue(float inCurrentValue01, float inNewValue01);
    void SetupPips(const Colour& inColour, const Sprite& inSprite, int32_t inStartingIndex, int32_t inCount);
};

// One stat of a tactic, as a bar
class UITacticsStatsBarsEntry : public Component {
public:
    COMPONENT(UITacticsStatsBarsEntry, Component, statLabel, leftLabel, rightLabel, currentSlider,
              previewSlider, currentImage, previewImage)

    Ref<Label> statLabel, leftLabel, rightLabel;
    Ref<Slider> currentSlider, previewSlider;
    Ref<Image> currentImage, previewImage;

    void Setup(TeamTactic::Stat inStat);
    void SetValue(float inCurrentValue01, float inNewValue01);
};

// All stats of a tactic. They glide from the shown values to those of the next one.
class UITeamTacticsStatsWidget : public Component {
public:
    COMPONENT(UITeamTacticsStatsWidget, Component, statEntries, statBarEntries, animationSpeed, easing)

    std::vector<Ref<UITacticsStatsEntry>> statEntries; // by TeamTactic::Stat, as the next
    std::vector<Ref<UITacticsStatsBarsEntry>> statBarEntries;
    float animationSpeed = 0.5f; // share of the way that they glide in a second
    EasingUtility::Easing easing = EasingUtility::Easing::Linear;

    void OnStart();
    void Setup(const TeamTactic& inStats) { Setup(inStats, inStats); }
    void Setup(const TeamTactic& inStats, const TeamTactic& inNewTactic);
    void Setup(TeamTactic::Stat inStat, float inCurrentValue, float inPreviewValue);
    void OnUpdate();

private:
    struct Shown {
        float previousCurrent = 0, current = 0, previousTarget = 0, target = 0;
    };
    float GetShown(float inPrevious, float inTarget) const;

    std::array<Shown, Number(TeamTactic::Stat::Count)> mValues{};
    float mLerpTimer = 0;
};

// One figure of a team, measured against the highest that it can reach.
class UITeamStatEntry : public Component {
public:
    COMPONENT(UITeamStatEntry, Component, statName, statValue, maxStatValue, slider, fill)

    Ref<Label> statName, statValue, maxStatValue;
    Ref<Slider> slider; // its length shows the maximum, compared with the highest one of all tactics
    Ref<Image> fill;

    void Setup(float inStatValue, float inMaxStatValue, const std::string& inStatName,
               float inTeamTacticMaximumValue);
};
