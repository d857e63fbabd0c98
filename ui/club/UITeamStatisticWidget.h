#pragma once

#include "club/TeamStatisticsHelper.h"
#include "platform/scene/Component.h"

class Image;
class Label;
class Slider;
class Team;

// How good a club is at one thing: a bar, and a word for it.
class UITeamStatisticWidget : public Component {
public:
    COMPONENT(UITeamStatisticWidget, Component, fillImage, slider, qualityLabel)

    Ref<Image> fillImage;
    Ref<Slider> slider;
    Ref<Label> qualityLabel;

    void Setup(const Team& inTeam, TeamStatisticsHelper::Statistic inStatistic);
};
