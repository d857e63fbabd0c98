/*
 * Ties the loading and unloading of screens to the entry and exit of a state. Entering ends in
 * OnScreensLoaded and leaving ends in the caller's callback, either at once or after the UIManager
 * has finished its work.
 */
#include "career/GameState.h"

#include "career/Game.h"
#include "platform/base/ClassName.h"
#include "platform/base/Log.h"
#include "platform/kits/CrashReports.h"
#include "ui/framework/Screens.h"
#include "ui/framework/UIScreen.h"

namespace {

// Some screens stay up while others are loaded.
bool ShowsLoadingScreen() {
    UIManager& ui = *UIManager::instance;
    const UIScreen* current = ui.CurrentScreen();
    // With no screen up there is nothing to keep, so the loading screen may cover the view.
    if (!current) return true;
    using enum UIManager::Screen;
    return current != ui.GetScreen(MatchLoadingScreen) && current != ui.GetScreen(TweetScreen) &&
           current != ui.GetScreen(LoadingScreen);
}

}

void GameState::OnEnter() {
    Log::Info("Entered Game state " + NameOf(GetState()));
    CrashReports::metadata["Game State"] = ClassNameOf(*this);
    UIManager::ScreenSet screens = GetScreenSet();
    // With nothing to load, OnScreensLoaded runs before OnEnter returns.
    if (screens.empty() || UIManager::IsScreenSetLoaded(screens)) return OnScreensLoaded();
    if (ShowsLoadingScreen()) UIManager::instance->ChangeScreen(UIManager::Screen::LoadingScreen, true);
    UIManager::instance->LoadScreenSet(std::move(screens),
                                       Game::instance->WhileItLasts([this] { OnScreensLoaded(); }));
}

void GameState::OnExit(const GameState* inNextState, Action inOnScreensUnloaded) {
    UIManager::ScreenSet screens = GetScreenSet();
    // The screens stay loaded if the next state doesn't require a change; OnScreensUnloaded is
    // then skipped, but the callback still runs.
    if (screens.empty() || (inNextState && !inNextState->RequireScreenSetChange())) {
        if (inOnScreensUnloaded) inOnScreensUnloaded();
        return;
    }
    UIManager::instance->UnloadScreenSet(std::move(screens), Game::instance->WhileItLasts([=, this] {
        OnScreensUnloaded();
        if (inOnScreensUnloaded) inOnScreensUnloaded();
    }));
}
