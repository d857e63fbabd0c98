/*
 * Owns the states of a career, runs the current one and stores the progress in the backend.
 * OnStart must obtain the stored record before a state that is to be stored can be entered.
 * ChangeState lets the current state exit first, and Enter then records the new state and makes it
 * current. Updates and buttons go to the current state, which stays the old one until its exit has
 * finished.
 */
#include "career/GameStateManager.h"

#include "app/EndSeasonState.h"
#include "app/FrontendState.h"
#include "app/GameReadyState.h"
#include "app/MatchSimulationState.h"
#include "app/NewGameState.h"
#include "app/PostCompetitionMatchState.h"
#include "backend/AzureFunction.h"
#include "backend/PlayfabFunctionUtilities.h"
#include "backend/PlayfabUtilities.h"
#include "backend/UserDataManager.h"
#include "backend/contract/CareerFunctions.h"
#include "career/App.h"
#include "career/Game.h"
#include "club/Team.h"
#include "data/RecordUtility.h"
#include "ui/framework/UIScreen.h"

#include <algorithm>

GameStateManager::GameStateManager() {
    mStates.push_back(std::make_unique<GameReadyState>());
    mStates.push_back(std::make_unique<FrontendState>());
    mStates.push_back(std::make_unique<MatchSimulationState>());
    mStates.push_back(std::make_unique<NewGameState>());
    mStates.push_back(std::make_unique<EndSeasonState>());
    mStates.push_back(std::make_unique<PostCompetitionMatchState>());
}

GameStateManager::~GameStateManager() = default;

void GameStateManager::OnStart() {
    BaseGameManager::OnStart();
    for (auto& state : mStates)
        state->OnStart();
    mUserData = GetTeam().data->gameStateUserData;
    // The record may already have come with the team's data; otherwise the manager isn't ready
    // until the backend has answered.
    if (mUserData) return SetReady(true);
    PlayfabFunctionUtilities::Execute(
        AzureFunction::GetGameStateUserData, [self = Ref(*this)](const ExecuteFunctionResult& result) {
            if (!self) return;
            auto record = GameUtility::Deserialize<GameStateUserData>(result.functionResult, false);
            if (!record) throw std::runtime_error("Failed to parse GameStateUserData");
            self->mUserData = record;
            // The new record is also handed to the UserDataManager before the manager reports that
            // it is ready.
            App::instance->userDataManager->SetData(record);
            self->SetReady(true);
        });
}

void GameStateManager::OnUpdate() {
    if (mCurrentState) mCurrentState->OnUpdate();
}

void GameStateManager::ChangeState(State inState) {
    auto next = std::find_if(mStates.begin(), mStates.end(),
                             [&](auto& state) { return state->GetState() == inState; });
    if (next == mStates.end()) throw std::invalid_argument("There is no game state " + NameOf(inState));
    // The first state has no predecessor, so there is no exit to wait for.
    if (!mCurrentState) return Enter(**next);
    // A non-null old value means that an exit is already running. The target is replaced and
    // OnExit isn't called twice: asking for A and then B during one exit enters B. Repeated calls
    // from GameReadyState::OnUpdate end here too.
    if (std::exchange(mNextState, next->get())) return;
    mCameFromMatchSimulationState = mCurrentState->GetState() == State::MatchSimulationState;
    // The target is read when the exit finishes, not now. It is cleared before Enter, so that a
    // ChangeState call from the new state's OnEnter counts as a new change.
    mCurrentState->OnExit(mNextState, [this] { Enter(*std::exchange(mNextState, nullptr)); });
}

void GameStateManager::Enter(GameState& inState) {
    State state = inState.GetState();
    // Not stored: GameReadyState only leads to another state, and interrupted matches are stored by the
    // ReconnectionManager.
    if (state != State::GameReadyState && state != State::MatchSimulationState &&
        state != mUserData->previousState) {
        // Set before UpdateUserData, which looks at this field to decide whether the steps of the
        // season's end are kept.
        mUserData->previousState = state;
        UpdateUserData();
    }
    // Set before OnEnter, so that a change of state requested in there exits the new state and not
    // the old one.
    mCurrentState = &inState;
    inState.OnEnter();
}

void GameStateManager::UpdatePostSeasonStates(EndSeasonInternalState inCurrent,
                                              EndSeasonInternalState inPrevious) {
    // These values last only while EndSeasonState is the stored state; otherwise UpdateUserData
    // resets both to None before sending.
    mUserData->postSeasonCurrentState = inCurrent;
    mUserData->postSeasonPreviousState = inPrevious;
    UpdateUserData();
}

void GameStateManager::UpdateNewGameState(NewGameInternalState inCurrent) {
    // Repeating the same step sends no request.
    if (mUserData->newGameCurrentState == inCurrent) return;
    mUserData->newGameCurrentState = inCurrent;
    UpdateUserData();
}

void GameStateManager::UpdateUserData() {
    // Leaving the season's end clears its steps. Once FrontendState is stored, for example, both
    // go out as None.
    if (mUserData->previousState != State::EndSeasonState)
        mUserData->postSeasonCurrentState = mUserData->postSeasonPreviousState = EndSeasonInternalState::None;
    PlayFabInterfaces::RequestSetGameStateUserData request;
    request.previousGameState = mUserData->previousState;
    request.currentEndSeasonState = mUserData->postSeasonCurrentState;
    request.previousEndSeasonState = mUserData->postSeasonPreviousState;
    request.currentNewGameState = mUserData->newGameCurrentState;
    // Sent at once, so that an interrupted user doesn't have to found the club again.
    PlayfabFunctionUtilities::Execute(AzureFunction::UpdateGameStateUserData, request,
                                      &PlayfabUtilities::OnResultCallback, &PlayfabUtilities::OnErrorCallback,
                                      PlayfabFunctionUtilities::Priority::High, false);
}

void GameStateManager::OnContinueButton() {
    if (mCurrentState) mCurrentState->OnContinueButton();
}

void GameStateManager::OnBackButton() {
    if (mCurrentState) mCurrentState->OnBackButton();
}

void GameStateManager::OnBackNavigation() {
    if (mCurrentState) mCurrentState->OnBackNavigation();
}

void GameStateManager::OnRefreshButton() {
    if (UIScreen* screen = UIManager::instance->CurrentScreen()) screen->OnRefreshButton();
}
