/*
 * Prepares the club when the user comes back to it and chooses the screen they see first. OnEnter
 * sets up team, stadium and tutorial; once the screens are loaded, the rewards of the match come
 * first, then the prize shot, then an unfinished tutorial, and only then the screen in mNextScreen
 * or the home screen. A requested screen stays in mNextScreen while something else is shown, until
 * GoOn opens it, the home screen appears or a new match begins.
 */
#include "app/FrontendState.h"

#include "backend/PlayfabAccountManager.h"
#include "backend/SaveData.h"
#include "backend/TutorialUserData.h"
#include "career/App.h"
#include "career/Game.h"
#include "career/GameStateManager.h"
#include "career/TutorialManager.h"
#include "club/Team.h"
#include "competitions/EventsManager.h"
#include "competitions/LeagueManager.h"
#include "economy/CareerXPManager.h"
#include "economy/FreeRewardManager.h"
#include "net/online/NetworkManager.h"
#include "stadium/world/ArtSceneManager.h"
#include "stadium/world/StadiumScene.h"
#include "ui/competitions/events/EventsScreen.h"
#include "ui/framework/Screens.h"
#include "ui/shell/home/HomeScreen.h"

#include <utility>

namespace {

using Screen = UIManager::Screen;

constexpr int32_t matchesAfterTheTutorial = 3; // a user who has played this many needs no tutorial

}

// A user who has opened the home screen isn't sent to another screen any more.
void FrontendState::OnStart() {
    mScreenChanged = UIManager::instance->OnScreenChanged.Listen([this](const UIScreen* screen) {
        // Without the first test, a null screen would pass for the home screen whenever GetScreen
        // gives null too.
        if (screen && screen == UIManager::instance->GetScreen(Screen::HomeScreen))
            mNextScreen = Screen::None;
    });
}

void FrontendState::OnEnter() {
    GameState::OnEnter();
    App::instance->playfabAccountManager->UpdateUserAvatarURL();
    BaseGameManager::GetTeam().SetIsHomeTeam(true); // before the stadium shows its emblem
    StadiumScene* stadium = StadiumScene::Find();
    // The scene may still show the ground of another club, for instance after an away match. It is
    // left alone if it is already the user's own.
    if (stadium && !stadium->IsPlayerStadium()) stadium->SetupOwnStadium(nullptr);

    TutorialManager& tutorial = *Game::instance->tutorialManager;
    // Done before OnScreensLoaded tries to resume the tutorial. With 3 league matches played the
    // main branch is marked complete; with 2 it is left as it is.
    if (!tutorial.IsPastTutorialStep(TutorialManager::cupTutorialStep, TutorialManager::mainTutorialFlow) &&
        Game::instance->leagueManager->MatchesPlayedInCareerLeague() >= matchesAfterTheTutorial)
        tutorial.SetBranchComplete(TutorialManager::mainTutorialFlow);
}

// A new match decides anew which screen follows it.
void FrontendState::OnExit(const GameState* inNextState, Action inOnScreensUnloaded) {
    if (inNextState && inNextState->GetState() == State::MatchSimulationState) mNextScreen = Screen::None;
    GameState::OnExit(inNextState, std::move(inOnScreensUnloaded));
}

void FrontendState::OnScreensLoaded() {
    HomeScreen::CheckExpiredContracts();
    // Each of the two returns true once it has opened a screen, and nothing after it is tried
    // then. The continue button later leads on through GoOn.
    if (ShowWhatTheMatchBrought() || ShowPrizeShot()) return;
    if (Game::instance->tutorialManager->TryResumeTutorial()) return;
    GoOn();
}

void FrontendState::GoOn() {
    UIManager& ui = *UIManager::instance;
    // Emptied as it is read, so the screen opens once and the next call leads home.
    Screen next = std::exchange(mNextScreen, Screen::None);
    if (next == Screen::None) return ui.ChangeScreen(Screen::HomeScreen, true);
    // Cleared first and then given the home screen; the other way round, the back button would
    // have nowhere to lead.
    ui.ClearNavigationStack();
    ui.AddHomeScreenToBackStack();
    ui.ChangeScreen(next, true);
}

// An event comes before the career road: if the event has something to show, the rewards of the
// road aren't looked at here.
bool FrontendState::ShowWhatTheMatchBrought() {
    Game& game = *Game::instance;
    if (!game.gameStateManager->DidComeFromMatchSimulationState()) return false;
    if (game.eventsManager->ShowPostMatch())
        EventsScreen::EnterPostMatchScreen();
    else if (game.careerXPManager->IsAnyRewardsAvailable())
        UIManager::instance->ChangeScreen(Screen::CareerRoadScreen, true);
    else
        return false;
    return true;
}

// Offered only while hasDoneSessionStart is false, and only to a user who is past that step of the
// tutorial, has taken a prize shot before and has the basic one unlocked.
bool FrontendState::ShowPrizeShot() {
    Game& game = *Game::instance;
    if (game.hasDoneSessionStart ||
        !game.tutorialManager->IsPastTutorialStep(TutorialManager::prizeShotTutorialStep,
                                                  TutorialManager::mainTutorialFlow) ||
        !game.freeRewardManager->HasTakenPrizeShot() || !game.freeRewardManager->IsBasicPrizeShotUnlocked())
        return false;
    UIManager::instance->AddHomeScreenToBackStack(); // the back button leads there
    UIManager::instance->ChangeScreen(Screen::PrizeShotScreen, true);
    return true;
}

void FrontendState::OnContinueButton() {
    // The network manager is asked first. If it returns true it has dealt with the press, and
    // mNextScreen stays as it is.
    if (!App::instance->networkManager->OnFrontendContinue()) GoOn();
}
