/*
 * Runs the login to the game server as a small state machine on three packet loops. Login starts
 * the auth loop, whose answer leads to Enter, WaitInQueue or Fail; the queue loop waits for the
 * same answers while it pings, and after success the status loop watches the connection. The loops
 * share one Read for what arrives, and mStatus decides which events still count.
 */
#include "net/online/AuthManager.h"

#include "net/framework/LogsAPI.h"
#include "net/messages/AuthMessages.h"

#include <fmt/format.h>

namespace {

// Five seconds between sends, for all three loops.
constexpr int64_t intervalMS = 5000;

}

// The loops and the listener capture this, so the object has to stay at the same address while
// they exist.
AuthManager::AuthManager(PacketAPI& inPackets) : mPackets(inPackets) {
    using enum ServerMessageType;
    mAuthLoop = CreateLoop(
        PacketLoopMode::UntilReceived, {AUTH_response_Success, AUTH_response_Error, AUTH_response_LoginQueue},
        [this] { mPackets.SendAuthRequest(mAuthData.playfabSessionID, mAuthData.playfabID); },
        [this] { Fail(AuthErrorStatus::TimedOut); });
    // The answer to a login that had to wait arrives while it waits.
    mLoginQueueLoop = CreateLoop(
        PacketLoopMode::Infinite,
        {AUTH_response_Success, AUTH_response_Error, AUTH_response_LoginQueue, PONG_LoginQueue},
        [this] {
            // The leading :: picks the message struct, because using enum also brings in
            // enumerators that can share a struct's name.
            mPackets.Send(::PING_LoginQueue{mPackets.GetSession().pingNumbers.Next()},
                          {.type = PacketType::Session});
        },
        [this] { Fail(AuthErrorStatus::TimedOut); });
    mStatusLoop = CreateLoop(
        PacketLoopMode::Infinite, {PONG_PlayerStatus},
        [this] { mPackets.Send(::PING_PlayerStatus{mPackets.GetSession().pingNumbers.Next()}); },
        [this] {
            // Silence doesn't end the login: the pings go on, so a later pong can report the
            // reconnection. Starting comes first because the handler called by SetConnected may
            // stop the loops, and a start after that would undo it.
            mStatusLoop.Start();
            SetConnected(false);
        });
    mOnReauth = mPackets.Listen<RSPReauth>([this](const RSPReauth&, const PacketHeader&) { LoginAgain(); },
                                           PacketType::Service);
}

PacketLoop AuthManager::CreateLoop(PacketLoopMode inMode, std::vector<ServerMessageType> inAnswers,
                                   std::function<void()> inSend, std::function<void()> inTimeout) {
    PacketLoopSettings settings{.mode = inMode, .sendIntervalMS = intervalMS};
    for (ServerMessageType answer : inAnswers)
        settings.validReceivedMessageIds.push_back(static_cast<int16_t>(answer));
    settings.onSend = std::move(inSend);
    settings.onReceive = [this](const PacketExtractor& packet) { return Read(packet); };
    settings.onTimeout = std::move(inTimeout);
    return mPackets.CreateLoop(std::move(settings));
}

// Refused only in the Authing state; from the login queue or when logged in, it starts over.
bool AuthManager::Login(AuthData inAuthData, AuthHandler inHandler) {
    if (mStatus == AuthAPIStatus::Authing) return false;
    // Read before Stop(), which resets mStatus to NotAuthed.
    bool isReconnecting = mStatus != AuthAPIStatus::NotAuthed;
    Stop();
    mAuthData = std::move(inAuthData);
    mHandler = std::move(inHandler);
    mStatus = AuthAPIStatus::Authing;
    if (isReconnecting) mPackets.RegenerateAuthCredentials();
    // Comes last, as the loop's send function reads mAuthData.
    mAuthLoop.Start();
    return true;
}

// Ignored while a login is already running, so repeated requests don't restart it. Without an
// onReauthRequest handler the login goes ahead; if the handler returns false, the player is logged
// out.
void AuthManager::LoginAgain() {
    if (mStatus != AuthAPIStatus::Authed && mStatus != AuthAPIStatus::Authing_LoginQueue) return;
    if (mHandler.onReauthRequest && !mHandler.onReauthRequest()) return Stop();
    LogsAPI::Print(LogsLevel::Log, "[AuthAPI] -> OnReauthRequest");
    // Both are passed by value, so Login works on copies. onSuccess is already empty if it was
    // called before, which keeps this login silent.
    Login(mAuthData, mHandler);
}

