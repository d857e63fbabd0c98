/*
 * Works out which state follows a loaded or called-off career. OnEnter settles mNextState from a
 * pending reconnect or, failing that, from the last stored state, and OnUpdate hands it to the
 * GameStateManager. ChooseNextState overwrites mNextState in some cases only; otherwise the value
 * from SetNextState, at first FrontendState, stands.
 */
#include "app/GameReadyState.h"

#include "backend/TutorialUserData.h"
#include "career/Game.h"
#include "career/GameStateManager.h"
#include "club/Team.h"
#include "competitions/LeagueManager.h"
#include "competitions/LeagueUserData.h"
#include "net/online/ReconnectionManager.h"

namespace {

// The program may have ended after the career was created, but before its first state was stored.
bool IsClubStillToBeFounded() { return !BaseGameManager::GetTeam().data->tutorialUserData->HasFoundedClub(); }

}

void GameReadyState::OnEnter() {
    GameState::OnEnter();
    BaseGameManager::GetTeam().CachePlayerPortraits();
    ChooseNextState();
    BaseGameManager::GetTeam().squadManager.RequestCacheData(nullptr);
}

void GameReadyState::ChooseNextState() {
    Game& game = *Game::instance;
    // A match to be resumed outranks the stored state.
    if (game.reconnectionManager->RequiresReconnect()) {
        mNextState = State::MatchSimulationState;
        return game.reconnectionManager->PrepareForReconnect();
    }
    const LeagueManager& league = *game.leagueManager;
    switch (game.gameStateManager->UserData().previousState) {
    // GameStateManager::Enter doesn't store this value, so it stands for a career without a stored
    // state.
    case State::GameReadyState:
        if (IsClubStillToBeFounded()) {
            mNextState = State::NewGameState;
            break;
        }
        [[fallthrough]];
    case State::FrontendState:
    case State::MatchSimulationState:
        // Running playoffs put off the end of the season, even if the league is otherwise ready
        // for it.
        if (league.IsReadyToEndSeason() && !league.IsInPlayoffs()) mNextState = State::EndSeasonState;
        break;
    case State::NewGameState:
        mNextState = State::NewGameState;
        break;
    case State::EndSeasonState:
        // If the season has already ended, the user still has to see the results.
        if (league.IsReadyToEndSeason() || league.GetLeagueData()->previousLeagueID >= 0)
            mNextState = State::EndSeasonState;
        break;
    case State::PostMatchCompetitionState:
    case State::None:
        break;
    }
}

void GameReadyState::OnUpdate() { Game::instance->gameStateManager->ChangeState(mNextState); }
