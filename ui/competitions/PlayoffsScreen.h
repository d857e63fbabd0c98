#pragma once

#include "ui/framework/UIScreen.h"

class UICompetitionsData;
class UIKnockoutEntry;

// The matches after a season that decide who else goes up.
class PlayoffsScreen : public UIScreen {
public:
    COMPONENT(PlayoffsScreen, UIScreen, competitionsData, fixtures)
    std::vector<Ref<UICompetitionsData>> competitionsData;
    std::vector<Ref<UIKnockoutEntry>> fixtures; // in their order, the final last

    void OnEnter() override;
    UIManager::NavigationResult OnContinueButton() override;
};
