#pragma once
// Lets the game server find an opponent, and takes the player into the lobby where the opponent is waiting.

#include "net/online/LobbyManager.h"

struct JoinQueueRequest {
    std::function<void()> onJoined;
    std::function<void(const LobbyData&)> onLobbyEnter; // with an opponent in it
    std::function<void(Error)> onError;
    ILobbyListener* listener = nullptr;
    int16_t gameModeType = 0;
    std::vector<LobbyPlayerVariable> playerVariables;

    bool IsValid() const;
};

struct LeaveQueueRequest {
    std::function<void()> onLeft;
    std::function<void(Error)> onError;

    bool IsValid() const { return onLeft && onError; }
};

class MatchmakingManager {
public:
    MatchmakingManager(PacketAPI& inPackets, const AuthManager& inAuth, LobbyManager& inLobby);

    JoinQueueResponse TryJoinQueue(JoinQueueRequest inRequest);
    LeaveQueueResponse TryLeaveQueue(LeaveQueueRequest inRequest);
    // If the player is in the queue, this tells the server once that they leave, and doesn't wait for an
    // answer.
    void Stop();

private:
    void Read(const RSPJoinQueue& inAnswer);
    void Read(const RSPLeaveQueue& inAnswer);
    void Read(const PONG_Matchmaking& inPong);
    void Read(const RSPLobbyDetails& inLobby);
    void Fail(Error inError);
    void Forget();

    PacketAPI& mPackets;
    const AuthManager& mAuth;
    LobbyManager& mLobby;
    JoinQueueRequest mRequest;
    LeaveQueueRequest mLeaveRequest;
    bool mIsInQueue = false;
    PacketLoop mJoinQueueLoop, mLeaveQueueLoop, mPingMatchmakingLoop;
};
