#pragma once

#include "platform/scene/Component.h"

class Label;
class UIMatchScreenTeamHeader;
class UIStatsRowEntry;

// The match in figures: both clubs with their scorers, as far as the scene shows them, and the statistics.
class UIMatchOverviewWidget : public Component {
public:
    COMPONENT(UIMatchOverviewWidget, Component, stats, teamHeaders, penaltiesResultContainer,
              penaltiesResultLabel)
    std::vector<Ref<UIStatsRowEntry>> stats;
    std::vector<Ref<UIMatchScreenTeamHeader>> teamHeaders; // home first
    Ref<Object> penaltiesResultContainer;
    Ref<Label> penaltiesResultLabel;

    // Call it in each frame while the widget is seen.
    void Setup(bool inIsMatchEnd);

private:
    void ShowPenalties();
    void ShowForfeit(int inTeam);
};
