#pragma once
// The game server: where players on different phones meet. It trusts no client, and gives a repeated request
// the same answer, since any answer may get lost.
//
//     GameServer server({.privateKey = key, .isTicketValid = ...});
//     server.Open(8000);
//     while (true) server.Update(100);

#include "net/framework/PacketAPI.h"
#include "net/messages/LobbyMessages.h"
#include "net/messages/MatchmakingMessages.h"
#include "server/game/ServerMatch.h"

#include <set>

struct ORDAuthRequest;

struct GameServerSettings {
    std::string privateKey;
    // Whether the backend gave this ticket to this account.
    std::function<bool(const std::string& account, const std::string& ticket)> isTicketValid;
    // Whether this is really the account's club.
    std::function<bool(const std::string& account, const NetworkSaveData& club)> isClubOf =
        [](const auto&, const auto&) { return true; };
    // Whether the account's club has unlocked the playing style or team talk that is ordered.
    std::function<bool(const std::string& account, const BaseStrategyOrder& order)> hasUnlocked =
        [](const auto&, const auto&) { return true; };
    // Two players have begun a match, home first. Until its result is known they may rejoin it.
    std::function<void(const std::array<std::string, 2>& playfabIDs, const std::string& lobbyCode,
                       const std::vector<LobbyParameter>& parameters)>
        onStart = [](const auto&, const auto&, const auto&) {};
    // To be stored by the backend, once for each match.
    std::function<void(const MultiplayerMatchEnd& result, bool hasMismatch)> onResult =
        [](const MultiplayerMatchEnd&, bool) {};
    // Used if the two games report different results, or one is gone.
    std::function<TrimmedMatchHistory(const RefereedMatch& match)> playAgain = &MatchReferee::PlayAgain;
    // The last letters of every lobby's code: they tell players which server to ask.
    std::string clusterCode = "L1";
    Utility::Clock clock = Utility::SteadyMilliseconds;
};

class GameServer {
public:
    explicit GameServer(GameServerSettings inSettings);
    ~GameServer(); // players and lobbies hold each other

    bool Open(const SocketSettings& inSettings);
    EndPoint GetLocalEndPoint() { return mPackets.GetSocket().GetLocalEndPoint(); }
    void Update(int inWaitMS = 0); // waits up to this long for a packet

    size_t GetPlayersCount() const { return mPlayers.size(); }
    size_t GetLobbiesCount() const { return mLobbies.size(); }

private:
    struct Lobby;
    struct Player;
    using PlayerPtr = std::shared_ptr<Player>;
    using LobbyPtr = std::shared_ptr<Lobby>;
    struct Player {
        std::string playfabID;
        int64_t sessionID = -1;
        std::vector<AuthCode> oldAuthCodes;
        std::shared_ptr<Lobby> lobby;
        std::set<int64_t> chatActions; // in this lobby; repeated if the answer was lost
        // When the player joined the queue, and last asked about it; -1 if not in it.
        int64_t queuedMS = -1;
        int64_t lastQueuePingMS = -1;
        int64_t overall = 0;
        bool isInMatchedLobby = false; // but doesn't know it yet
    };
    struct Lobby {
        int64_t id;
        std::string code;
        std::vector<LobbyParameter> parameters;
        std::vector<std::shared_ptr<Player>> players; // the host first
        LobbyStatus status = LobbyStatus::WaitingForPlayers;
        bool isMatched = false; // starts by itself
        std::vector<LobbyChatEntry> chat;
        std::vector<std::string> banned; // accounts
        int64_t playersTimeUTCMS = 0;
        int64_t parametersTimeUTCMS = -1;
        int64_t createdMS = 0;
        int64_t joinedMS = 0;               // when somebody last joined
        std::unique_ptr<ServerMatch> match; // once it runs
        std::array<PlayerPtr, 2> sides;     // the match's players; one who left may come back
    };

