#pragma once

#include "ui/framework/UIDialogBox.h"

class Button;
class Label;
class Slider;
class UICompetitionsData;
class UICompetitionsRewardsEntry;
class UILeagueData;
class UITeamData;

// The briefing for a season: the favourites, the rival, the club's goal, and when its league gets new
// opponents.
class UIWelcomeToLeagueDialogBox : public UIDialogBox {
public:
    COMPONENT(UIWelcomeToLeagueDialogBox, UIDialogBox, seasonStartHeader, seasonGoalLabel,
              fanExpectationsLabel, competitionsData, leagueData, rivalReward, rivalTeamData,
              seasonFavouritesContainer, seasonFavoritesTeamData, showPrizesButton, leagueResetContainer,
              resetLabel, resetSlider, seasonResetTimeLabel, seasonResetContainer)
    Ref<Label> seasonStartHeader, seasonGoalLabel, fanExpectationsLabel;
    Ref<UICompetitionsData> competitionsData;
    Ref<UILeagueData> leagueData;
    Ref<UICompetitionsRewardsEntry> rivalReward; // for beating the rival
    Required<UITeamData> rivalTeamData;
    Ref<Object> seasonFavouritesContainer;
    std::vector<Ref<UITeamData>> seasonFavoritesTeamData; // the strongest first
    Ref<Button> showPrizesButton;
    Ref<Object> leagueResetContainer; // not at the start of a season
    Ref<Label> resetLabel;
    Ref<Slider> resetSlider;
    Ref<Label> seasonResetTimeLabel; // of a star league
    Ref<Object> seasonResetContainer;

    // `isSeasonStart`: also starts the season. `inLeagueID`: -1 for the user's own league.
    static void Show(bool isSeasonStart, int32_t inLeagueID = -1);
    void Show() override; // as it was, for a user who returns from a rival's stadium
    void OnStart() override;

private:
    void ShowFavourites();
    void ShowGoal();
    void ShowReset();

    int32_t mLeagueID = -1;
};
