#pragma once

#include "ui/framework/UIScreen.h"

class UIFixtureList;
class UILeagueStandingsWIdget;

// What the club plays for: its league's table, its next matches, and the way to all of them.
class CompetitionScreen : public UIScreen {
public:
    COMPONENT(CompetitionScreen, UIScreen, leagueStandingsWidget, nextFixtures, nextFixturesContainer)

    Required<UILeagueStandingsWIdget> leagueStandingsWidget;
    Required<UIFixtureList> nextFixtures;
    Ref<Object> nextFixturesContainer; // shown until the season's last match

    void OnEnter() override;
};
