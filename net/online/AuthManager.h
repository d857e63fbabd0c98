#pragma once
// Proves to the game server who the player is, and notices when the connection drops and comes back.

#include "net/framework/PacketAPI.h"

ENUM(AuthAPIStatus, NotAuthed, Authing, Authing_LoginQueue, Authed)
ENUM(AuthErrorStatus, InvalidSessionID, InternalServerError, ServiceUnavailable,
     InvalidServerVerificationCode, TimedOut)
ENUM(ConnectionEvent, Reconnect, Disconnect)

struct AuthData {
    std::string playfabID;
    std::string playfabSessionID; // the ticket of the player's backend session
};

struct AuthHandler {
    std::function<void()> onSuccess; // only once, not for later logins in the background
    std::function<void(AuthErrorStatus)> onError;
    std::function<void(ConnectionEvent)> onConnectionEvent;
    // While the server is full: how many are waiting in front of the player. In the last call inQueue is
    // false.
    std::function<void(bool inQueue, int32_t inQueuePosition)> onAuthLoginQueue;
    // Called when the server asks for another login, which it gets unless this returns false.
    std::function<bool()> onReauthRequest;
};

class AuthManager {
public:
    explicit AuthManager(PacketAPI& inPackets);

    // False while another login is under way. If the player is logged in or waiting, the login starts again
    // with another key.
    bool Login(AuthData inAuthData, AuthHandler inHandler);
    void Stop();

    AuthAPIStatus GetAuthStatus() const { return mStatus; }
    const AuthData& GetAuthData() const { return mAuthData; }

private:
    PacketLoop CreateLoop(PacketLoopMode inMode, std::vector<ServerMessageType> inAnswers,
                          std::function<void()> inSend, std::function<void()> inTimeout);
    bool Read(const PacketExtractor& inPacket);
    void Enter(int64_t inPlayerServerID);
    void WaitInQueue(int64_t inSessionID, int32_t inQueuePosition);
    void LeaveQueue();
    void Fail(AuthErrorStatus inError);
    void SetConnected(bool inIsConnected);
    void LoginAgain();

    PacketAPI& mPackets;
    AuthAPIStatus mStatus = AuthAPIStatus::NotAuthed;
    bool mIsConnected = true;
    AuthData mAuthData;
    AuthHandler mHandler;
    PacketLoop mAuthLoop, mLoginQueueLoop, mStatusLoop;
    Subscription mOnReauth;
};
