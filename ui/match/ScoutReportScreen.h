#pragma once

#include "ui/framework/UIScreen.h"

class Team;
class UIFootballersPitchPositionsWidget;
class UIMatchScreenFootballerEntry;
class UITeamData;

// How an opponent will line up, for users who have had that club scouted.
class ScoutReportScreen : public UIScreen {
public:
    COMPONENT(ScoutReportScreen, UIScreen, pitchPositionsWidget, footballerRectTransforms, footballerEntries,
              teamData)
    Ref<UIFootballersPitchPositionsWidget> pitchPositionsWidget;
    std::vector<Ref<Rectangle>> footballerRectTransforms; // by slot, like the entries
    std::vector<Ref<UIMatchScreenFootballerEntry>> footballerEntries;
    Required<UITeamData> teamData;

    void SetTeam(std::shared_ptr<Team> inTeam) { mTeam = std::move(inTeam); } // before it is entered
    void OnEnter() override;
    void OnExit() override;

private:
    std::shared_ptr<Team> mTeam;
};
