#pragma once

#include "competitions/LeagueData.h"
#include "platform/scene/Component.h"

class GridList;
class Label;
class UICompetitionsData;

// The table of the user's career league: all its clubs, with a line between the zones that go up, stay and go
// down.
class UILeagueStandingsWIdget : public Component {
public:
    COMPONENT(UILeagueStandingsWIdget, Component, teamEntriesList, dividerList, competitionData,
              gamesPlayedLabel, autoPromotionContainer, playOffContainer, relegationContainer)

    Required<GridList> teamEntriesList; // of UILeagueTeamEntry, in one column with the lines
    Required<GridList> dividerList;
    Ref<UICompetitionsData> competitionData;
    Ref<Label> gamesPlayedLabel;
    Ref<Object> autoPromotionContainer, playOffContainer, relegationContainer; // where the league has them

    void Setup();

private:
    void ShowPlayed(const LeagueData& inSeason);
    void ShowTable(const LeagueData& inSeason);
};
