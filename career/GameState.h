#pragma once

#include "backend/GameStateUserData.h"
#include "ui/framework/UIManager.h"

#include <functional>

// A phase of the running career: club management, a match, the end of a season and the like. Each state names
// the screens that it needs; they are loaded when it is entered, and unloaded when the next state needs
// others.
class GameState {
public:
    using State = GameStateKind;
    using Action = std::function<void()>;

    virtual ~GameState() = default;

    virtual State GetState() const = 0;

    virtual void OnStart() {} // once, before the first state is entered
    virtual void OnEnter();
    virtual void OnUpdate() {}
    // Without a next state the career ends. The action, which may be empty, is called once the screens are
    // unloaded, or at once if they stay.
    virtual void OnExit(const GameState* inNextState, Action inOnScreensUnloaded);

    virtual void OnScreensLoaded() {}   // also called if none had to be loaded
    virtual void OnScreensUnloaded() {} // not called if they stay
    virtual UIManager::ScreenSet GetScreenSet() const { return {}; }
    // False if this state keeps using the screens of the one before it.
    virtual bool RequireScreenSetChange() const { return true; }

    virtual void OnContinueButton() {}
    virtual void OnBackButton() {}
    virtual void OnBackNavigation() {} // the back button has led to the previous screen
};
