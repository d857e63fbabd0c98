#pragma once

#include "club/Team.h"
#include "ui/framework/UIBase.h"

#include <vector>

class Label;
class UIPlayerData;
class UITeamData;

// Base of what the user can look up about a team in the middle of a match.
class UIMatchScreenDropdownDataBase : public UIBase {
public:
    COMPONENT(UIMatchScreenDropdownDataBase, UIBase)

    virtual void Setup(Team& inTeam) { mTeam = inTeam; }
    void OnUpdate() override;

protected:
    virtual void OnMatchUpdate() {} // while a match is on

    Ref<Team> mTeam;
};

// Who is on the pitch for the team, and its tactics.
class UIMatchScreenDropdownSquadData : public UIMatchScreenDropdownDataBase {
public:
    COMPONENT(UIMatchScreenDropdownSquadData, UIMatchScreenDropdownDataBase, teamData, squadData,
              formationLabel, playstyleLabel, mentalityLabel)
    Ref<UITeamData> teamData;
    std::vector<Ref<UIPlayerData>> squadData; // in the order of the team
    Ref<Label> formationLabel, playstyleLabel, mentalityLabel;

    void Setup(Team& inTeam) override;

protected:
    void OnMatchUpdate() override;

private:
    int mUpdateTimer = -1; // the minute of the last update
};
