#pragma once

#include "ui/framework/UIScreen.h"

class Button;
class GridList;
class Label;

// The last match of an event is won: the final prize, and what the match has brought besides.
class EventsResultsScreen : public UIScreen {
public:
    COMPONENT(EventsResultsScreen, UIScreen, eventNames, rewardsGrid)
    std::vector<Ref<Label>> eventNames;
    Required<GridList> rewardsGrid;

    void OnEnter() override;
    UIManager::NavigationResult OnBackButton() override;
    UIManager::NavigationResult OnContinueButton() override { return OnBackButton(); }
};
