/*
 * Decides what follows the boot. OnEnter sends a logged-out user to the title screen, or else
 * shows at most one dialog; OnUpdate then polls until the questions are settled and starts the
 * career, new or saved.
 */
#include "app/AppReadyState.h"

#include "analytics/PreemptANRs.h"
#include "backend/ClientVersionManager.h"
#include "backend/PlayfabAccountManager.h"
#include "backend/UserDataManager.h"
#include "career/App.h"
#include "economy/AdvertisementManager.h"
#include "platform/base/Preferences.h"
#include "platform/scene/Object.h"
#include "ui/dialogs/PersonalDataRequestDialogBox.h"
#include "ui/dialogs/UIPrivacyPolicyDialogBox.h"
#include "ui/framework/Screens.h"
#include "ui/framework/UIManager.h"
#include "ui/shell/screens/LegalScreen.h"

void AppReadyState::OnEnter() {
    AppState::OnEnter();
    App& app = *App::instance;
    app.anrSupervisor->OnStart();
    app.advertisementManager->SetupTask();
    // This path returns before mIsAsking is set, so OnUpdate starts no career behind the title
    // screen.
    if (Preferences::Exists("LoggedOut")) {
        UIManager::instance->ChangeScreen(UIManager::Screen::TitleScreen, true);
        Preferences::SetInt("FirstLogin", 1);
        return;
    }
    mIsAsking = true;
    if (UIPrivacyPolicyDialogBox::ShouldShowPrivacyNotice())
        UIPrivacyPolicyDialogBox::ShowDialog();
    else if (PersonalDataRequestDialogBox::IsDeletionUnconfirmed())
        PersonalDataRequestDialogBox::ShowDeletionBlocker();
    // With nothing to ask, the career can begin right away instead of an update later.
    OnUpdate();
}

void AppReadyState::OnUpdate() {
    if (!mIsAsking || !UIPrivacyPolicyDialogBox::IsReady() ||
        PersonalDataRequestDialogBox::IsDeletionUnconfirmed())
        return;
    // A new user may have a club elsewhere that can be moved here.
    PlayfabAccountManager& account = *App::instance->playfabAccountManager;
    // Repeated on each update until the check is complete; a user with a usable save skips it.
    if (IsFirstCareer() && !account.IsMigrationCheckComplete()) return account.CheckMigrationStatus();
    // Cleared first, so that later updates don't begin the career again.
    mIsAsking = false;
    BeginCareer();
}

bool AppReadyState::IsFirstCareer() {
    // A save alone isn't enough: if the client version requires a new game, this counts as a first
    // career too.
    return !App::instance->userDataManager->GetSaveData() ||
           App::instance->clientVersionManager->RequiresNewGame();
}

void AppReadyState::BeginCareer() {
    App& app = *App::instance;
    if (auto* screen = UIManager::instance->GetScreen<LegalScreen>())
        screen->loadingGameContainer->SetActive(true);
    if (IsFirstCareer())
        app.StartFreshGame();
    else
        app.ContinueGame();
}
