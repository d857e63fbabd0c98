/*
 * Declares an options panel with one button, whose handler is static and needs nothing from the
 * panel.
 */
#pragma once

#include "ui/shell/options/OptionsPanelWidget.h"

class Button;

// Lets the user repeat the tutorial.
class UITutorialPanelWidget : public OptionsPanelWidget {
public:
    COMPONENT(UITutorialPanelWidget, OptionsPanelWidget, resetButton)
    Required<Button> resetButton;

    void Setup() override;
    static void OnResetTutorialButton();
};
