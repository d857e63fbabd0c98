#pragma once

#include "ui/framework/UIManager.h"

// On a button: it leads to a screen, and back leads here again.
class UIChangeScreenButton : public Component {
public:
    COMPONENT(UIChangeScreenButton, Component, screen)
    UIManager::Screen screen = UIManager::noScreen;

    void OnButtonClick();

protected:
    void Created() override;
};