// Calls no handler and keeps mAuthData and mHandler.
void AuthManager::Stop() {
    for (PacketLoop* loop : {&mAuthLoop, &mLoginQueueLoop, &mStatusLoop})
        loop->Stop();
    mStatus = AuthAPIStatus::NotAuthed;
}

bool AuthManager::Read(const PacketExtractor& inPacket) {
    switch (static_cast<ServerMessageType>(inPacket.messageId)) {
    case ServerMessageType::AUTH_response_Success: {
        RSPAuthRequestSuccess answer;
        inPacket.ExtractMessage(answer);
        // The code is checked before the id is used; a wrong one ends the login.
        if (mPackets.VerifyAuthCode(answer.verificationCode))
            Enter(answer.playerServerID);
        else
            Fail(AuthErrorStatus::InvalidServerVerificationCode);
        break;
    }
    case ServerMessageType::AUTH_response_LoginQueue: {
        RSPAuthRequestQueue answer;
        inPacket.ExtractMessage(answer);
        if (mPackets.VerifyAuthCode(answer.verificationCode))
            WaitInQueue(answer.serverSessionTicket, answer.queuePosition);
        else
            Fail(AuthErrorStatus::InvalidServerVerificationCode);
        break;
    }
    case ServerMessageType::AUTH_response_Error: {
        RSPAuthRequestError answer;
        inPacket.ExtractMessage(answer);
        // The two enums are matched by name, not by number. A name that AuthErrorStatus lacks
        // becomes InternalServerError.
        auto error = ValueOf<AuthErrorStatus>(NameOf(answer.response));
        Fail(error.value_or(AuthErrorStatus::InternalServerError));
        break;
    }
    case ServerMessageType::PONG_PlayerStatus:
        // The pong's arrival is enough, so its content isn't read.
        SetConnected(true);
        break;
    case ServerMessageType::PONG_LoginQueue: {
        PONG_LoginQueue answer;
        inPacket.ExtractMessage(answer);
        // A pong that arrives after the wait has ended is ignored.
        if (mStatus == AuthAPIStatus::Authing_LoginQueue && mHandler.onAuthLoginQueue)
            mHandler.onAuthLoginQueue(true, answer.queuePosition);
        break;
    }
    default:
        break;
    }
    return true;
}

// Has to run before mStatus changes, since it reports only for a player who is still waiting.
// Enter and Fail therefore call it first.
void AuthManager::LeaveQueue() {
    if (mStatus == AuthAPIStatus::Authing_LoginQueue && mHandler.onAuthLoginQueue)
        mHandler.onAuthLoginQueue(false, 0);
}

void AuthManager::WaitInQueue(int64_t inSessionID, int32_t inQueuePosition) {
    mStatus = AuthAPIStatus::Authing_LoginQueue;
    mPackets.GetSession().id = inSessionID;
    mAuthLoop.Stop();
    mLoginQueueLoop.Start();
    // Called last, when the state is complete, as the handler may itself stop or restart the
    // login.
    if (mHandler.onAuthLoginQueue) mHandler.onAuthLoginQueue(true, inQueuePosition);
}

void AuthManager::Enter(int64_t inPlayerServerID) {
    LogsAPI::Print(LogsLevel::Log,
                   fmt::format("[AuthAPI] Login -> Success - Session ID - {}", inPlayerServerID));
    LeaveQueue();
    mStatus = AuthAPIStatus::Authed;
    // Replaces the session id that WaitInQueue may have set.
    mPackets.GetSession().id = inPlayerServerID;
    mAuthLoop.Stop();
    mLoginQueueLoop.Stop();
    mStatusLoop.Start();
    // Emptied before the call, so it runs once, and a handler that logs in again can set a new one
    // without losing it.
    if (auto onSuccess = std::exchange(mHandler.onSuccess, nullptr)) onSuccess();
}

void AuthManager::Fail(AuthErrorStatus inError) {
    LeaveQueue();
    Stop();
    // A copy is called, because another login replaces mHandler while the function is running.
    // Stop() has already set NotAuthed, so that login isn't refused.
    if (auto onError = mHandler.onError) onError(inError); // which may ask for another login
}

void AuthManager::SetConnected(bool inIsConnected) {
    // Reports changes only: after one timeout further ones are silent until a pong brings
    // Reconnect. Unless the player is logged in, mIsConnected isn't touched.
    if (mStatus != AuthAPIStatus::Authed || std::exchange(mIsConnected, inIsConnected) == inIsConnected)
        return;
    if (auto onEvent = mHandler.onConnectionEvent)
        onEvent(inIsConnected ? ConnectionEvent::Reconnect : ConnectionEvent::Disconnect);
}
