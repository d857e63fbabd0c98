/*
 * Asks for confirmation and then restarts the tutorial within the running career. The button's
 * listener is replaced in Setup, and the work is done in the dialog's confirm callback, so
 * cancelling changes nothing.
 */
#include "ui/shell/options/UITutorialPanelWidget.h"

#include "career/Game.h"
#include "career/TutorialManager.h"
#include "data/Localisation.h"
#include "platform/ui/Button.h"
#include "ui/framework/Screens.h"
#include "ui/framework/UIConfirmDialogBox.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UIManager.h"

COMPONENT_TYPE(UITutorialPanelWidget)

void UITutorialPanelWidget::Setup() {
    OptionsPanelWidget::Setup();
    resetButton->onClick.Clear();
    resetButton->onClick.ListenAlways([] { OnResetTutorialButton(); });
}

// The career continues, so repeating the tutorial costs matches and money.
void UITutorialPanelWidget::OnResetTutorialButton() {
    constexpr int32_t questionText = 10032804, startText = 10023636;
    auto* dialog = UIManager::instance->dialogBoxManager->GetDialog<UIConfirmDialogBox>();
    dialog->Setup(
        UIConfirmDialogBox::Icon::None, Localisation::Localise("VAV_F_Tutorial_10000143"),
        Localisation::Localise(questionText),
        [] {
            TutorialManager& tutorial = *Game::instance->tutorialManager;
            // The reset has to come first, because TryResumeTutorial then looks for a place to
            // start in the fresh state. If it finds none, the user is taken to the home screen and
            // not left in the settings.
            tutorial.ResetTutorial();
            if (!tutorial.TryResumeTutorial())
                UIManager::instance->ChangeScreen(UIManager::Screen::HomeScreen, true);
        },
        nullptr);
    dialog->NameDeed(startText);
    dialog->Show();
}
