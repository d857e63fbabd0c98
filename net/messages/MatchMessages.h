#pragma once
// Messages between a player's game and the game server during a match. "_Client" goes to the server,
// "_Server" to a player. Both games simulate the match by themselves, from the same seed, the same clubs and
// the server's list of orders.

#include "match/engine/StrategyOrders.h"
#include "match/session/MatchData.h"
#include "match/session/OnlineMatch.h"
#include "net/MatchType.h"
#include "net/messages/NetworkSaveData.h"
#include "platform/base/Bytes.h"

ENUM_WITH(inline, LobbyMessageType, int16_t, Invalid = 0, ReadyCheck_Client = 1,
          MatchRegularUpdateMessage_Server = 2, MatchRegularUpdateMessage_Client = 3,
          InputUpdateMessage_Server = 4, InputUpdateMessage_Client = 5, NewPlayerInputMessage_Server = 6,
          NewPlayerInputMessage_Client = 7, MatchCompleteResultMessage_Server = 8,
          MatchCompleteResultMessage_Client = 9, ReadyCheck_Server = 11, SaveDataSetup_Client = 20,
          SaveDataSetup_Ack_Server = 21, OpponentSaveDataSetup_Server = 22,
          MatchResultValidationCheck_Client = 23, MatchResultValidationCheck_Server = 24,
          ForfeitMatch_Client = 25, ForfeitMatch_Server = 26)

// What both sides have to reach before the match goes on.
ENUM(ReadyCheck, None, LobbyReady, MatchIntroReady, HalfTimeStart, HalfTimeReady, MatchComplete, MatchResults)
ENUM(MatchResultValidationResult, Running, Complete, Error)

// Each message ends with a text, which is empty except in those with a club.
struct LobbyMessage {
    std::string message;
    RECORD(LobbyMessage, message)
};
#define LOBBY_MESSAGE(Class, Id, ...)                                                                        \
    static constexpr auto messageId = LobbyMessageType::Id;                                                  \
    DERIVED_RECORD(Class, LobbyMessage, __VA_ARGS__)

struct LobbyReadyCheckMessage_Client : LobbyMessage {
    ReadyCheck readyFor = ReadyCheck::None;
    LOBBY_MESSAGE(LobbyReadyCheckMessage_Client, ReadyCheck_Client, readyFor)
};
struct LobbyReadyCheckMessage_Server : LobbyMessage {
    ReadyCheck readyFor = ReadyCheck::None;
    LOBBY_MESSAGE(LobbyReadyCheckMessage_Server, ReadyCheck_Server, readyFor)
};

// ---- The clubs

// The text of these messages is a number of MatchInputs::rules: from a game the newest that it knows, from
// the server the one that both games know. Older games and servers leave it empty, which reads as 0.
int32_t ReadRules(const LobbyMessage& inMessage);

struct SaveDataSetup_Client : LobbyMessage {
    std::shared_ptr<NetworkSaveData> saveData;
    LOBBY_MESSAGE(SaveDataSetup_Client, SaveDataSetup_Client, saveData)
};
struct SaveDataSetup_Ack_Server : LobbyMessage {
    LOBBY_MESSAGE(SaveDataSetup_Ack_Server, SaveDataSetup_Ack_Server)
};
struct OpponentSaveDataSetup_Server : LobbyMessage {
    int32_t seed = -1; // of the match
    std::string homePlayfabID;
    std::string awayPlayfabID;
    std::shared_ptr<NetworkSaveData> opponentSaveData;
    LOBBY_MESSAGE(OpponentSaveDataSetup_Server, OpponentSaveDataSetup_Server, seed, homePlayfabID,
                  awayPlayfabID, opponentSaveData)
};

// ---- The clock, in match minutes

struct MatchRegularUpdateMessage_Client : LobbyMessage {
    float matchTime = 0;
    UserMatchState matchState = UserMatchState::WatchingMatch;
    LOBBY_MESSAGE(MatchRegularUpdateMessage_Client, MatchRegularUpdateMessage_Client, matchTime, matchState)
};
// Lists have the home side's value first.
struct MatchRegularUpdateMessage_Server : LobbyMessage {
    float matchTime = 0;
    std::vector<float> playersPauseTimer; // seconds left for making changes
    int32_t playerInputCount = 0;         // how many orders there are
    std::vector<PlayerConnectionStatus> playerStatus;
    UserMatchState opponentMatchState = UserMatchState::WatchingMatch;
    LOBBY_MESSAGE(MatchRegularUpdateMessage_Server, MatchRegularUpdateMessage_Server, matchTime,
                  playersPauseTimer, playerInputCount, playerStatus, opponentMatchState)
};

