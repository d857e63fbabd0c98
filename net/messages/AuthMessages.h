#pragma once
// Messages between a player's game and the game server: who the player is, and that both are still there.

#include "net/framework/ServerMessages.h"

ENUM(RSPAuthErrorStatus, InvalidSessionID, InternalServerError, ServiceUnavailable)
ENUM(RSPAuthSuccessStatus, Successfull, InLobby)

struct PING_PlayerStatus {
    static constexpr auto messageId = ServerMessageType::PING_PlayerStatus;
    int16_t id = -1;
    RECORD(PING_PlayerStatus, id)
};
struct PONG_PlayerStatus {
    static constexpr auto messageId = ServerMessageType::PONG_PlayerStatus;
    int16_t id = -1;
    int64_t serverTimeUTCMS = 0;
    RECORD(PONG_PlayerStatus, id, serverTimeUTCMS)
};

// Sent while the server is full.
struct PING_LoginQueue {
    static constexpr auto messageId = ServerMessageType::PING_LoginQueue;
    int16_t id = -1;
    RECORD(PING_LoginQueue, id)
};
struct PONG_LoginQueue {
    static constexpr auto messageId = ServerMessageType::PONG_LoginQueue;
    int32_t queuePosition = 0;
    RECORD(PONG_LoginQueue, queuePosition)
};

// The verification code is the player's own key, signed by the server: nobody else could read it.
struct RSPAuthRequestSuccess {
    static constexpr auto messageId = ServerMessageType::AUTH_response_Success;
    Bytes verificationCode;
    RSPAuthSuccessStatus response = RSPAuthSuccessStatus::Successfull;
    int64_t playerServerID = -1;
    RECORD(RSPAuthRequestSuccess, verificationCode, response, playerServerID)
};
struct RSPAuthRequestError {
    static constexpr auto messageId = ServerMessageType::AUTH_response_Error;
    RSPAuthErrorStatus response = RSPAuthErrorStatus::InvalidSessionID;
    RECORD(RSPAuthRequestError, response)
};
struct RSPAuthRequestQueue {
    static constexpr auto messageId = ServerMessageType::AUTH_response_LoginQueue;
    Bytes verificationCode;
    int32_t queuePosition = 0;
    int64_t serverSessionTicket = -1;
    RECORD(RSPAuthRequestQueue, verificationCode, queuePosition, serverSessionTicket)
};
// The server doesn't know the session: the player has to log in again.
struct RSPReauth {
    static constexpr auto messageId = ServerMessageType::AUTH_response_ReAuth;
    RECORD(RSPReauth)
};
