/*
 * Offers to link the career to Facebook, Apple or Google. Offer runs the caller's action at once
 * if nothing can be linked; otherwise Setup decides for each service between a button, a mark for
 * a linked account, and neither. A button leads to AttemptLink, which closes the dialog and gives
 * PlayfabAccountManager a callback for each outcome. The caller's action belongs to Hide, so it
 * runs however the dialog is closed, and before linking begins.
 */
#include "ui/dialogs/UIBackupSaveDialog.h"

#include "backend/LeaderboardManager.h"
#include "career/App.h"
#include "career/Game.h"
#include "data/FeatureToggleDesignData.h"
#include "data/Localisation.h"
#include "platform/device/Device.h"
#include "platform/kits/SocialSignIn.h"
#include "ui/club/CreateTeamScreen.h"
#include "ui/framework/UIConfirmDialogBox.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UILoadingDialogBox.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UIBackupSaveDialog)

using GameUtility::SetActive;

namespace {

using AccountType = PlayfabAccountManager::AccountType;

PlayfabAccountManager& GetAccount() { return *App::instance->playfabAccountManager; }

// Whether this device supports it and it isn't linked yet
bool IsOffered(AccountType inType) {
    using Switches = PlayFabInterfaces::FeatureToggleDesignData;
    // Comes first, so that a linked service gets its mark in Setup and no button.
    if (GetAccount().IsAccountTypeLinked(inType)) return false;
    switch (inType) {
    case AccountType::Facebook:
        return Switches::Instance().IsFeatureActive(Switches::Features::EnableFacebookLogin);
    case AccountType::Apple:
        return Device::GetPlatform() == Device::Platform::IPhone;
    case AccountType::Google:
        return UIBackupSaveDialog::HasGoogle();
    default:
        return false;
    }
}

}

bool UIBackupSaveDialog::HasGoogle() {
    using Switches = PlayFabInterfaces::FeatureToggleDesignData;
    return Device::GetPlatform() == Device::Platform::Android &&
           Switches::Instance().IsFeatureActive(Switches::Features::EnableGoogleLogin);
}

bool UIBackupSaveDialog::CanLink() {
    // Whether signing in is possible at all is checked only here, not in IsOffered, so Setup
    // relies on Offer having asked.
    return SocialSignIn::Get().IsAvailable() &&
           std::ranges::any_of(
               std::initializer_list{AccountType::Facebook, AccountType::Apple, AccountType::Google},
               IsOffered);
}

void UIBackupSaveDialog::Offer(Action inOnComplete) {
    auto* dialog =
        CanLink() ? UIManager::instance->dialogBoxManager->GetDialog<UIBackupSaveDialog>() : nullptr;
    // The action may be empty, and calling an empty std::function would throw.
    if (!dialog) return inOnComplete ? inOnComplete() : void();
    dialog->Setup(std::move(inOnComplete));
    dialog->Show();
}

void UIBackupSaveDialog::OnStart() {
    UIDialogBox::OnStart();
    GameUtility::AddOnClickListener(FacebookButton, [this] { AttemptLink(AccountType::Facebook); });
    GameUtility::AddOnClickListener(AppleButton, [this] { AttemptLink(AccountType::Apple); });
    GameUtility::AddOnClickListener(GoogleButton, [this] { AttemptLink(AccountType::Google); });
}

void UIBackupSaveDialog::Setup(Action inOnComplete) {
    onComplete = std::move(inOnComplete);
    // For example, on an iPhone with only Facebook linked, Facebook has its mark, Apple its button
    // and Google neither.
    auto show = [](AccountType type, const auto& button, const auto& mark) {
        SetActive(button, IsOffered(type));
        SetActive(mark, GetAccount().IsAccountTypeLinked(type));
    };
    show(AccountType::Facebook, FacebookButton, FacebookLinked);
    show(AccountType::Apple, AppleButton, AppleLinked);
    show(AccountType::Google, GoogleButton, GoogleLinked);
}

void UIBackupSaveDialog::AttemptLink(AccountType inType) {
    // Runs the caller's action and refreshes the screen before the loading dialog appears for the
    // linking.
    Hide();
    UILoadingDialogBox::ShowDialog();
    auto onError = [] { UILoadingDialogBox::HideDialog(); };
    // The loading dialog is up by now, so each outcome that stays in this career has to take it
    // down.
    GetAccount().AttemptLinkOrOfferLogin(inType,
                                         {.onLinkSuccess = &OnLinkSuccess,
                                          .onLoginAccepted = &PlayfabAccountManager::ReloadIntoAccount,
                                          .onLoginDenied = onError,
                                          .onLoginError = onError,
                                          .onCancel = onError});
}

void UIBackupSaveDialog::OnLinkSuccess() {
    if (Game::IsActive())
        Game::instance->leaderboardManager->GetLeaderboardsAsync(nullptr); // now also of the user's friends
    UIManager::instance->RefreshCurrentScreen(true);
    UILoadingDialogBox::HideDialog();
}

void UIBackupSaveDialog::OfferLogin(const Action& inOnConfirm, const Action& inOnCancel) {
    constexpr int32_t title = 10001306, question = 10001307, useThatText = 10039002;
    // Makes room for the question. Either answer brings the loading dialog back before its action
    // runs, so that action has to see to its removal.
    UILoadingDialogBox::HideDialog();
    auto waiting = [](const Action& action) {
        // Captured by copy, because the references given to OfferLogin may be gone when the user
        // answers.
        return [action] {
            UILoadingDialogBox::ShowDialog();
            action();
        };
    };
    auto* dialog = UIManager::instance->dialogBoxManager->GetDialog<UIConfirmDialogBox>();
    dialog->Setup(UIConfirmDialogBox::Icon::DeviceWarning, Localisation::Localise(title),
                  Localisation::Localise(question), waiting(inOnConfirm), waiting(inOnCancel), true, true);
    dialog->NameDeed(useThatText);
    dialog->Show();
}

void UIBackupSaveDialog::Hide() {
    UIDialogBox::Hide();
    // Emptied before the call, so that another Hide, even from inside the action, doesn't run it
    // twice.
    if (Action action = std::exchange(onComplete, nullptr)) action();
    UIManager& screens = *UIManager::instance;
    // Looked up after the action, which may have changed the screen. CreateTeamScreen is left as
    // it is.
    if (screens.CurrentScreen() && screens.CurrentScreen() != screens.GetScreen<CreateTeamScreen>())
        screens.RefreshCurrentScreen(true);
}
