/*
 * Runs the founding of a club as a small state machine in which SetState stores each state before
 * it acts on it. OnScreensLoaded picks the state to resume with, Introduction shows the screen for
 * creating a team, and Exit moves the tutorial checkpoint on and changes to the frontend.
 */
#include "competitions/NewGameState.h"

#include "app/Game.h"
#include "app/GameStateManager.h"
#include "app/SaveData.h"
#include "club/Team.h"
#include "data/Localisation.h"
#include "ui/shell/TutorialUserData.h"
#include "ui/shell/tutorial/TutorialManager.h"

#include <utility>

void NewGameState::OnScreensLoaded() {
    InternalState last = Game::instance->gameStateManager->UserData().newGameCurrentState;
    bool isDone = last == InternalState::PostMatch || last == InternalState::Exit;
    SetState(isDone ? InternalState::Exit : InternalState::Introduction);
}

void NewGameState::OnContinueButton() {
    if (mState != InternalState::Introduction) return;
    // Has to precede SetState, because GoOnWithTutorial leaves the checkpoint alone once the main
    // tutorial is finished.
    if (!tutorialOn) Game::instance->tutorialManager->CompleteTutorial(false);
    SetState(InternalState::Exit);
}

// The club is founded: what leads there is over, also for who was interrupted.
void NewGameState::GoOnWithTutorial() {
    TutorialManager& tutorial = *Game::instance->tutorialManager;
    if (tutorial.IsMainTutorialFinished()) return;
    int32_t& checkpoint = BaseGameManager::GetTeam().data->tutorialUserData->checkpointID;
    // std::exchange stores the new step and returns the old one, so the record is updated only if
    // the step has changed.
    if (std::exchange(checkpoint, TutorialManager::newGameTutorialStep) != TutorialManager::newGameTutorialStep)
        tutorial.UpdateTutorialUserData(nullptr);
    tutorial.UpdateTutorialSeen();
}

void NewGameState::SetState(InternalState inState) {
    mState = inState;
    GameStateManager& states = *Game::instance->gameStateManager;
    states.UpdateNewGameState(inState);
    if (inState == InternalState::Introduction)
        return UIManager::instance->ChangeScreen(UIManager::Screen::CreateTeamScreen, false);
    if (inState != InternalState::Exit) return;
    GoOnWithTutorial();
    UIManager::instance->ChangeScreen(UIManager::Screen::LoadingScreen, false);
    states.ChangeState(State::FrontendState);
    Localisation::UpdateLanguageTag();
}
