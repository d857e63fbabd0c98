#include "ui/shell/options/UITutorialPanelWidget.h"

#include "app/Game.h"
#include "platform/ui/Button.h"
#include "ui/framework/UIManager.h"
#include "ui/shell/tutorial/TutorialManager.h"

COMPONENT_TYPE(UITutorialPanelWidget)

void UITutorialPanelWidget::Setup() {
    OptionsPanelWidget::Setup();
    resetButton->onClick.Clear();
    resetButton->onClick.ListenAlways([] { OnResetTutorialButton(); });
}

void UITutorialPanelWidget::OnResetTutorialButton() {
    Game::instance->tutorialManager->ResetTutorial();
    UIManager::instance->ChangeScreen(UIManager::Screen::HomeScreen, true);
}
