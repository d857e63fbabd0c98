#pragma once

#include "ui/shell/options/OptionsPanelWidget.h"

class Button;

// Lets the player be led through the game once more.
class UITutorialPanelWidget : public OptionsPanelWidget {
public:
    COMPONENT(UITutorialPanelWidget, OptionsPanelWidget, resetButton)
    Required<Button> resetButton;

    void Setup() override;
    static void OnResetTutorialButton();
};
