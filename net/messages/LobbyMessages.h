/*
 * Plain records, mostly in pairs: a game sends an ORD or a PING, and the RSP or PONG of the same
 * name carries the outcome. A lobby begins with ORDCreateLobby, whose answer brings the code that
 * another player sends in ORDJoinLobby. From then on PONG_Lobby shows whether chat, players or
 * parameters have changed, and the ORDGet messages ask for what is newer than a given time. Hardly
 * anything is checked here, so a reader has to look at the status of an answer before it uses the
 * other fields.
 */
#pragma once
// Messages between a player's game and the game server: about the lobby, in which two players meet before
// their match. Times are the server's, in milliseconds since 1970; -1 means never.

#include "net/framework/ServerMessages.h"

// The values of these enums have no explicit numbers, unlike those of LobbyMessageType. A new one
// belongs at the end, since in the middle it would shift the numbers of those after it.
ENUM(LobbyStatus, WaitingForPlayers, Starting, StartFailed, Cancelled, Running, Shutdown)

ENUM(RSPCreateLobbyStatus, Success, Failed_InLobby, Failed_ResourcesUnavailable, Failed_MaxLobbiesLimit,
     Failed_InvalidArguments, Failed_InternalError)
ENUM(LobbyPlayerJoinResponse, Success, Failed_InOtherLobby, Failed_LobbyNotFound, Failed_InvalidArguments,
     Failed_LobbyFull, Failed_LobbyInProgress, Failed_LobbyFinished, Failed_AlreadyInLobby, Failed_Kicked,
     Failed_Banned, Failed_InternalError)
ENUM(LobbyPlayerLeaveResponse, Success, Failed_NotInLobby, Failed_InvalidArguments, Failed_LobbyInProgress,
     Failed_PlayerNotFound, Failed_InternalError)
ENUM(RSPStartLobbyStatus, Success, Failed_InProgress, Failed_NotInLobby, Failed_NotHost,
     Failed_NotEnoughPlayers, Failed_LobbyStarted, Failed_InvalidArguments, Failed_InternalError)
ENUM(RSPPostLobbyChatStatus, Success, Failed_NotInLobby, Failed_LobbyShutdown, Failed_InvalidArguments,
     Failed_TextOverflow, Failed_InternalError)
ENUM(RSPGetLobbyStatus, Success, Failed_NotInLobby, Failed_InternalError)
ENUM(RSPSetLobbyParameterStatus, Success, Failed_NotInLobby, Failed_ParameterInvalid,
     Failed_ParametersDisabled, Failed_InternalError)
// For kicks and bans
ENUM(RSPKickPlayerLobbyStatus, Success, Failed_InvalidArguments, Failed_NotInLobby, Failed_NotHost,
     Failed_PlayerNotFound, Failed_PlayerInvalid, Failed_LobbyStarted, Failed_KickPlayerDisabled,
     Failed_InternalError)

struct LobbyParameter {
    std::string key;
    std::string value;
    // Stays -1 in a parameter whose sender doesn't know the server's time, such as one that a game
    // wants to set.
    int64_t serverTimeUTCMS = -1;
    RECORD(LobbyParameter, key, value, serverTimeUTCMS)
};
// A player has two ids. Chat entries name their author by playerID, but kicks and bans name their
// target by playfabID, so this record is what connects the two.
struct LobbyPlayer {
    int64_t playerID = -1;
    std::string playfabID;
    bool isHost = false;
    bool isBot = false;
    RECORD(LobbyPlayer, playerID, playfabID, isHost, isBot)
};
// A fresh entry isn't valid: its ids and time are -1 and its text is empty. Zero is valid for the
// ids and the time.
struct LobbyChatEntry {
    int64_t id = -1;
    int64_t playerID = -1;
    std::string message;
    int64_t serverTimeUTCMS = -1;
    RECORD(LobbyChatEntry, id, playerID, message, serverTimeUTCMS)

    bool IsValid() const { return id >= 0 && playerID >= 0 && serverTimeUTCMS >= 0 && !message.empty(); }
};

// ---- Into the lobby and out of it

