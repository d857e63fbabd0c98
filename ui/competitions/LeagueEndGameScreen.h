#pragma once

#include "competitions/LeaguesDatabase.h"
#include "ui/framework/UIScreen.h"

class Button;
class GridList;
class Label;
class ScrollToBehaviourVAV;
class Slider;
class UITeamData;

// All leagues, the highest on top, and the table of the user's own among them.
class LeagueEndGameScreen : public UIScreen {
public:
    COMPONENT(LeagueEndGameScreen, UIScreen, teamData, currentLeagueLabel, currentBasicLeagueSlider,
              currentStarLeagueSlider, topStarLeagueSlider, leagues, accessToSuperLeague,
              seasonResetContainer, seasonResetTimeLabel, seasonPrizesButton, scrollBehaviour)
    std::vector<Ref<UITeamData>> teamData;
    Required<Label> currentLeagueLabel;
    // How high the user's club is; in the star leagues also how high it has been this month.
    Ref<Slider> currentBasicLeagueSlider, currentStarLeagueSlider, topStarLeagueSlider;
    Required<GridList> leagues;       // of UILeagueStandingsWIdget with UILeaguePromotionPrizes
    Ref<Object> accessToSuperLeague;  // placed between the star leagues and the others
    Ref<Object> seasonResetContainer; // in a star league, which ends with the month
    Ref<Label> seasonResetTimeLabel;
    Ref<Button> seasonPrizesButton;
    Required<ScrollToBehaviourVAV> scrollBehaviour;

    void OnStart() override;
    void OnEnter() override;
    void OnUpdate() override;

private:
    using LeagueEntry = LeaguesDatabase::LeagueDatabaseEntry;

    void ShowLeagues(const LeagueEntry& inCurrent);
    void ShowProgress(const LeagueEntry& inCurrent);
};
