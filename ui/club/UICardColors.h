#pragma once

#include "club/FootballerTypes.h"
#include "platform/scene/Component.h"

class GradientEffect;
class Image;
class Label;
struct CardColors;

// Paints a footballer's card in the colours of its tier, and says which tier that is.
class UICardColors : public Component {
public:
    // Decorations for the cards of one tier, and for those of its pros.
    struct Containers {
        std::vector<Ref<Object>> containers, containersPro;
        RECORD(Containers, containers, containersPro)
    };

    COMPONENT(UICardColors, Component, cardOutlineColor, cardInsertColor, cardGlowColor, cardPatternColor,
              cardBackingColor, cardTextColor, cardOVRTextColor, cardGradients, cardCohesionArrowColor,
              tierNameTextTargets, tierNumberTextTargets, tierNumberContainers, tierNumberPips,
              tierBackingColors, ovrRangeLabels, containersToEnable)

    using Images = std::vector<Ref<Image>>;
    using Labels = std::vector<Ref<Label>>;
    Images cardOutlineColor, cardInsertColor, cardGlowColor, cardPatternColor, cardBackingColor;
    Labels cardTextColor, cardOVRTextColor;
    std::vector<Ref<GradientEffect>> cardGradients;
    Images cardCohesionArrowColor;
    Labels tierNameTextTargets;
    // The step in a tier, 1 to 3: as "I" to "III", and as a row of pips, of which 1 to 3 are lit.
    Labels tierNumberTextTargets;
    std::vector<Ref<Object>> tierNumberContainers;
    Images tierNumberPips;
    Images tierBackingColors;
    Labels ovrRangeLabels;
    std::vector<Containers> containersToEnable; // by tier

    // `inTier`, which a footballer has reached by upgrades, gives the card its colours. `inTargetTier`, his
    // original one, gives the name and the step.
    void Setup(PackTier inTier, PackTier inTargetTier, bool inHideRange, bool inIsPro);
    void SetupOVRRangeForChampionPack(const std::vector<PackTier>& inTiers);

    static int32_t GetTierNumber(PackTier inTier); // 0 where there are no steps
    // The lowest and highest overall of a tier: as the design data defines them, or as found among the
    // footballers.
    static std::string GetOVRRange(PackTier inTier, bool inGetRangeFromDatabase);
    static std::string GetOVRRange(const std::vector<PackTier>& inTiers);

private:
    void Paint(const CardColors& inColors, const CardColors& inTierColors);
};
