/*
 * Uses one dialog for a lost connection and for failed matches. The two message handlers choose
 * what to show, SetErrorText stores what closing has to do, and OnCloseButton carries it out. The
 * flag mIsNoConnection tells whether the connection error is the current one, so that a restored
 * connection doesn't hide a match error.
 */
#include "ui/dialogs/UINetworkErrorDialogBox.h"

#include "backend/Shown.h"
#include "career/App.h"
#include "platform/device/Device.h"
#include "ui/framework/Shown.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UINetworkErrorDialogBox)
COMPONENT_TYPE(UINoInternetDialogBox)
SHOWS(ConnectionState, inState) {
    auto* dialog = UIManager::instance->dialogBoxManager->GetDialog<UINetworkErrorDialogBox>();
    if (!inState.isLost)
        dialog->HideNoConnectionError();
    else if (!dialog->IsShown()) // an error that is already shown says more
        dialog->ShowNoConnectionError();
}
SHOWS(MatchError, inError) {
    auto* dialog = UIManager::instance->dialogBoxManager->GetDialog<UINetworkErrorDialogBox>();
    // With an action, closing runs it and doesn't reload the game. Without one, closing reloads.
    if (inError.onClosed)
        dialog->SetErrorText(inError.text, inError.onClosed);
    else
        dialog->SetErrorText(inError.text, true, false);
    dialog->Show();
}

using GameUtility::SetActive;

namespace {

constexpr int32_t noConnectionText = 10001364;

}

void UINetworkErrorDialogBox::OnStart() {
    UIDialogBox::OnStart();
    GameUtility::AddOnClickListener(problemsButton, &UIManager::OpenGetInTouch);
    GameUtility::AddOnClickListener(helpCenterButton, &UIManager::OpenHelpCenter);
}

void UINetworkErrorDialogBox::SetErrorText(const std::string& inText, bool forceReloadOnClose,
                                           bool useNoInternetIcon) {
    // Resets everything that the previous error has left, so that its action can't run for this
    // one.
    mCloseAction = nullptr;
    mForceReload = forceReloadOnClose;
    mIsNoConnection = false;
    errorDescriptionLabel->SetText(inText);
    SetActive(noInternetIcon, useNoInternetIcon);
    SetActive(genericIcon, !useNoInternetIcon);
}

void UINetworkErrorDialogBox::SetErrorText(const std::string& inText, std::function<void()> inCloseAction) {
    // This call clears mCloseAction, so the new action has to be stored after it.
    SetErrorText(inText, false, false);
    mCloseAction = std::move(inCloseAction);
}

void UINetworkErrorDialogBox::Show() {
    UIDialogBox::Show();
    // Not on a mobile connection, where opening web pages may cost the user money.
    SetActive(problemsPanelContainer, Device::GetConnection() == Device::Connection::LocalNetwork);
}

void UINetworkErrorDialogBox::ShowNoConnectionError() {
    SetErrorText(Localisation::Localise(noConnectionText), true, true);
    // Set after SetErrorText, which resets it.
    mIsNoConnection = true;
    Show();
    // Show may just have switched the panel on, but its web pages are of no use without a
    // connection.
    SetActive(problemsPanelContainer, false);
}

void UINetworkErrorDialogBox::HideNoConnectionError() {
    if (std::exchange(mIsNoConnection, false)) Hide();
}

void UINetworkErrorDialogBox::OnCloseButton() {
    // If the reload is refused, the dialog stays open and the user can try again.
    if (mForceReload && !App::instance->TryReloadGame()) return;
    // The action leaves the member before it runs, so closing again can't repeat it.
    if (auto action = std::exchange(mCloseAction, nullptr)) action();
    Hide();
}

void UINoInternetDialogBox::OnCloseButton() {
    // Stays open until a reload is accepted.
    if (App::instance->TryReloadGame()) Hide();
}
