/*
 * Runs the settings screen: it refreshes all panels on entering and on a change of language, and
 * delays leaving while a new graphics quality is applied. The continue button first asks the
 * graphics panel to apply its choice. If there is something to apply, the screen stays, and the
 * quality manager's finished event later continues in the user's place. Starting a new game goes
 * through a confirmation dialog before anything is changed.
 */
#include "ui/shell/options/OptionsScreen.h"

#include "career/App.h"
#include "career/Game.h"
#include "career/GameStateManager.h"
#include "net/online/NetworkManager.h"
#include "ui/framework/Screens.h"
#include "ui/framework/UIBottomBar.h"
#include "ui/framework/UIConfirmDialogBox.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UINavigation.h"
#include "ui/framework/UISetters.h"
#include "ui/shell/options/SettingsPanelWidgets.h"

COMPONENT_TYPE(OptionsScreen)

void OptionsScreen::OnStart() {
    UIScreen::OnStart();
    GameUtility::AddOnClickListener(startNewGame, &OnStartNewGameButton);
    // Panels write localised texts in Setup, so they have to be set up again in the new language.
    mOnLanguageChange = Localisation::OnLanguageChange.Listen([this] { SetupPanels(); });
    // Second half of OnContinueButton: the press that started the change was held back, so the
    // continue is repeated here. ApplyIfChanged has already cleared the choice by then and won't
    // start the change again.
    mOnGraphicsSettingsUpdated = App::instance->qualityManager->OnUserQualityChangeFinished.Listen([this] {
        // The user may have left the screen with the phone's back key.
        if (Game::IsActive() && UIManager::instance->CurrentScreen() == this)
            Game::instance->gameStateManager->OnContinueButton();
    });
}

void OptionsScreen::OnEnter() {
    constexpr int32_t doneText = 10027700;
    UIScreen::OnEnter();
    SetupPanels();
    UIBottomBar& bar = *UIManager::instance->navigation->bottomBar;
    bar.SetContinueButtonLabel(Localisation::Localise(doneText), false);
    bar.SetContinueButtonInteractable(true);
}

UIManager::NavigationResult OptionsScreen::OnContinueButton() {
    // HandledByScreen keeps the user here until the quality is applied. With no change pending,
    // every panel is passed over and the base class decides.
    for (auto& panel : panelWidgets)
        if (auto* graphics = dynamic_cast<UIGraphicsPanelWidget*>(panel.Find());
            graphics && graphics->ApplyIfChanged())
            return UIManager::NavigationResult::HandledByScreen;
    return UIScreen::OnContinueButton();
}

void OptionsScreen::SetupPanels() {
    for (auto& panel : panelWidgets)
        panel->Setup();
}

// Only prepares the question; OnConfirm runs if the user agrees.
void OptionsScreen::OnStartNewGameButton() {
    constexpr int32_t titleText = 10001533, whatGoesText = 10039004, startAgainText = 10039003;
    auto* dialog = UIManager::instance->dialogBoxManager->GetDialog<UIConfirmDialogBox>();
    dialog->Setup(UIConfirmDialogBox::Icon::DeleteAccount, Localisation::Localise(titleText),
                  Localisation::Localise(whatGoesText), &OnConfirm, nullptr);
    dialog->NameDeed(startAgainText);
    dialog->Show();
}

void OptionsScreen::OnConfirm() {
    App::instance->networkManager->SetMatchType(MatchType::TutorialMatch);
    // The false keeps the loading screen out of the back stack.
    UIManager::instance->ChangeScreen(UIManager::Screen::LoadingScreen, false);
    App::instance->StartFreshGame();
}
