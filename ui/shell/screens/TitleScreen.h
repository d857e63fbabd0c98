#pragma once

#include "ui/framework/UIScreen.h"

class Button;

// For users without a career, and for those who have logged out: a new game, or back to the saved one.
class TitleScreen : public UIScreen {
public:
    CLASS_ENUM(Mode, None = -1, StartGame = 0, LoggedOut = 1)

    COMPONENT(TitleScreen, UIScreen, startGame, continueGame, newGameChallenge, loadingContainer,
              modeContainers)

    Required<Button> startGame, continueGame;
    Ref<Object> newGameChallenge;            // while a new game is being set up
    Required<Object> loadingContainer;       // while anything is under way
    std::vector<Ref<Object>> modeContainers; // by Mode

    void OnStart() override;
    void OnEnter() override;

private:
    void SetMode(Mode inMode);
    void OnStartGame();
};
