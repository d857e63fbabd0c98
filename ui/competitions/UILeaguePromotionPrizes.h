#pragma once

#include "platform/scene/Component.h"

class Image;

// What there is to win in a league: its trophy, and the champion's pack.
class UILeaguePromotionPrizes : public Component {
public:
    COMPONENT(UILeaguePromotionPrizes, Component, packImage, trophyImage, completedContainer,
              superLeagueContainers, normalLeagueContainers)
    std::vector<Ref<Image>> packImage;
    Ref<Image> trophyImage;
    Ref<Object> completedContainer; // the user has left it behind
    std::vector<Ref<Object>> superLeagueContainers,
        normalLeagueContainers; // for star leagues, and for the others

    void Setup(int32_t inLeagueID);
};
