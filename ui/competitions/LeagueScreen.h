#pragma once

#include "ui/framework/UIScreen.h"

class Button;
class ScrollView;
class UIFixtureList;
class UILeagueStandingsWIdget;

// The table of the user's league. After a match of the league it shows what the match has changed, and holds
// the player until it has.
class LeagueScreen : public UIScreen {
public:
    COMPONENT(LeagueScreen, UIScreen, settingUpLeagueContainer, toggles, leagueStandingsWidget, nextFixtures,
              nextFixturesContainer, scroll, menuButton)
    Ref<Object> settingUpLeagueContainer; // until there is a league
    std::vector<Ref<Object>> toggles;     // the ways to other screens, not after a match
    Required<UILeagueStandingsWIdget> leagueStandingsWidget;
    Ref<UIFixtureList> nextFixtures;
    std::vector<Ref<Object>> nextFixturesContainer; // shown until the season's last match
    Required<ScrollView> scroll;
    Ref<Button> menuButton; // to all leagues

    void OnStart() override;
    void OnEnter() override;

private:
    void ShowTable();
};
