#pragma once
// The settings' last panels: help, other games, and which version this is.

#include "ui/shell/options/OptionsPanelWidget.h"

class Button;
class Label;

class UIProblemsPanelWidget : public OptionsPanelWidget {
public:
    COMPONENT(UIProblemsPanelWidget, OptionsPanelWidget, problemsButton, feedbackButton, helpCenterButton)
    Required<Button> problemsButton, feedbackButton;
    Required<Button> helpCenterButton; // hidden in languages that the help centre doesn't support

    void Setup() override;
    static void OnFeedbackButton();
};

class UIMiscPanelWidget : public OptionsPanelWidget {
public:
    COMPONENT(UIMiscPanelWidget, OptionsPanelWidget, moreGamesButton)
    Required<Button> moreGamesButton;

    void Setup() override;
    static void OnMoreGamesButton();
};

// A VIP pass that was bought in the phone's app store has to be cancelled there.
class UIVIPCancelPanelWidget : public OptionsPanelWidget {
public:
    COMPONENT(UIVIPCancelPanelWidget, OptionsPanelWidget, cancelButton)
    Required<Button> cancelButton;

protected:
    void Created() override;
};

class UIGameInfoPanelWidget : public OptionsPanelWidget {
public:
    COMPONENT(UIGameInfoPanelWidget, OptionsPanelWidget, clientVersionLabel)
    Required<Label> clientVersionLabel;

    void Setup() override;
};
