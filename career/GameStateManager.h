#pragma once
// Switches between the states of a career, and stores the current one in the backend, so that the user
// continues there after a restart.

#include "career/BaseGameManager.h"
#include "career/GameState.h"

#include <vector>

class GameStateManager : public BaseGameManager {
public:
    using State = GameState::State;

    GameStateManager();
    ~GameStateManager() override;

    void OnStart() override;
    void OnUpdate() override;

    // The old state stays current until its screens are unloaded, which may take some frames. Another call in
    // the meantime only replaces the next state.
    void ChangeState(State inState);
    template <class T> void ChangeState() { ChangeState(GetState<T>()->GetState()); }

    // Null before the first change.
    GameState* CurrentState() const { return mCurrentState; }
    State GetState() const { return mCurrentState ? mCurrentState->GetState() : State::None; }
    template <class T> T* GetState() const {
        for (auto& state : mStates)
            if (T* found = dynamic_cast<T*>(state.get())) return found;
        return nullptr;
    }
    bool DidComeFromMatchSimulationState() const { return mCameFromMatchSimulationState; }

    const GameStateUserData& UserData() const { return *mUserData; }
    void UpdatePostSeasonStates(EndSeasonInternalState inCurrent, EndSeasonInternalState inPrevious);
    void UpdateNewGameState(NewGameInternalState inCurrent);

    void OnContinueButton();
    void OnBackButton();
    void OnBackNavigation();
    void OnRefreshButton(); // handled by the current screen, not by the state

private:
    void Enter(GameState& inState);
    void UpdateUserData();

    std::vector<std::unique_ptr<GameState>> mStates;
    std::shared_ptr<GameStateUserData> mUserData;
    GameState* mCurrentState = nullptr;
    GameState* mNextState = nullptr; // while the screens of the current state are being unloaded
    bool mCameFromMatchSimulationState = false;
};
