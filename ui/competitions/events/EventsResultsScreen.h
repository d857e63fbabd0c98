#pragma once

#include "ui/framework/UIScreen.h"

class Button;
class GridList;
class Label;
class TrophyController;

// The last match of an event is won: the final prize, and what the match has brought besides.
class EventsResultsScreen : public UIScreen {
public:
    COMPONENT(EventsResultsScreen, UIScreen, eventNames, rewardsGrid, trophyController)
    std::vector<Ref<Label>> eventNames;
    Required<GridList> rewardsGrid;

    Ref<TrophyController> trophyController;

    void OnEnter() override;
    void OnExit() override;
    UIManager::NavigationResult OnBackButton() override;
    UIManager::NavigationResult OnContinueButton() override { return OnBackButton(); }
};