// ---- Orders

struct OrderPayload {
    OrderType type = OrderType::SubstitutionOrder;
    Bytes payload; // the order of that class; its side, number and time come last
    RECORD(OrderPayload, type, payload)
};
struct NewPlayerInputMessage_Client : LobbyMessage {
    std::shared_ptr<OrderPayload> order;
    int32_t clientOrderID = -1;
    LOBBY_MESSAGE(NewPlayerInputMessage_Client, NewPlayerInputMessage_Client, order, clientOrderID)
};
struct NewPlayerInputMessage_Server : LobbyMessage {
    int32_t clientOrderID = -1; // the order that has arrived
    LOBBY_MESSAGE(NewPlayerInputMessage_Server, NewPlayerInputMessage_Server, clientOrderID)
};
struct InputUpdateMessage_Client : LobbyMessage {
    int32_t inputCount = 0; // how many orders this game has; it asks for the others
    LOBBY_MESSAGE(InputUpdateMessage_Client, InputUpdateMessage_Client, inputCount)
};
struct InputUpdateMessage_Server : LobbyMessage {
    std::vector<OrderPayload> orders;
    LOBBY_MESSAGE(InputUpdateMessage_Server, InputUpdateMessage_Server, orders)
};

// ---- The result

struct TrimmedMatchHistory {
    std::string homePlayfabID;
    std::string awayPlayfabID;
    int32_t homeScore = 0;
    int32_t awayScore = 0;
    std::shared_ptr<PenaltiesData> penaltiesResult; // missing without a shoot-out
    std::vector<int32_t> homeFootballerIDs;
    std::vector<int32_t> homeInjuredFootballerIDs;
    std::vector<int32_t> awayFootballerIDs;
    std::vector<int32_t> awayInjuredFootballerIDs;
    int32_t homeHalfTimePick = 0;
    int32_t awayHalfTimePick = 0;
    RECORD(TrimmedMatchHistory, homePlayfabID, awayPlayfabID, homeScore, awayScore, penaltiesResult,
           homeFootballerIDs, homeInjuredFootballerIDs, awayFootballerIDs, awayInjuredFootballerIDs,
           homeHalfTimePick, awayHalfTimePick)

    bool Compare(const TrimmedMatchHistory& inOther) const; // whether both games have seen the same
    const std::string& GetWinner() const;                   // the away club if nobody has won
};
struct MultiplayerMatchEnd {
    std::shared_ptr<TrimmedMatchHistory> matchHistoryEntry;
    MatchType matchType = MatchType::CareerLeagueMatch;
    std::optional<std::string> sharedGroupID;
    std::string version;
    RECORD(MultiplayerMatchEnd, matchHistoryEntry, matchType, sharedGroupID, version)
};
struct MatchCompleteResultMessage_Client : LobbyMessage {
    std::shared_ptr<MultiplayerMatchEnd> resultsRequest;
    std::string clientVersion;
    std::vector<int32_t> frameHashes; // FrameHashes: both games have the same
    LOBBY_MESSAGE(MatchCompleteResultMessage_Client, MatchCompleteResultMessage_Client, resultsRequest,
                  clientVersion, frameHashes)
};
struct MatchCompleteResultMessage_Server : LobbyMessage {
    int64_t lobbyID = -1;
    bool hasResultMismatch = false;
    LOBBY_MESSAGE(MatchCompleteResultMessage_Server, MatchCompleteResultMessage_Server, lobbyID,
                  hasResultMismatch)
};
struct MatchResultValidationCheck_Client : LobbyMessage {
    LOBBY_MESSAGE(MatchResultValidationCheck_Client, MatchResultValidationCheck_Client)
};
struct MatchResultValidationCheck_Server : LobbyMessage {
    MatchResultValidationResult result = MatchResultValidationResult::Running;
    bool hasWon = false;
    LOBBY_MESSAGE(MatchResultValidationCheck_Server, MatchResultValidationCheck_Server, result, hasWon)
};

// ---- Giving up

struct ForfeitMatch_Client : LobbyMessage {
    int32_t goals = 0; // by how many the match is lost
    LOBBY_MESSAGE(ForfeitMatch_Client, ForfeitMatch_Client, goals)
};
struct ForfeitMatch_Server : LobbyMessage {
    int32_t side = -1; // who has given up
    int32_t goals = 0;
    LOBBY_MESSAGE(ForfeitMatch_Server, ForfeitMatch_Server, side, goals)
};
