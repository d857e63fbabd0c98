#pragma once

#include "ui/framework/UIManager.h"

class Button;

// The chips on top of the screens of the competitions tab: each leads to another one. A screen that doesn't
// exist has none.
class UICompetitionTabs : public Component {
public:
    struct Tab {
        UIManager::Screen screen = UIManager::noScreen;
        Ref<Button> button;
        RECORD(Tab, screen, button)
    };

    COMPONENT(UICompetitionTabs, Component, tabs, current)
    std::vector<Tab> tabs;
    UIManager::Screen current = UIManager::noScreen; // the screen that they are on

protected:
    void Created() override;
};
