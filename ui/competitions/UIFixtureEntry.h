#pragma once

#include "competitions/CompetitionsDatabase.h"
#include "competitions/LeagueData.h"
#include "platform/scene/Component.h"

class Image;
class Label;
class UIHomeScreenMatchHistoryEntry;
class UITeamData;

// A match of a competition: both clubs with their places in the table, and the result once there is one.
class UIFixtureEntry : public Component {
public:
    using Competition = CompetitionsDatabase::Competition;

    COMPONENT(UIFixtureEntry, Component, fixtureContainer, resultContainer, playerBackingContainer, teamData,
              unknownTeamData, disableUnkownHomeContainers, disableUnkownAwayContainers, resultsLabel,
              standingsLabel, standingsBacking, matchResult)

    std::vector<Ref<Object>> fixtureContainer, resultContainer; // shown before, and after it was played
    Ref<Object> playerBackingContainer;                         // shown for the user's own
    // Each the home team's, then the away team's.
    std::vector<Ref<UITeamData>> teamData;
    std::vector<Ref<Object>> unknownTeamData; // shown as long as a club has yet to qualify
    std::vector<Ref<Object>> disableUnkownHomeContainers, disableUnkownAwayContainers;
    std::vector<Ref<Label>> resultsLabel;
    std::vector<Ref<Label>> standingsLabel;
    std::vector<Ref<Image>> standingsBacking;
    Ref<UIHomeScreenMatchHistoryEntry> matchResult;

    // With null the entry keeps what it shows. `inStandings` may be empty.
    void Setup(const MatchData* inData, const std::vector<LeagueStandingsEntry>& inStandings,
               Competition inCompetition);

private:
    void ShowTeams(const MatchData& inData);
    void ShowStandings(const MatchData& inData, const std::vector<LeagueStandingsEntry>& inStandings,
                       Competition inCompetition);
};
