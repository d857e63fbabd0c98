#pragma once

#include "ui/match/UIMatchScreenPopoutPanel.h"

class GridList;
class UIMatchTeamStatsPopout;
class UIStatsOverlayBase;
class UIStatsRowEntry;

// All statistics of the match. It stands still while they are looked at: live, as long as for changes.
class UIMatchScreenStatsOverlayWidget : public UIMatchScreenPopoutPanel {
public:
    COMPONENT(UIMatchScreenStatsOverlayWidget, UIMatchScreenPopoutPanel, modeContainers, stats,
              shotPositioningList, tabs, pages, teamStats)
    std::vector<Ref<UIStatsOverlayBase>> modeContainers;
    std::vector<Ref<UIStatsRowEntry>> stats;
    Required<GridList> shotPositioningList; // of images, on a pitch that is seen aslant
    std::vector<Ref<Toggle>> tabs;
    std::vector<Ref<Object>> pages;             // one for each tab
    Required<UIMatchTeamStatsPopout> teamStats; // the page of the last one

    void OnStart() override;
    void OnEnter() override;
    void OnUpdate() override;

protected:
    void OnToggleValueChanged(bool inIsOpen) override;

private:
    float mTime = -1; // of the match, when it was last worked out
};
