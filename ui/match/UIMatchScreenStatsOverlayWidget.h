#pragma once

#include "ui/match/UIMatchScreenPopoutPanel.h"

class GridList;
class UIMatchTeamStatsPopout;
class UIStatsOverlayBase;
class UIStatsRowEntry;

// All statistics of the match, which stands still meanwhile. In a live match that uses up the user's time for
// changes.
class UIMatchScreenStatsOverlayWidget : public UIMatchScreenPopoutPanel {
public:
    COMPONENT(UIMatchScreenStatsOverlayWidget, UIMatchScreenPopoutPanel, modeContainers, stats,
              shotPositioningList, tabs, pages, teamStats)
    std::vector<Ref<UIStatsOverlayBase>> modeContainers;
    std::vector<Ref<UIStatsRowEntry>> stats;
    Required<GridList> shotPositioningList; // of images, on a pitch drawn in perspective
    std::vector<Ref<Toggle>> tabs;
    std::vector<Ref<Object>> pages;             // one for each tab
    Required<UIMatchTeamStatsPopout> teamStats; // the page of the last tab

    void OnStart() override;
    void OnEnter() override;
    void OnUpdate() override;

protected:
    void OnToggleValueChanged(bool inIsOpen) override;

private:
    float mTime = -1; // of the match, at the last update
};
