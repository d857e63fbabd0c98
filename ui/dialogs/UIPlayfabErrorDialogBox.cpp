/*
 * Gathers errors in one dialog, and closing it reloads the game. The static Show loads the dialog
 * and passes the texts on to Setup, which starts a new list if the dialog is hidden and extends
 * the list otherwise. The first error of a list is also sent to the analytics, with the state and
 * the screen that the app was in.
 */
#include "ui/dialogs/UIPlayfabErrorDialogBox.h"

#include "app/AppStateManager.h"
#include "career/App.h"
#include "career/Game.h"
#include "career/GameStateManager.h"
#include "platform/base/ClassName.h"
#include "platform/base/Log.h"
#include "platform/base/Text.h"
#include "platform/kits/backend/BackendError.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UIScreen.h"
#include "ui/framework/UIServices.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UIPlayfabErrorDialogBox)

namespace {

constexpr int32_t headerText = 10001368;
constexpr int mostErrors = 20;        // an error that occurs in each frame would fill the memory
constexpr size_t longestReport = 249; // the limit of the analytics

// Reports where the error happened. The stack trace isn't sent.
void Report(const std::string& inErrorHeader) {
    UIServices::Data data;
    // A header of 249 characters is sent, one of 250 is left out as a whole. The event is sent in
    // both cases.
    if (Text::Length(inErrorHeader) <= longestReport) data["Log"] = inErrorHeader;
    if (const AppState* state = App::instance->appStateManager->CurrentState())
        data["AppState"] = ClassNameOf(*state);
    // The instance is used only while a game is active. Otherwise the event has no GameState.
    const GameState* state = Game::IsActive() ? Game::instance->gameStateManager->CurrentState() : nullptr;
    if (state) data["GameState"] = ClassNameOf(*state);
    if (const UIScreen* screen = UIManager::instance->CurrentScreen())
        data["UISCreen"] = screen->DynamicType().name;
    uiServices.sendAnalyticsEvent("ClientError", data);
}

}

void UIPlayfabErrorDialogBox::Show(const std::string& inErrorHeader, const std::string& inError) {
    UIManager* ui = UIManager::instance.Find();
    // Without the UI the error is dropped, and it isn't reported either, since Setup does that.
    if (!ui || !ui->dialogBoxManager) return;
    // The lambda copies both texts, because it may run after this call has returned and the
    // caller's strings are gone.
    ui->dialogBoxManager->LoadDialogAsync<UIPlayfabErrorDialogBox>(
        [=](UIPlayfabErrorDialogBox* dialog) {
            if (dialog) dialog->Setup(inErrorHeader, inError);
        },
        false);
}

void UIPlayfabErrorDialogBox::Show(const PlayFabError& inError) {
    Show(NameOf(inError.code), inError.Report());
}

void UIPlayfabErrorDialogBox::HideDialog() {
    UIManager* ui = UIManager::instance.Find();
    if (ui && ui->dialogBoxManager) ui->dialogBoxManager->GetDialog<UIPlayfabErrorDialogBox>()->Hide();
}

void UIPlayfabErrorDialogBox::OnStart() {
    UIDialogBox::OnStart();
    GameUtility::AddOnClickListener(problemsButton, &UIManager::OpenGetInTouch);
    GameUtility::AddOnClickListener(helpCenterButton, &UIManager::OpenHelpCenter);
}

void UIPlayfabErrorDialogBox::Setup(const std::string& inErrorHeader, const std::string& inError) {
    // Has to be asked before Show is called below. Errors that arrive while the dialog is open
    // aren't reported.
    if (!IsShown()) {
        mShownErrors = 0;
        Report(inErrorHeader);
    }
    // The list is full after 20 errors. Further ones change neither the text nor the header.
    if (mShownErrors == mostErrors) return;
    errorHeaderText->SetText(Localisation::Localise(headerText) + inErrorHeader);
    // The first error replaces the text of the previous list, the second goes on a new line below
    // it. The header is that of the latest error.
    errorText->SetText(mShownErrors++ > 0 ? errorText->Text() + "\n" + inError : inError);
    GameUtility::SetActive(problemsPanelContainer, true);
    Show();
}

void UIPlayfabErrorDialogBox::OnCloseButton() {
    // If the reload is refused, the dialog and its list stay.
    if (!App::instance->TryReloadGame()) return;
    Log::Info("Error that triggered reload: " + errorText->Text());
    UIDialogBox::OnCloseButton();
}
