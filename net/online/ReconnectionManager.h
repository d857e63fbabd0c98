#pragma once

#include "app/BaseGameManager.h"
#include "app/MatchSimulationState.h"
#include "net/online/ClientError.h"

// Brings the user back into a match that was interrupted. None is kept yet: he plays it anew.
class ReconnectionManager : public BaseGameManager {
public:
    CLASS_ENUM(State, None = -1, CheckReconnect = 0, JoinLobby, Reconnecting, RegeneratingMatchData, Ready)

    void OnStart() override {
        BaseGameManager::OnStart();
        SetState(State::Ready);
        SetReady(true);
    }

    State GetState() const { return mState; }
    void SetState(State inState) { mState = inState; }
    bool RequiresReconnect() const { return mState == State::Reconnecting; }
    void PrepareForReconnect() {}
    float CalculatingMatch01() const { return 1; } // how far the match has been simulated again
    // Where the match state goes on, and what is done once it is there.
    MatchSimulationState::InternalState GetSavedStep() const {
        return MatchSimulationState::InternalState::MatchInProgress;
    }
    void OnLoadComplete() {}

    void OnMatchUpdate(const MatchSimulationState& /*inMatch*/) {}
    void SaveFile() {}
    void OnLobbyError(Error /*inError*/) {}
    void MatchStateComplete() {} // nothing is left to come back to
    static void RemoveLocalFiles() {}

private:
    State mState = State::None;
};
