#pragma once

#include "ui/framework/UIManager.h"

// On a button: opens a screen, from which the back button returns here.
class UIChangeScreenButton : public Component {
public:
    COMPONENT(UIChangeScreenButton, Component, screen)
    UIManager::Screen screen = UIManager::noScreen;

    void OnButtonClick();

protected:
    void Created() override;
};
