#include "ui/dialogs/UIBackupSaveDialog.h"

#include "app/App.h"
#include "app/Game.h"
#include "app/UISetters.h"
#include "backend/LeaderboardManager.h"
#include "data/FeatureToggleDesignData.h"
#include "data/Localisation.h"
#include "platform/device/Device.h"
#include "platform/kits/SocialSignIn.h"
#include "ui/club/CreateTeamScreen.h"
#include "ui/dialogs/UIConfirmDialogBox.h"
#include "ui/dialogs/UILoadingDialogBox.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UIManager.h"

COMPONENT_TYPE(UIBackupSaveDialog)

using GameUtility::SetActive;

namespace {

PlayfabAccountManager& GetAccount() { return *App::instance->playfabAccountManager; }

}

bool UIBackupSaveDialog::CanLink() { return SocialSignIn::Get().IsAvailable(); }

void UIBackupSaveDialog::Offer(Action inOnComplete) {
    auto* dialog =
        CanLink() ? UIManager::instance->dialogBoxManager->GetDialog<UIBackupSaveDialog>() : nullptr;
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
    using Switches = PlayFabInterfaces::FeatureToggleDesignData;
    const Switches& switches = Switches::Instance();
    bool hasGoogle = switches.IsFeatureActive(Switches::Features::EnableGoogleLogin);
    auto show = [](AccountType type, bool isOffered, const auto& button, const auto& mark) {
        bool isLinked = GetAccount().IsAccountTypeLinked(type);
        SetActive(button, isOffered && !isLinked);
        SetActive(mark, isLinked);
    };
    show(AccountType::Facebook, switches.IsFeatureActive(Switches::Features::EnableFacebookLogin),
         FacebookButton, FacebookLinked);
    show(AccountType::Apple, Device::GetPlatform() == Device::Platform::IPhone, AppleButton, AppleLinked);
    show(AccountType::Google, hasGoogle && Device::GetPlatform() == Device::Platform::Android, GoogleButton,
         GoogleLinked);
}

void UIBackupSaveDialog::AttemptLink(AccountType inType) {
    Hide();
    UILoadingDialogBox::ShowDialog();
    auto onError = [] { UILoadingDialogBox::HideDialog(); };
    GetAccount().AttemptLinkOrOfferLogin(inType,
                                         {.onLinkSuccess = &OnLinkSuccess,
                                          .onLoginAccepted = &PlayfabAccountManager::ReloadIntoAccount,
                                          .onLoginDenied = onError,
                                          .onLoginError = onError,
                                          .onCancel = onError});
}

void UIBackupSaveDialog::OnLinkSuccess() {
    if (Game::IsActive()) Game::instance->leaderboardManager->GetLeaderboardsAsync(nullptr); // his friends' too
    UIManager::instance->RefreshCurrentScreen(true);
    UILoadingDialogBox::HideDialog();
}

void UIBackupSaveDialog::OfferLogin(const Action& inOnConfirm, const Action& inOnCancel) {
    constexpr int32_t title = 10001306, question = 10001307;
    UILoadingDialogBox::HideDialog();
    auto waiting = [](const Action& action) {
        return [action] {
            UILoadingDialogBox::ShowDialog();
            action();
        };
    };
    auto* dialog = UIManager::instance->dialogBoxManager->GetDialog<UIConfirmDialogBox>();
    dialog->Setup(UIConfirmDialogBox::Icon::DeviceWarning, Localisation::Localise(title),
                  Localisation::Localise(question), waiting(inOnConfirm), waiting(inOnCancel),
                  {.showsSupport = true});
    dialog->Show();
}

void UIBackupSaveDialog::Hide() {
    UIDialogBox::Hide();
    if (Action action = std::exchange(onComplete, nullptr)) action();
    UIManager& screens = *UIManager::instance;
    if (screens.CurrentScreen() && screens.CurrentScreen() != screens.GetScreen<CreateTeamScreen>())
        screens.RefreshCurrentScreen(true);
}
