#pragma once

#include "ui/framework/UIScreen.h"

class Rectangle;
class UICompetitionsData;
class UIKnockoutEntry;
class UILeagueData;

// The matches after a season that decide who else goes up.
class PlayoffsScreen : public UIScreen {
public:
    COMPONENT(PlayoffsScreen, UIScreen, competitionsData, fixtures, draw, nextLeague)
    std::vector<Ref<UICompetitionsData>> competitionsData;
    std::vector<Ref<UIKnockoutEntry>> fixtures; // in their order, the final last
    Required<Rectangle> draw;                   // they lie in it
    Required<UILeagueData> nextLeague;          // of who wins them

    void OnEnter() override;
    UIManager::NavigationResult OnContinueButton() override;
};
