/*
 * Defines the messages with which a game looks for an opponent, and the status values they carry.
 * ORDJoinQueue and ORDLeaveQueue are the commands, answered by RSPJoinQueue and RSPLeaveQueue with
 * a status. PING_Matchmaking and PONG_Matchmaking carry an id, and the pong adds the player's
 * queue state and an error. RSPLobbyDetails ends the search with a lobby. Each message names its
 * ServerMessageType in messageId.
 */
#pragma once
// Messages between a player's game and the game server: waiting for somebody else who wants to play.

#include "net/framework/ServerMessages.h"

ENUM(RSPJoinQueueStatus, Success, Failed_InSameQueue, Failed_InOtherQueue, Failed_InLobby,
     Failed_QueueNotFound, Failed_Cooldown, Failed_InvalidPlayerData, Failed_InvalidGameMode,
     Failed_InvalidGameQueue, Failed_NotAllowed, Failed_QueueDisabled, Failed_InvalidArguments,
     Failed_InternalError)
ENUM(RSPLeaveQueueStatus, Success, Failed_NotInQueue, Failed_InLobby, Failed_InternalError)
ENUM(PlayerQueueState, Idle, InQueue, Matching, InLobby, Error)
ENUM(MatchmakingErrorStatus, None, Queue_Timeout_NotEnoughPlayers)
ENUM(LobbyPlayerVariableType, vLong, vString)

// What the server pairs players by.
struct LobbyPlayerVariable {
    std::string vName;
    std::string vValue;
    LobbyPlayerVariableType vType = LobbyPlayerVariableType::vString;
    RECORD(LobbyPlayerVariable, vName, vValue, vType)

    LobbyPlayerVariable() = default;
    // A number travels as decimal text, with vType telling that it was one: 12 becomes the vValue
    // "12" with vLong.
    LobbyPlayerVariable(std::string inName, int64_t inValue)
        : vName(std::move(inName)), vValue(std::to_string(inValue)), vType(LobbyPlayerVariableType::vLong) {}
    // vType keeps its default vString here, so the text "12" can still be told from the number 12.
    LobbyPlayerVariable(std::string inName, std::string inValue)
        : vName(std::move(inName)), vValue(std::move(inValue)) {}
};

struct ORDJoinQueue {
    static constexpr auto messageId = ServerMessageType::MATCHMAKING_command_Join;
    int16_t gameModeType = 0;
    std::vector<LobbyPlayerVariable> playerVariables;
    RECORD(ORDJoinQueue, gameModeType, playerVariables)
};
struct ORDLeaveQueue {
    static constexpr auto messageId = ServerMessageType::MATCHMAKING_command_Leave;
    RECORD(ORDLeaveQueue)
};
struct RSPJoinQueue {
    static constexpr auto messageId = ServerMessageType::MATCHMAKING_response_Join;
    // Starts as a failure, so an answer whose response was never filled in can't pass for Success.
    RSPJoinQueueStatus response = RSPJoinQueueStatus::Failed_InternalError;
    RECORD(RSPJoinQueue, response)
};
struct RSPLeaveQueue {
    static constexpr auto messageId = ServerMessageType::MATCHMAKING_response_Leave;
    RSPLeaveQueueStatus response = RSPLeaveQueueStatus::Failed_InternalError;
    RECORD(RSPLeaveQueue, response)
};
// An opponent has been found, and is in this lobby.
struct RSPLobbyDetails {
    static constexpr auto messageId = ServerMessageType::MATCHMAKING_response_LobbyDetails;
    int64_t lobbyUniqueID = -1;
    std::string lobbyCode;
    RECORD(RSPLobbyDetails, lobbyUniqueID, lobbyCode)
};

struct PING_Matchmaking {
    static constexpr auto messageId = ServerMessageType::PING_Matchmaking;
    int16_t id = -1;
    RECORD(PING_Matchmaking, id)
};
// The state and the error are separate fields: a pong with nothing to report keeps Idle and None.
struct PONG_Matchmaking {
    static constexpr auto messageId = ServerMessageType::PONG_Matchmaking;
    int16_t id = -1;
    PlayerQueueState playerState = PlayerQueueState::Idle;
    MatchmakingErrorStatus error = MatchmakingErrorStatus::None;
    RECORD(PONG_Matchmaking, id, playerState, error)
};
