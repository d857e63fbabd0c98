#pragma once

#include "ui/framework/UIScreen.h"

class Button;
class ScrollView;
class UICompetitionsData;
class UIFixtureList;

// All matches of the user's club in its league, from the first to the last. It opens at the next one.
class LeagueFixturesScreen : public UIScreen {
public:
    COMPONENT(LeagueFixturesScreen, UIScreen, competitionsData, fixtures, scroll, menuButton,
              viewLeagueButton)

    Required<UICompetitionsData> competitionsData;
    Required<UIFixtureList> fixtures;
    Required<ScrollView> scroll;
    Ref<Button> menuButton, viewLeagueButton; // to the league's details, and to all leagues

    void OnStart() override;

    void OnEnter() override;
};