struct ORDCreateLobby {
    // Belongs to the type and isn't listed in RECORD, which names just the fields of the content.
    static constexpr auto messageId = ServerMessageType::LOBBY_command_CreateLobby;
    std::vector<LobbyParameter> parameters;
    int16_t gameModeType = 0;
    RECORD(ORDCreateLobby, parameters, gameModeType)
};
struct RSPCreateLobby {
    static constexpr auto messageId = ServerMessageType::LOBBY_response_CreateLobby;
    // Success is the default here and in the other answers with a status. Whoever reports a
    // failure has to set it, or the answer reads as a success.
    RSPCreateLobbyStatus response = RSPCreateLobbyStatus::Success;
    int64_t lobbyUniqueID = -1;
    // What the other player needs for ORDJoinLobby, which knows lobbies by this code and not by
    // lobbyUniqueID.
    std::string lobbyCode;
    RECORD(RSPCreateLobby, response, lobbyUniqueID, lobbyCode)
};
struct ORDJoinLobby {
    static constexpr auto messageId = ServerMessageType::LOBBY_command_JoinLobby;
    std::string lobbyCode;
    RECORD(ORDJoinLobby, lobbyCode)
};
struct RSPJoinLobby {
    static constexpr auto messageId = ServerMessageType::LOBBY_response_JoinLobby;
    LobbyPlayerJoinResponse response = LobbyPlayerJoinResponse::Success;
    int64_t lobbyUniqueID = -1;
    RECORD(RSPJoinLobby, response, lobbyUniqueID)
};
// Has no fields, like the commands for leaving and for the details: which lobby is meant has to
// follow from who sent it. Failed_NotHost in the answer shows that not everyone may start.
struct ORDStartLobby {
    static constexpr auto messageId = ServerMessageType::LOBBY_command_StartLobby;
    RECORD(ORDStartLobby)
};
struct RSPStartLobby {
    static constexpr auto messageId = ServerMessageType::LOBBY_response_StartLobby;
    RSPStartLobbyStatus response = RSPStartLobbyStatus::Success;
    RECORD(RSPStartLobby, response)
};
struct ORDLeaveLobby {
    static constexpr auto messageId = ServerMessageType::LOBBY_command_LeaveLobby;
    RECORD(ORDLeaveLobby)
};
struct RSPLeaveLobby {
    static constexpr auto messageId = ServerMessageType::LOBBY_response_LeaveLobby;
    LobbyPlayerLeaveResponse response = LobbyPlayerLeaveResponse::Success;
    RECORD(RSPLeaveLobby, response)
};

struct ORDGetLobbyDetails {
    static constexpr auto messageId = ServerMessageType::LOBBY_command_GetLobbyDetails;
    RECORD(ORDGetLobbyDetails)
};
// Brings both the id and the code. The answer to joining has only the id.
struct RSPGetLobbyDetails {
    static constexpr auto messageId = ServerMessageType::LOBBY_response_GetLobbyDetails;
    RSPGetLobbyStatus response = RSPGetLobbyStatus::Success;
    int64_t lobbyUniqueID = -1;
    std::string lobbyCode;
    RECORD(RSPGetLobbyDetails, response, lobbyUniqueID, lobbyCode)
};
struct ORDKickPlayerLobby {
    static constexpr auto messageId = ServerMessageType::LOBBY_command_KickPlayer;
    std::string playfabID;
    // The answer has this field too, so a game with several kicks under way can tell which one was
    // answered. Bans, parameters and chat posts do the same.
    int64_t actionID = -1;
    RECORD(ORDKickPlayerLobby, playfabID, actionID)
};
struct RSPKickPlayerLobby {
    static constexpr auto messageId = ServerMessageType::LOBBY_response_KickPlayer;
    RSPKickPlayerLobbyStatus response = RSPKickPlayerLobbyStatus::Success;
    int64_t actionID = -1;
    RECORD(RSPKickPlayerLobby, response, actionID)
};
struct ORDBanPlayerLobby {
    static constexpr auto messageId = ServerMessageType::LOBBY_command_BanPlayer;
    std::string playfabID;
    int64_t actionID = -1;
    RECORD(ORDBanPlayerLobby, playfabID, actionID)
};
struct RSPBanPlayerLobby {
    static constexpr auto messageId = ServerMessageType::LOBBY_response_BanPlayer;
    // Shares the status of kicks, so a change to that enum also affects bans.
    RSPKickPlayerLobbyStatus response = RSPKickPlayerLobbyStatus::Success;
    int64_t actionID = -1;
    RECORD(RSPBanPlayerLobby, response, actionID)
};

// ---- What is going on in it. The pong tells when something changed last; a game that knows less asks for
// the rest.

