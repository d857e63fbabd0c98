#pragma once

#include "ui/framework/UIScreen.h"

class Button;
class ScrollView;
class UIFixtureList;
class UILeagueStandingsWIdget;

// The table of the user's league. After a league match it animates what has changed, and the user can only
// continue once that is done.
class LeagueScreen : public UIScreen {
public:
    COMPONENT(LeagueScreen, UIScreen, settingUpLeagueContainer, toggles, leagueStandingsWidget, nextFixtures,
              nextFixturesContainer, scroll, menuButton)
    Ref<Object> settingUpLeagueContainer; // shown until there is a league
    std::vector<Ref<Object>> toggles;     // lead to other screens; hidden after a match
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
