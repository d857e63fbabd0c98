#pragma once

#include "net/MatchType.h"
#include "ui/framework/UIScreen.h"

class Label;
class UICareerLeagueWidget;
class UICompetitionsData;
class UITeamData;

// Both clubs and what they play for, shown while the match is being prepared.
class MatchLoadingScreen : public UIScreen {
public:
    COMPONENT(MatchLoadingScreen, UIScreen, teamData, leagueWidget, generatingMatchResultsContainer,
              generatingLabel, competitionData, leagueRoundLabel, leagueDataContainers, falling)

    std::vector<Ref<UITeamData>> teamData; // the home team, then the other one
    std::vector<Ref<UICareerLeagueWidget>> leagueWidget;
    Ref<Object> generatingMatchResultsContainer; // shown while an interrupted match is simulated again
    Ref<Label> generatingLabel;
    Required<UICompetitionsData> competitionData;
    Required<Label> leagueRoundLabel;
    std::vector<Ref<Object>> leagueDataContainers; // shown only for a match of the career league
    std::vector<Ref<Object>> falling;              // rain and snow, over a view that stands still

    void OnEnter() override;
    void OnUpdate() override;
    // For the tutorial, which shows this screen for a while and then runs the action.
    void SetDelayedExit(float inSeconds, std::function<void()> inAction);

private:
    void ShowTeams();
    void ShowLeague();
    void SetRoundLabel(MatchType inType);
    void ShowWeather();
    static Routine ExitLater(float inSeconds, std::function<void()> inAction);

    double mEntryTime = 0; // in game seconds
};
