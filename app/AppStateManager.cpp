#include "app/AppStateManager.h"

#include "app/AppBootState.h"
#include "app/AppReadyState.h"
#include "app/MatchSimulationState.h"
#include "career/App.h"
#include "career/Game.h"
#include "career/GameStateManager.h"
#include "career/TutorialManager.h"
#include "data/Localisation.h"
#include "platform/ui/Button.h"
#include "platform/ui/Dropdown.h"
#include "platform/ui/Label.h"
#include "ui/framework/Screens.h"
#include "ui/framework/UIBottomBar.h"
#include "ui/framework/UIConfirmDialogBox.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UILoadingDialogBox.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/UINavigation.h"
#include "ui/framework/UIScreen.h"
#include "ui/framework/UISmallInfoDialogBox.h"

#include <utility>

namespace {

constexpr int32_t quitTitleText = 10001851;
constexpr int32_t leaveText = 10023645;
constexpr int32_t quitQuestionText = 10001852;
constexpr int32_t quitFoundingText = 10015500;
constexpr int32_t noQuittingDuringMatchText = 10001853;

// Closes the topmost dialog through its close button, so that the code that opened it learns of the
// cancellation. Dialogs that can't be closed stay open.
bool CloseDialog() {
    UIManager* ui = UIManager::instance.Find();
    if (!ui || !ui->dialogBoxManager) return false;
    bool isAnyShown = false;
    UIDialogBox* top = nullptr;
    for (auto& dialog : ui->dialogBoxManager->Dialogs()) // in the order in which they are drawn
        if (dialog && dialog->IsShown() && !dynamic_cast<UILoadingDialogBox*>(dialog.Find())) {
            isAnyShown = true;
            // A short message that closes by itself isn't closed in place of a dialog below it.
            bool isWord = dynamic_cast<UISmallInfoDialogBox*>(dialog.Find()) != nullptr;
            if (dialog->CanBeClosed() && !(top && isWord)) top = dialog.Find();
        }
    if (top) top->OnCloseButton();
    return isAnyShown;
}

// Handles the back key on screens where it doesn't quit the game.
bool LeaveCurrentPlace() {
    UIManager* ui = UIManager::instance.Find();
    if (!Game::IsActive() || !ui) return false;
    // Another screen is being opened, and a second press is meant for that one.
    if (!ui->IsIdle())
        return ui->CurrentScreen() && ui->CurrentScreen() != ui->GetScreen(UIManager::Screen::HomeScreen);
    GameState* state = Game::instance->gameStateManager->CurrentState();
    if (auto* match = dynamic_cast<MatchSimulationState*>(state)) {
        UIScreen* screen = ui->CurrentScreen();
        if (screen && screen->OnBackButton() == UIManager::NavigationResult::HandledByScreen) return true;
        if (match->GetInternalState() > MatchSimulationState::InternalState::MatchInProgress) return false;
        UISmallInfoDialogBox::Show(Localisation::Localise(noQuittingDuringMatchText));
        return true;
    }
    UIScreen* screen = ui->CurrentScreen();
    for (auto& help : screen ? std::vector(screen->textHelpInfos) : std::vector<Ref<HelpEntry>>())
        if (help && help->Close()) return true;
    // A screen that hides the bottom bar, or sells something in it, has its own way back.
    bool isInClub = state && (state->GetState() == GameState::State::FrontendState ||
                              state->GetState() == GameState::State::NewGameState);
    const UIBottomBar* bar = ui->navigation ? ui->navigation->bottomBar.Find() : nullptr;
    if (isInClub && bar && (!bar->GetObject().IsActiveWithParents() || bar->IsSelling()) &&
        ui->OnBackButton() != UIManager::NavigationResult::LetGameStateHandle)
        return true;
    if (!state || state->GetState() != GameState::State::FrontendState || !screen ||
        screen == ui->GetScreen(UIManager::Screen::HomeScreen))
        return false;
    // The screen may have something open that closes first.
    if (screen->OnBackButton() == UIManager::NavigationResult::HandledByScreen) return true;
    ui->ChangeScreen(UIManager::Screen::HomeScreen, true);
    return true;
}

void AskWhetherToQuit() {
    UIManager* ui = UIManager::instance.Find();
    if (!ui || !ui->dialogBoxManager) return;
    auto* dialog = ui->dialogBoxManager->GetDialog<UIConfirmDialogBox>();
    if (!dialog) return;
    // There is no club yet that could be saved.
    bool isFounding =
        ui->CurrentScreen() && ui->CurrentScreen() == ui->GetScreen(UIManager::Screen::CreateTeamScreen);
    int32_t question = isFounding ? quitFoundingText : quitQuestionText;
    dialog->Setup(UIConfirmDialogBox::Icon::DeviceWarning, Localisation::Localise(quitTitleText),
                  Localisation::Localise(question), &App::QuitApplication, nullptr, true, false, true);
    dialog->NameDeed(leaveText);
    dialog->Show();
    dialog->GetObject().SetSiblingIndex(SIZE_MAX); // above the loading dialog, so that it can be answered
}

}

AppStateManager::AppStateManager() {
    mStates.push_back(std::make_unique<AppBootState>());
    mStates.push_back(std::make_unique<AppReadyState>());
}

AppStateManager::~AppStateManager() = default;

void AppStateManager::OnStart() { ChangeState<AppBootState>(); }

void AppStateManager::OnReload() { mCurrentState = nullptr; }

void AppStateManager::ChangeState(AppState& inState) {
    if (mCurrentState) mCurrentState->OnExit();
    mCurrentState = &inState;
    inState.OnEnter();
}

void AppStateManager::OnUpdate() {
    if (mCurrentState) mCurrentState->OnUpdate();
    if (std::exchange(mIsBackKeyReleased, false)) HandleBackKey();
}

void AppStateManager::HandleBackKey() {
    if (Game::IsActive() && (Game::instance->tutorialManager->IsAnyTutorialShowing() ||
                             Game::instance->tutorialManager->CloseExplanation()))
        return;
    if (DropdownList::CloseOpen() || CloseDialog()) return;
    UIManager* ui = UIManager::instance.Find();
    if (ui && ui->IsIdle() && ui->navigation) {
        Button& back = *ui->navigation->bottomBar->backButton;
        if (back.IsInteractable() && back.GetObject().IsActiveWithParents()) return OnBackButton();
    }
    if (!LeaveCurrentPlace()) AskWhetherToQuit();
}

void AppStateManager::OnBackButton() {
    auto answer = UIManager::instance->OnBackButton();
    if (!Game::instance) return;
    if (answer == UIManager::NavigationResult::HandledByNavigationStack)
        Game::instance->gameStateManager->OnBackNavigation();
    else if (answer == UIManager::NavigationResult::LetGameStateHandle)
        Game::instance->gameStateManager->OnBackButton();
}

void AppStateManager::OnContinueButton() {
    if (UIManager::instance->OnContinueButton() == UIManager::NavigationResult::LetGameStateHandle &&
        Game::instance)
        Game::instance->gameStateManager->OnContinueButton();
}

void AppStateManager::OnRefreshButton() {
    if (Game::IsActive()) Game::instance->gameStateManager->OnRefreshButton();
}
