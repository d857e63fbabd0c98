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
    Required<Button> linkAccountFacebookButton, linkAccountGoogleButton; // for users without a career here
    Required<Button> recoverAccountFacebookButton, recoverAccountGoogleButton; // after a logout
    std::vector<Ref<Object>> signInContainers; // contain these, if sign-in is supported
    Ref<Object> clubIsWaiting;                 // says that a saved club exists
    Ref<Object> newGameChallenge;              // while a new game is being set up
    Required<Object> loadingContainer;         // while anything is under way
    std::vector<Ref<Object>> modeContainers;   // by Mode
    Ref<Object> tutorialContainer;             // lets developers switch off the tutorial
    Ref<Toggle> tutorialToggle;

    void OnStart() override;
    void OnEnter() override;
    // The next time it is entered, it offers a new game even if there is a saved one.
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
