#pragma once

#include "ui/framework/UIScreen.h"

class Button;
class OptionsPanelWidget;

// The settings, one panel below the other.
class OptionsScreen : public UIScreen {
public:
    COMPONENT(OptionsScreen, UIScreen, panelWidgets, startNewGame)
    std::vector<Ref<OptionsPanelWidget>> panelWidgets;
    Required<Button> startNewGame;

    void OnStart() override;
    void OnEnter() override;
    UIManager::NavigationResult OnContinueButton() override; // applies changed graphics settings first

private:
    void SetupPanels();
    static void OnStartNewGameButton();
    static void OnConfirm();

    Subscription mOnLanguageChange, mOnGraphicsSettingsUpdated;
};
