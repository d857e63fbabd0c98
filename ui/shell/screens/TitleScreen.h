#pragma once

#include "backend/PlayfabAccountManager.h"
#include "ui/framework/UIScreen.h"

class Button;
class Toggle;

// For users without a career, and for those who have logged out: a new game, or back to the saved one.
class TitleScreen : public UIScreen {
public:
    CLASS_ENUM(Mode, None = -1, StartGame = 0, LoggedOut = 1)

    COMPONENT(TitleScreen, UIScreen, startGame, continueGame, linkAccountFacebookButton,
              linkAccountGoogleButton, recoverAccountFacebookButton, recoverAccountGoogleButton,
              signInContainers, clubIsWaiting, newGameChallenge, loadingContainer, modeContainers,
              tutorialContainer, tutorialToggle)

    Required<Button> startGame, continueGame;
    Required<Button> linkAccountFacebookButton, linkAccountGoogleButton;       // for who has no career here
    Required<Button> recoverAccountFacebookButton, recoverAccountGoogleButton; // for who has logged out
    std::vector<Ref<Object>> signInContainers; // hold them, where this device can sign in
    Ref<Object> clubIsWaiting;                 // says so
    Ref<Object> newGameChallenge;              // while a new game is being set up
    Required<Object> loadingContainer;         // while anything is under way
    std::vector<Ref<Object>> modeContainers;   // by Mode
    Ref<Object> tutorialContainer;             // developers may do without the tutorial
    Ref<Toggle> tutorialToggle;

    void OnStart() override;
    void OnEnter() override;
    // When it is entered next it offers a new game, whatever is stored.
    static void ForceStartGame() { mForceStartGame = true; }

private:
    void SetMode(Mode inMode);
    void OnStartGame();
    void OnLink(PlayfabAccountManager::AccountType inType);
    void OnRecover(PlayfabAccountManager::AccountType inType);
    // Back to the buttons of the mode, if the sign-in fails.
    PlayfabAccountManager::SignIn MakeSignIn(Mode inMode, PlayfabAccountManager::Action inOnLink);

    static inline bool mForceStartGame = false;
};
