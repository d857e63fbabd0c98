#pragma once
// One statistic of a match: both clubs' values, with a bar that shows them beside each other.

#include "match/session/MatchStatistics.h"
#include "platform/scene/Component.h"

class Image;
class Label;
class Slider;

class UIStatsRowEntry : public Component {
public:
    using Stat = MatchStat;

    COMPONENT(UIStatsRowEntry, Component, stat, statSlider, statValue, statHeader, teamAColourBackings,
              teamBColourBackings)
    Stat stat = Stat::Possession;
    std::vector<Ref<Slider>> statSlider; // home and away, like the next
    std::vector<Ref<Label>> statValue;
    std::vector<Ref<Label>> statHeader;
    std::vector<Ref<Image>> teamAColourBackings, teamBColourBackings;

    void OnEnter();
    void UpdateData();
    // The value to show: without any tackles, the share of successful ones is 0.
    static float GetShown(float inValue, Stat inStat, float inTackles);
    static std::string GetStatString(float inValue, Stat inStat);
    static bool IsSuccess(Stat inStat); // a share of the club's own, not of both clubs'
};
