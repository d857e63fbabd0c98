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
    // What decorates the cards of one tier, and what those of pros.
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
    // The step in a tier, 1 to 3: as "I" to "III", and as so many lit pips.
    Labels tierNumberTextTargets;
    std::vector<Ref<Object>> tierNumberContainers;
    Images tierNumberPips;
    Images tierBackingColors;
    Labels ovrRangeLabels;
    std::vector<Containers> containersToEnable; // by tier

    // The card has the colours of one tier, the one that he has reached, and the name of another, his own.
    void Setup(PackTier inTier, PackTier inTargetTier, bool inHideRange, bool inIsPro);
    void SetupOVRRangeForChampionPack(const std::vector<PackTier>& inTiers);

    static int32_t GetTierNumber(PackTier inTier); // 0 where there are no steps
    // The overalls of a tier: by the design data, or as they are among the footballers.
    static std::string GetOVRRange(PackTier inTier, bool inGetRangeFromDatabase);
    static std::string GetOVRRange(const std::vector<PackTier>& inTiers);

private:
    void Paint(const CardColors& inColors, const CardColors& inTierColors);
};
