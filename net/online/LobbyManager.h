#pragma once
// Puts the player into a lobby of the game server and keeps what is known of it up to date.

#include "net/framework/PacketAPI.h"
#include "net/online/ClientError.h"
#include "net/online/LobbyData.h"

#include <deque>

class AuthManager;

// What happens in the lobby. Any of these calls may end the session.
struct ILobbyListener {
    virtual ~ILobbyListener() = default;
    virtual void OnLobbyStart() {}
    virtual void OnLobbyEnd() {}
    virtual void OnNewChatMessageReceived(const LobbyChatMessage&) {}
    virtual void OnDataUpdate(const LobbyData&) {}
    virtual void OnPlayerJoin(const LobbyPlayer&) {}
    virtual void OnPlayerLeave(const LobbyPlayer&) {}
    virtual void OnError(Error) {}
};

// How the way into a lobby ends.
struct LobbyRequest {
    std::function<void(const LobbyData&)> onSuccess; // once everything about it is known
    std::function<void(Error)> onError;
    ILobbyListener* listener = nullptr;

    bool IsValid() const { return onSuccess && onError && listener; }
};
struct CreateLobbyRequest : LobbyRequest {
    std::vector<LobbyParameter> parameters;
    int16_t gameModeType = 0;
};

class LobbyManager {
public:
    static constexpr size_t maxMessageLength = 100; // letters
    static constexpr size_t maxMessages = 10;       // that wait to be sent

    LobbyManager(PacketAPI& inPackets, const AuthManager& inAuth);

    // False, and nothing happens, where the request isn't valid, nobody is logged in, or another command is
    // under way.
    bool TryCreateLobby(CreateLobbyRequest inRequest);
    bool TryJoinLobby(std::string inLobbyCode, LobbyRequest inRequest);
    // Matchmaking has put the player there already.
    bool TrySyncLobby(int64_t inLobbyID, std::string inLobbyCode, LobbyRequest inRequest);

    bool StartLobby(std::function<void()> inOnStarted); // only its host
    bool LeaveLobby(std::function<void()> inOnLeft);
    bool SendChatMessage(std::string inMessage);

    // None outside a lobby.
    std::shared_ptr<const LobbyData> GetLobbyData() const { return mLobby; }
    void Stop(); // as if it had never been

private:
    enum class LobbyManagerAction { None, EnterLobby, StartLobby, LeaveLobby };
    struct PendingMessage {
        std::string text;
        int64_t actionID;
    };

    // Asks every few seconds until there is an answer, five times at the most.
    template <class Answer>
    PacketLoop CreateLoop(int64_t inIntervalMS, std::function<void()> inSend,
                          bool (LobbyManager::*inRead)(const Answer&), std::function<void()> inTimeout,
                          PacketLoopMode inMode = PacketLoopMode::UntilReceived);

    bool Begin(LobbyRequest inRequest);
    void Enter(int64_t inLobbyID, std::string inLobbyCode);
    void Refuse(Error inError); // to who wanted in
    void Report(Error inError); // to who listens
    void FinishSync();
    void PingWhenSynced();

    bool Read(const RSPCreateLobby& inAnswer);
    bool Read(const RSPJoinLobby& inAnswer);
    bool Read(const RSPStartLobby& inAnswer);
    bool Read(const RSPLeaveLobby& inAnswer);
    bool Read(const PONG_Lobby& inPong);
    bool Read(const RSPGetLobbyPlayers& inAnswer);
    bool Read(const RSPPostLobbyChat& inAnswer);
    bool Read(const RSPGetLobbyChat& inAnswer);
    void TellChat();

    PacketAPI& mPackets;
    const AuthManager& mAuth;
    LobbyManagerAction mAction = LobbyManagerAction::None;
    LobbyRequest mRequest;
    ORDCreateLobby mCreate;
    std::string mJoinCode;
    ILobbyListener* mListener = nullptr;
    std::function<void()> mOnStarted, mOnLeft;
    std::shared_ptr<LobbyData> mLobby;
    std::deque<PendingMessage> mMessages;
    int64_t mNextActionID = 0;

    PacketLoop mCreateLobbyLoop, mJoinLobbyLoop, mStartLobbyLoop, mLeaveLobbyLoop, mPingLobbyLoop,
        mGetPlayersLoop, mPostChatLoop, mGetChatLoop;
};
