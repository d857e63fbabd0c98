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
    Required<Rectangle> draw;                   // holds the fixtures
    Required<UILeagueData> nextLeague;          // where the winner will play

    void OnEnter() override;
    UIManager::NavigationResult OnContinueButton() override;
};