    // Registers the function that answers this kind of message, for players who have logged in.
    template <class Message, class Answer>
    void Handle(Answer (GameServer::*inWork)(const PlayerPtr&, const Message&));
    // Registers a kind of message that is passed on to the player's match.
    template <class Message> void HandleInMatch();
    template <class Message> void Send(const Player& inPlayer, const Message& inMessage) {
        mPackets.Send(inMessage, {.sessionID = inPlayer.sessionID});
    }

    void OnLogin(const ORDAuthRequest& inRequest, const PacketHeader& inFrom);
    RSPCreateLobby CreateLobby(const PlayerPtr& inPlayer, const ORDCreateLobby& inOrder);
    RSPJoinLobby JoinLobby(const PlayerPtr& inPlayer, const ORDJoinLobby& inOrder);
    RSPStartLobby StartLobby(const PlayerPtr& inPlayer, const ORDStartLobby& inOrder);
    RSPLeaveLobby LeaveLobby(const PlayerPtr& inPlayer, const ORDLeaveLobby& inOrder);
    RSPGetLobbyPlayers GetPlayers(const PlayerPtr& inPlayer, const ORDGetLobbyPlayers& inOrder);
    RSPPostLobbyChat PostChat(const PlayerPtr& inPlayer, const ORDPostLobbyChat& inOrder);
    RSPGetLobbyChat GetChat(const PlayerPtr& inPlayer, const ORDGetLobbyChat& inOrder);
    RSPGetLobbyDetails GetDetails(const PlayerPtr& inPlayer, const ORDGetLobbyDetails& inOrder);
    RSPSetLobbyParameter SetParameter(const PlayerPtr& inPlayer, const ORDSetLobbyParameter& inOrder);
    RSPGetLobbyParameters GetParameters(const PlayerPtr& inPlayer, const ORDGetLobbyParameters& inOrder);
    RSPKickPlayerLobby Kick(const PlayerPtr& inPlayer, const ORDKickPlayerLobby& inOrder);
    RSPBanPlayerLobby Ban(const PlayerPtr& inPlayer, const ORDBanPlayerLobby& inOrder);
    RSPKickPlayerLobbyStatus Remove(const PlayerPtr& inHost, const std::string& inPlayfabID);
    PONG_Lobby PingLobby(const PlayerPtr& inPlayer, const PING_Lobby& inPing);
    RSPJoinQueue JoinQueue(const PlayerPtr& inPlayer, const ORDJoinQueue& inOrder);
    RSPLeaveQueue LeaveQueue(const PlayerPtr& inPlayer, const ORDLeaveQueue& inOrder);
    PONG_Matchmaking PingQueue(const PlayerPtr& inPlayer, const PING_Matchmaking& inPing);

    LobbyPtr OpenLobby(std::vector<PlayerPtr> inPlayers, std::vector<LobbyParameter> inParameters);
    bool MayJoin(const Lobby& inLobby, const Player& inPlayer) const;
    void Enter(const PlayerPtr& inPlayer, const LobbyPtr& inLobby);
    void TakeOut(const PlayerPtr& inPlayer); // of lobby and queue
    void Dismiss(const PlayerPtr& inPlayer); // the same, and tells the player
    void Start(const LobbyPtr& inLobby);
    int64_t GetNextTimeUTCMS();          // each change has a later one
    void Touch(Lobby& ioLobby);          // its players have changed
    void PushPong(const Lobby& inLobby); // clients notice changes only in pongs
    PONG_Lobby MakePong(const Lobby& inLobby) const;
    void PairPlayers();
    int64_t GetSilenceMS(const Player& inPlayer); // since the player was last heard
    void ForgetSilentOnes();

    const GameServerSettings mSettings;
    PacketAPI mPackets;
    std::unordered_map<std::string, PlayerPtr> mPlayers; // by account
    std::unordered_map<int64_t, PlayerPtr> mPlayersBySession;
    std::unordered_map<std::string, LobbyPtr> mLobbies; // by code
    int64_t mNextLobbyID = 1;
    int64_t mLastTimeUTCMS = 0;
    int64_t mLastCareMS = 0;
    std::vector<Subscription> mSubscriptions;
};
