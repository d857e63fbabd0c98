/*
 * Offers a new game or a way back to a saved one, with sign-in for either. OnEnter picks one of
 * two sets of buttons from the saved data, the logged-out mark in the preferences and a flag that
 * ForceStartGame sets. Every action that takes time switches to Mode::None, which shows the
 * loading container instead. Sign-ins report back through the callbacks from MakeSignIn, and an
 * error brings the buttons back.
 */
#include "ui/shell/screens/TitleScreen.h"

#include "app/NewGameState.h"
#include "backend/ClientVersionManager.h"
#include "backend/UserDataManager.h"
#include "career/App.h"
#include "platform/base/Preferences.h"
#include "platform/kits/SocialSignIn.h"
#include "ui/dialogs/UIBackupSaveDialog.h"
#include "ui/framework/UILoadingDialogBox.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(TitleScreen)

using AccountType = PlayfabAccountManager::AccountType;

namespace {

// While this preference exists, OnEnter offers the way back to the saved game. Its presence is
// what counts, not its value.
constexpr const char* loggedOut = "LoggedOut";

bool IsForDevelopers() {
    return ClientVersionManager::GetClientBranch() == ClientVersionManager::Branch::Development;
}

}

void TitleScreen::OnStart() {
    UIScreen::OnStart();
    GameUtility::SetActive(tutorialContainer, IsForDevelopers());
    GameUtility::AddOnClickListener(startGame, [this] { OnStartGame(); });
    GameUtility::AddOnClickListener(continueGame, [] {
        // Removed before the reload, or the user would still count as logged out afterwards.
        Preferences::Delete(loggedOut);
        App::instance->ReloadGame();
    });
    GameUtility::AddOnClickListener(linkAccountFacebookButton, [this] { OnLink(AccountType::Facebook); });
    GameUtility::AddOnClickListener(linkAccountGoogleButton, [this] { OnLink(AccountType::Google); });
    GameUtility::AddOnClickListener(recoverAccountFacebookButton,
                                    [this] { OnRecover(AccountType::Facebook); });
    GameUtility::AddOnClickListener(recoverAccountGoogleButton, [this] { OnRecover(AccountType::Google); });
}

void TitleScreen::OnEnter() {
    UIScreen::OnEnter();
    GameUtility::SetActive(newGameChallenge, false);
    bool hasGoogle = UIBackupSaveDialog::HasGoogle();
    GameUtility::SetActive(linkAccountGoogleButton, hasGoogle);
    GameUtility::SetActive(recoverAccountGoogleButton, hasGoogle);
    GameUtility::SetActive(signInContainers, SocialSignIn::Get().IsAvailable());
    // Saved data that this version can't continue, because it requires a new game, doesn't count
    // as a career.
    bool hasCareer = App::instance->userDataManager->GetSaveData() &&
                     !App::instance->clientVersionManager->RequiresNewGame();
    // A user who isn't logged in may have a career that this phone has never loaded.
    GameUtility::SetActive(clubIsWaiting, hasCareer || !App::instance->playfabAccountManager->IsLoggedIn());
    // Reading the flag also clears it, so it holds for one entry only.
    bool isForced = std::exchange(mForceStartGame, false);
    // A forced start wins over everything else. Otherwise either the logged-out mark or a career
    // is enough for Mode::LoggedOut, so a user with the mark but no career on this phone can still
    // recover one.
    SetMode(!isForced && (Preferences::Exists(loggedOut) || hasCareer) ? Mode::LoggedOut : Mode::StartGame);
}

void TitleScreen::SetMode(Mode inMode) {
    // The mode's number is the index of its container. None is -1, which no container has.
    GameUtility::SetActive(modeContainers, true, Number(inMode));
    loadingContainer->SetActive(inMode == Mode::None);
}

void TitleScreen::OnStartGame() {
    // Has to be set before StartFreshGame, so that the new game finds the developer's choice.
    if (IsForDevelopers() && tutorialToggle) NewGameState::tutorialOn = tutorialToggle->Value();
    App::instance->StartFreshGame();
    GameUtility::SetActive(newGameChallenge, true);
    SetMode(Mode::None);
}

// Linking goes on to a new game. If the account turns out to have a login already, MakeSignIn's
// onLogin loads that one instead.
void TitleScreen::OnLink(AccountType inType) {
    SetMode(Mode::None);
    App::instance->playfabAccountManager->RecoverOrLinkAccount(
        inType, MakeSignIn(Mode::StartGame, [this] { OnStartGame(); }));
}

void TitleScreen::OnRecover(AccountType inType) {
    SetMode(Mode::None);
    // A new login brings the balances and whatever else has changed since the last one.
    auto goOn = [] {
        Preferences::Delete(loggedOut);
        PlayfabAccountManager::ReloadIntoAccount();
    };
    App::instance->playfabAccountManager->LinkOrRecoverAccount(inType, MakeSignIn(Mode::LoggedOut, goOn));
}

// inMode is the set of buttons to return to after an error, and inOnLink is what follows a link. A
// login reloads into the account in both cases.
PlayfabAccountManager::SignIn TitleScreen::MakeSignIn(Mode inMode, PlayfabAccountManager::Action inOnLink) {
    return {.onLink = std::move(inOnLink),
            .onLogin = &PlayfabAccountManager::ReloadIntoAccount,
            .onError = [self = Ref(*this), inMode] {
                // The sign-in can fail after the screen is gone, and then there are no buttons to
                // bring back.
                if (!self) return;
                UILoadingDialogBox::HideDialog();
                self->SetMode(inMode);
            }};
}
