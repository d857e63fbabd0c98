#pragma once

#include "platform/scene/Component.h"

class Graphic;
class Image;
class Label;

// A career league: its tier, name and trophy, and where the user stands in the season.
class UILeagueData : public Component {
public:
    COMPONENT(UILeagueData, Component, nameLabel, tierLabel, tierNumberLabels, colorTierLabel,
              tierBackingColors, icon, trophy, trophies, promotionContainers, playerPositionLabel,
              fixtureCountLabel, fixtureMaxCountLabel)

    Ref<Label> nameLabel, tierLabel;
    std::vector<Ref<Label>> tierNumberLabels;
    bool colorTierLabel = true; // in the colour of the tier
    std::vector<Ref<Graphic>> tierBackingColors;
    Ref<Image> icon, trophy;
    std::vector<Ref<Image>> trophies;
    std::vector<Ref<Object>> promotionContainers; // shown while the user's place leads to promotion
    Ref<Label> playerPositionLabel, fixtureCountLabel, fixtureMaxCountLabel;

    void Setup(int32_t inLeagueID); // does nothing for an unknown one

private:
    void ShowMatchday();
};