struct PING_Lobby {
    static constexpr auto messageId = ServerMessageType::PING_Lobby;
    int16_t id = -1;
    RECORD(PING_Lobby, id)
};
struct PONG_Lobby {
    static constexpr auto messageId = ServerMessageType::PONG_Lobby;
    int16_t id = -1;
    LobbyStatus lobbyStatus = LobbyStatus::WaitingForPlayers;
    bool canHostStart = false;
    // Each list has a time of its own, so that a change in one doesn't make games fetch the
    // others. If this is 5000 and a game has the chat up to 4000, it asks with ORDGetLobbyChat and
    // 4000. With -1 there is nothing to fetch yet.
    int64_t lastChatUpdateTimeUTCMS = -1;
    int64_t lastPlayersUpdateTimeUTCMS = -1;
    int64_t lastParametersUpdateTimeUTCMS = -1;
    RECORD(PONG_Lobby, id, lobbyStatus, canHostStart, lastChatUpdateTimeUTCMS, lastPlayersUpdateTimeUTCMS,
           lastParametersUpdateTimeUTCMS)
};
struct ORDGetLobbyPlayers {
    static constexpr auto messageId = ServerMessageType::LOBBY_command_GetLobbyPlayers;
    // Unlike other times, this starts at 0 and not at -1. As stamps count from 1970, 0 is before
    // all real ones and asks for everything. The requests for parameters and chat start the same
    // way.
    int64_t lastServerUpdateTimeStamp = 0;
    RECORD(ORDGetLobbyPlayers, lastServerUpdateTimeStamp)
};
// Two players fit into one message; the part numbers are for larger rooms.
struct RSPGetLobbyPlayers {
    static constexpr auto messageId = ServerMessageType::LOBBY_response_GetLobbyPlayers;
    // Tells which parts belong together. Parameters and chat have no such numbers; they continue
    // by time and a flag instead.
    int16_t transactionID = -1;
    int16_t index = -1;
    int16_t total = -1;
    std::vector<LobbyPlayer> players;
    int64_t serverTimeUTCMS = -1;
    RECORD(RSPGetLobbyPlayers, transactionID, index, total, players, serverTimeUTCMS)
};
struct ORDSetLobbyParameter {
    static constexpr auto messageId = ServerMessageType::LOBBY_command_SetLobbyParameter;
    // One parameter for each command, so setting several takes several commands, each with its own
    // answer.
    LobbyParameter parameter;
    int64_t actionID = -1;
    RECORD(ORDSetLobbyParameter, parameter, actionID)
};
struct RSPSetLobbyParameter {
    static constexpr auto messageId = ServerMessageType::LOBBY_response_SetLobbyParameter;
    RSPSetLobbyParameterStatus response = RSPSetLobbyParameterStatus::Success;
    int64_t actionID = -1;
    RECORD(RSPSetLobbyParameter, response, actionID)
};
struct ORDGetLobbyParameters {
    static constexpr auto messageId = ServerMessageType::LOBBY_command_GetLobbyParameters;
    int64_t lastServerUpdateTimeStamp = 0;
    RECORD(ORDGetLobbyParameters, lastServerUpdateTimeStamp)
};
struct RSPGetLobbyParameters {
    static constexpr auto messageId = ServerMessageType::LOBBY_response_GetLobbyParameters;
    std::vector<LobbyParameter> parameterEntries;
    int64_t lastEntryUpdateTimeUTCMS = -1;
    // If true, the list is incomplete. The time above can then go into the next
    // ORDGetLobbyParameters to continue from there.
    bool hasMoreParameterEntries = false;
    RECORD(RSPGetLobbyParameters, parameterEntries, lastEntryUpdateTimeUTCMS, hasMoreParameterEntries)
};
struct ORDPostLobbyChat {
    static constexpr auto messageId = ServerMessageType::LOBBY_command_PostLobbyChat;
    std::string message;
    int64_t actionID = -1;
    RECORD(ORDPostLobbyChat, message, actionID)
};
struct RSPPostLobbyChat {
    static constexpr auto messageId = ServerMessageType::LOBBY_response_PostLobbyChat;
    RSPPostLobbyChatStatus response = RSPPostLobbyChatStatus::Success;
    // Stays -1 unless the server fills it in, so it means nothing after a failure that leaves it
    // out.
    int64_t serverTimeUTCMS = -1;
    int64_t actionID = -1;
    RECORD(RSPPostLobbyChat, response, serverTimeUTCMS, actionID)
};
struct ORDGetLobbyChat {
    static constexpr auto messageId = ServerMessageType::LOBBY_command_GetLobbyChat;
    int64_t lastServerUpdateTimeStamp = 0;
    RECORD(ORDGetLobbyChat, lastServerUpdateTimeStamp)
};
struct RSPGetLobbyChat {
    static constexpr auto messageId = ServerMessageType::LOBBY_response_GetLobbyChat;
    std::vector<LobbyChatEntry> chatEntries;
    int64_t lastEntryUpdateTimeUTCMS = -1;
    // Works as in RSPGetLobbyParameters: while it is true, a game has to ask again to get the
    // whole chat.
    bool hasMoreChatEntries = false;
    RECORD(RSPGetLobbyChat, chatEntries, lastEntryUpdateTimeUTCMS, hasMoreChatEntries)
};

// The answer to every message about a match that doesn't exist, or not any more.
struct RSPLobbyNotFound {
    // The answer has no fields, so a game can't tell from it which of its messages was meant.
    static constexpr auto messageId = ServerMessageType::HUB_response_LobbyNotFound;
    RECORD(RSPLobbyNotFound)
};
