#pragma once
// Switches between the states of a career, and tells the backend where the user is, so that a restart goes on
// there.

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

    // The old state stays until its screens are gone, which may take some frames. Whoever asks again
    // meanwhile only changes where it leads.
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
    void OnRefreshButton(); // for the screen

private:
    void Enter(GameState& inState);
    void UpdateUserData();

    std::vector<std::unique_ptr<GameState>> mStates;
    std::shared_ptr<GameStateUserData> mUserData;
    GameState* mCurrentState = nullptr;
    GameState* mNextState = nullptr; // while the screens of the current one are going
    bool mCameFromMatchSimulationState = false;
};
