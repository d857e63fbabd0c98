#pragma once
// What the game server would tell about both managers in an online match, for event matches in which a bot
// stands in for the opponent: who is in the menus, how long they may still be there, and who is connected.

#include "match/session/OnlineMatch.h"

#include <array>

class LocalTacticalStatusHub {
public:
    LocalTacticalStatusHub() { ResetTimers(); }

    // Called for each half.
    void ResetTimers();
    // Called once a frame. Counts the time that is spent in the menus.
    void OnUpdate();

    float GetPlayerPauseTimer(int inTeam) const { return mSides.at(inTeam).pauseTimer; }
    void SetPlayerPauseTimer(int inTeam, float inSeconds) { mSides.at(inTeam).pauseTimer = inSeconds; }

    UserMatchState GetMatchState(int inTeam) const { return mSides.at(inTeam).matchState; }
    void SetMatchState(int inTeam, UserMatchState inState) { mSides.at(inTeam).matchState = inState; }

    PlayerConnectionStatus GetConnectionStatus(int inTeam) const { return mSides.at(inTeam).status; }
    void SetConnectionStatus(int inTeam, PlayerConnectionStatus inStatus) {
        mSides.at(inTeam).status = inStatus;
    }

private:
    struct Side {
        float pauseTimer = 0; // seconds
        UserMatchState matchState = UserMatchState::WatchingMatch;
        PlayerConnectionStatus status = PlayerConnectionStatus::Connected;
    };
    std::array<Side, 2> mSides;
};
