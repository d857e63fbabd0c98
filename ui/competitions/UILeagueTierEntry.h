#pragma once

#include "platform/scene/Component.h"

class Button;
class UICompetitionsData;
class UILeagueData;
class UITeamData;

// One of the leagues of a career, and whether the user is in it, above it or below it.
class UILeagueTierEntry : public Component {
public:
    COMPONENT(UILeagueTierEntry, Component, prizesButton, competitionData, leagueData,
              currentLeagueContainers, completedLeagueContainers, emptyLeagueContainers, teamData)
    Ref<Button> prizesButton;
    Required<UICompetitionsData> competitionData;
    Ref<UILeagueData> leagueData;
    std::vector<Ref<Object>> currentLeagueContainers, completedLeagueContainers, emptyLeagueContainers;
    Ref<UITeamData> teamData; // the user's club, where it plays

    void Setup(int32_t inLeagueID);

protected:
    void Created() override;

private:
    int32_t mTierID = 0;
};
