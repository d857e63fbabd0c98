#pragma once

#include "platform/base/Fields.h"
#include "platform/scene/Component.h"

class Image;
class Label;
class Slider;

// One figure of a team, measured against the highest that it can reach.
class UITeamStatEntry : public Component {
public:
    COMPONENT(UITeamStatEntry, Component, statName, statValue, maxStatValue, slider, fill)

    Ref<Label> statName, statValue, maxStatValue;
    Ref<Slider> slider; // as long as the maximum is, among those of all tactics
    Ref<Image> fill;

    void Setup(float inStatValue, float inMaxStatValue, const std::string& inStatName,
               float inTeamTacticMaximumValue);
};
