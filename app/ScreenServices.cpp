/*
 * Fills uiServices with small functions through which the screens ask about the app and the career
 * or pass button presses on. Each function looks up its manager when it is called, so the answers
 * are current. Those that capture this need the App to outlive their use, and those that read from
 * the career check Game::instance, because screens also show without one.
 */
#include "app/App.h"
#include "app/AppStateManager.h"
#include "app/DebugUtility.h"
#include "app/Game.h"
#include "app/GameStateManager.h"
#include "backend/PlayfabAccountManager.h"
#include "backend/PlayfabUtilities.h"
#include "economy/FinancesManager.h"
#include "net/online/NetworkManager.h"
#include "platform/kits/CrashReports.h"
#include "stadium/world/StadiumScene.h"
#include "ui/framework/UIServices.h"
#include "ui/shell/tutorial/TutorialManager.h"

// What the screens ask of the app and of the career.
void App::SetUpScreenServices() {
    uiServices = {};
    uiServices.reloadingTimeStamp = [this] { return mReloadingTimeStamp; };
    uiServices.onBackButton = [this] { appStateManager->OnBackButton(); };
    uiServices.onContinueButton = [this] { appStateManager->OnContinueButton(); };
    uiServices.onRefreshButton = [this] { appStateManager->OnRefreshButton(); };
    uiServices.isNotchTested = [] { return DebugUtility::testNotch; };

    uiServices.isGameActive = [] { return Game::IsActive(); };
    // Empty both without a career and before its first state has been entered.
    uiServices.gameState = []() -> std::optional<GameState::State> {
        if (!Game::instance || !Game::instance->gameStateManager->CurrentState()) return std::nullopt;
        return Game::instance->gameStateManager->GetState();
    };
    uiServices.isPlayingOnlineMatch = [this] { return networkManager->IsPlayingOnlineMatch(); };
    // Without a career the balance is 0 for every currency, so a screen can't tell this from an
    // empty account.
    uiServices.balance = [](Currency currency) {
        return Game::instance ? Game::instance->financesManager->GetBalance(currency) : 0;
    };
    uiServices.ownPlayfabID = [this] { return playfabAccountManager->clientPlayfabID; };
    uiServices.tutorialOpponentID = [] { return PlayfabAccountManager::tutorialLeagueAwayTeamID; };

    // Does nothing while there is no scene manager. Any value other than Hidden brings up the
    // stadium.
    uiServices.showStadium = [](UIServices::Art art) {
        if (!ArtSceneManager::instance) return;
        if (art == UIServices::Art::Hidden)
            ArtSceneManager::instance->HideScene();
        else
            ArtSceneManager::instance->ChangeScene<StadiumScene>();
    };
    uiServices.isTutorialShowing = [] {
        return Game::instance && Game::instance->tutorialManager->IsAnyTutorialShowing();
    };
    uiServices.supportProfile = [this] {
        return UIServices::SupportProfile{.playerId = playfabAccountManager->clientPlayfabID,
                                          .appVersion = PlayfabUtilities::GetVersion()};
    };
    // The key is copied into a string of its own, and a later value for the same key replaces the
    // earlier one.
    uiServices.setCrashData = [](std::string_view key, std::string_view value) {
        CrashReports::metadata[std::string(key)] = value;
    };
}
