#include "ui/shell/options/OptionsScreen.h"

#include "app/App.h"
#include "app/UISetters.h"
#include "net/online/NetworkManager.h"
#include "ui/dialogs/UIConfirmDialogBox.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/shell/options/OptionsPanelWidget.h"

COMPONENT_TYPE(OptionsScreen)

void OptionsScreen::OnStart() {
    UIScreen::OnStart();
    GameUtility::AddOnClickListener(startNewGame, &OnStartNewGameButton);
    mOnLanguageChange = Localisation::OnLanguageChange.Listen([this] { SetupPanels(); });
}

void OptionsScreen::OnEnter() {
    UIScreen::OnEnter();
    SetupPanels();
}

void OptionsScreen::SetupPanels() {
    for (auto& panel : panelWidgets)
        panel->Setup();
}

void OptionsScreen::OnStartNewGameButton() {
    constexpr int32_t titleText = 10001533, cannotBeUndoneText = 10001662;
    auto* dialog = UIManager::instance->dialogBoxManager->GetDialog<UIConfirmDialogBox>();
    dialog->Setup(UIConfirmDialogBox::Icon::DeleteAccount, Localisation::Localise(titleText),
                  Localisation::Localise(cannotBeUndoneText), &OnConfirm, nullptr);
    dialog->Show();
}

void OptionsScreen::OnConfirm() {
    App::instance->networkManager->SetMatchType(MatchType::TutorialMatch);
    UIManager::instance->ChangeScreen(UIManager::Screen::LoadingScreen, false);
    App::instance->StartFreshGame();
}
