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
    virtual void OnParameterUpdate(const LobbyParameter&) {}
    virtual void OnDataUpdate(const LobbyData&) {}
    virtual void OnPlayerJoin(const LobbyPlayer&) {}
    virtual void OnPlayerLeave(const LobbyPlayer&) {}
    virtual void OnError(Error) {}
};

// What is called when entering a lobby has worked, or failed.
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
    static constexpr size_t maxParameterLength = 50, maxParameters = 5;
    static constexpr size_t maxPlayerPlayfabIDLength = 100, maxPlayers = 2;

    LobbyManager(PacketAPI& inPackets, const AuthManager& inAuth);

    // False, and nothing happens, if the request isn't valid, nobody is logged in, or another command is
    // under way.
    bool TryCreateLobby(CreateLobbyRequest inRequest);
    bool TryJoinLobby(std::string inLobbyCode, LobbyRequest inRequest);
    // For a lobby into which matchmaking has already put the player.
    bool TrySyncLobby(int64_t inLobbyID, std::string inLobbyCode, LobbyRequest inRequest);

    bool StartLobby(std::function<void()> inOnStarted); // only its host
    bool LeaveLobby(std::function<void()> inOnLeft);
    bool SendChatMessage(std::string inMessage);
    bool UpdateLobbyParameter(std::string inKey, std::string inValue);
    // The server lets only the host do it, before the match. A banned player can't come back.
    bool KickPlayer(std::string inPlayfabID);
    bool BanPlayer(std::string inPlayfabID);
    // Asks the server whether the player is in a lobby. The answer is its code, or empty.
    using OnLobbyFound = std::function<void(const std::optional<std::string>& lobbyCode)>;
    bool TryGetLobby(OnLobbyFound inOnFound, std::function<void(Error)> inOnError);

    // Null outside a lobby.
    std::shared_ptr<const LobbyData> GetLobbyData() const { return mLobby; }
    void Stop(); // drops the lobby and everything under way

private:
    enum class LobbyManagerAction { None, GetLobby, EnterLobby, StartLobby, LeaveLobby };
    // Orders that the server hasn't answered yet.
    template <class Order> using Pending = std::deque<Order>;
    template <class Order> void SendAll(const Pending<Order>& inOrders) {
        for (const Order& order : inOrders)
            mPackets.Send(order);
    }
    // Removes the answered order. False if the answer is for something else.
    template <class Order> static bool Finish(Pending<Order>& ioOrders, int64_t inActionID) {
        return std::erase_if(ioOrders, [=](const Order& order) { return order.actionID == inActionID; }) > 0;
    }

    // Asks every few seconds until there is an answer, five times at the most.
    template <class Answer>
    PacketLoop CreateLoop(int64_t inIntervalMS, std::function<void()> inSend,
                          bool (LobbyManager::*inRead)(const Answer&), std::function<void()> inTimeout,
                          PacketLoopMode inMode = PacketLoopMode::UntilReceived);

    bool Begin(LobbyRequest inRequest);
    bool IsReadyFor(const std::string& inText, size_t inLongest) const;
    template <class Order> bool Remove(std::string inPlayfabID, Pending<Order>& ioOrders, PacketLoop& ioLoop);
    void Enter(int64_t inLobbyID, std::string inLobbyCode);
    void Refuse(Error inError); // to whoever wanted to enter
    void Report(Error inError); // to the listener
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
    bool Read(const RSPSetLobbyParameter& inAnswer);
    bool Read(const RSPGetLobbyParameters& inAnswer);
    bool Read(const RSPKickPlayerLobby& inAnswer);
    bool Read(const RSPBanPlayerLobby& inAnswer);
    bool Read(const RSPGetLobbyDetails& inAnswer);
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
    OnLobbyFound mOnLobbyFound;
    std::function<void(Error)> mOnLobbyError;
    Pending<ORDPostLobbyChat> mMessages;
    Pending<ORDSetLobbyParameter> mParameters;
    Pending<ORDKickPlayerLobby> mKicks;
    Pending<ORDBanPlayerLobby> mBans;
    int64_t mNextActionID = 0;

    PacketLoop mCreateLobbyLoop, mJoinLobbyLoop, mStartLobbyLoop, mLeaveLobbyLoop, mPingLobbyLoop,
        mGetPlayersLoop, mPostChatLoop, mGetChatLoop, mSetParameterLoop, mGetParametersLoop, mKickPlayerLoop,
        mBanPlayerLoop, mGetLobbyLoop;
};
