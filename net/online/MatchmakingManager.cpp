/*
 * Brings the player into a queue on the game server and from there into a lobby with an opponent.
 * The constructor sets up three packet loops: one repeats the request to join, one repeats the
 * request to leave, and one pings while the player is queued. TryJoinQueue and TryLeaveQueue check
 * and store a request and start its loop; the Read for the server's answer then takes the next
 * step. The stored requests hold the caller's callbacks until the wait ends. Every ending goes
 * through Forget, so callbacks that are still needed are taken out of the requests before it.
 */
#include "net/online/MatchmakingManager.h"

#include "net/online/AuthManager.h"

namespace {

constexpr int64_t intervalMS = 5000;
// Used by the ping loop only. At one ping every 5000 ms, 25,000 ms has room for about five of
// them.
constexpr int64_t patienceMS = 25'000; // the server doesn't keep anybody waiting for so long

template <class T> T Extract(const PacketExtractor& inPacket) {
    T message;
    inPacket.ExtractMessage(message);
    return message;
}

}

// All callbacks and the listener are required here, so the code that calls them later needn't test
// them. A game mode of 0 and an empty list of variables are valid; a negative mode or a variable
// without a name is not.
bool JoinQueueRequest::IsValid() const {
    return onJoined && onLobbyEnter && onError && listener && gameModeType >= 0 &&
           std::ranges::none_of(playerVariables,
                                [](const LobbyPlayerVariable& each) { return each.vName.empty(); });
}

MatchmakingManager::MatchmakingManager(PacketAPI& inPackets, const AuthManager& inAuth, LobbyManager& inLobby)
    : mPackets(inPackets), mAuth(inAuth), mLobby(inLobby) {
    mJoinQueueLoop = mPackets.CreateLoop(
        {.mode = PacketLoopMode::UntilReceived,
         .sendIntervalMS = intervalMS,
         .validReceivedMessageIds = {static_cast<int16_t>(RSPJoinQueue::messageId)},
         .onSend =
             [this] {
                 // Reads mRequest anew at each sending, so the request has to stay in place for as
                 // long as this loop runs.
                 mPackets.Send(ORDJoinQueue{mRequest.gameModeType, mRequest.playerVariables});
             },
         .onReceive =
             [this](const PacketExtractor& packet) {
                 Read(Extract<RSPJoinQueue>(packet));
                 return true;
             },
         .onTimeout = [this] { Fail(Error::MatchMakingAPI_JoinQueue_TimeOut); }});
    mLeaveQueueLoop =
        mPackets.CreateLoop({.mode = PacketLoopMode::UntilReceived,
                             .sendIntervalMS = intervalMS,
                             .validReceivedMessageIds = {static_cast<int16_t>(RSPLeaveQueue::messageId)},
                             .onSend = [this] { mPackets.Send(ORDLeaveQueue()); },
                             .onReceive =
                                 [this](const PacketExtractor& packet) {
                                     Read(Extract<RSPLeaveQueue>(packet));
                                     return true;
                                 },
                             .onTimeout =
                                 [this] {
                                     // Forget clears mLeaveRequest, so the callback is moved out
                                     // first. The join request is dropped as well: after this
                                     // timeout the player counts as out of the queue here.
                                     auto onError = std::move(mLeaveRequest.onError);
                                     Forget();
                                     onError(Error::MatchMakingAPI_LeaveQueue_TimeOut);
                                 }});
    // Listens for the lobby as well as for pongs, because this class never asks for the lobby's
    // details: they come while the player is waiting.
    mPingMatchmakingLoop = mPackets.CreateLoop(
        {.timeoutMaxTimeMS = patienceMS,
         .timeoutMaxSendCounter = 0,
         .sendIntervalMS = intervalMS,
         .validReceivedMessageIds = {static_cast<int16_t>(PONG_Matchmaking::messageId),
                                     static_cast<int16_t>(RSPLobbyDetails::messageId)},
         .onSend = [this] { mPackets.Send(PING_Matchmaking{mPackets.GetSession().pingNumbers.Next()}); },
         .onReceive =
             [this](const PacketExtractor& packet) {
                 if (packet.messageId == static_cast<int16_t>(RSPLobbyDetails::messageId))
                     Read(Extract<RSPLobbyDetails>(packet));
                 else
                     Read(Extract<PONG_Matchmaking>(packet));
                 return true;
             },
         .onTimeout = [this] { Fail(Error::MatchMakingAPI_Ping_TimeOut); }});
}

JoinQueueResponse MatchmakingManager::TryJoinQueue(JoinQueueRequest inRequest) {
    if (mAuth.GetAuthStatus() != AuthAPIStatus::Authed) return JoinQueueResponse::Failed_PlayerNotAuthed;
    if (!inRequest.IsValid()) return JoinQueueResponse::Failed_InvalidRequest;
    // Set only once the server has confirmed the queue, not when the request is sent.
    if (mIsInQueue) return JoinQueueResponse::Failed_InQueue;
    mRequest = std::move(inRequest);
    mJoinQueueLoop.Start();
    return JoinQueueResponse::Success;
}

LeaveQueueResponse MatchmakingManager::TryLeaveQueue(LeaveQueueRequest inRequest) {
    if (mAuth.GetAuthStatus() != AuthAPIStatus::Authed) return LeaveQueueResponse::Failed_PlayerNotAuthed;
    if (!inRequest.IsValid()) return LeaveQueueResponse::Failed_InvalidRequest;
    if (!mIsInQueue) return LeaveQueueResponse::Failed_NotInQueue;
    mLeaveRequest = std::move(inRequest);
    mLeaveQueueLoop.Start();
    return LeaveQueueResponse::Success;
}

void MatchmakingManager::Stop() {
    // While the join loop is still running, the server may have put the player in the queue
    // although its answer hasn't been read. So leaving is sent in that case too.
    if (mIsInQueue || mJoinQueueLoop.IsRunning()) mPackets.Send(ORDLeaveQueue());
    Forget();
}

void MatchmakingManager::Forget() {
    for (PacketLoop* loop : {&mJoinQueueLoop, &mLeaveQueueLoop, &mPingMatchmakingLoop})
        loop->Stop();
    mIsInQueue = false;
    mRequest = {};
    mLeaveRequest = {};
}

void MatchmakingManager::Fail(Error inError) {
    // The callback is moved out because Forget empties mRequest, and is called last, so that it
    // finds the manager idle and may call TryJoinQueue again. It is empty if no join request is
    // stored.
    auto onError = std::move(mRequest.onError);
    Forget();
    if (onError) onError(inError);
}

void MatchmakingManager::Read(const RSPJoinQueue& inAnswer) {
    // The request is repeated every 5 seconds, so a second one can reach the server after the
    // first has succeeded. Failed_InSameQueue therefore counts as having joined.
    if (inAnswer.response != RSPJoinQueueStatus::Success &&
        inAnswer.response != RSPJoinQueueStatus::Failed_InSameQueue)
        return Fail(ErrorUtility::ToError(inAnswer.response));
    mIsInQueue = true;
    mPingMatchmakingLoop.Start();
    mRequest.onJoined();
}

// A player who wasn't in the queue any more counts as having left it, too.
void MatchmakingManager::Read(const RSPLeaveQueue& inAnswer) {
    LeaveQueueRequest request = std::move(mLeaveRequest);
    Forget();
    if (inAnswer.response == RSPLeaveQueueStatus::Failed_InternalError)
        request.onError(ErrorUtility::ToError(inAnswer.response));
    else
        request.onLeft();
}

void MatchmakingManager::Read(const PONG_Matchmaking& inPong) {
    // In other states the player goes on waiting. Both of these end the queue and report through
    // the join request's onError, since the leave request has its own callbacks.
    if (inPong.playerState == PlayerQueueState::Idle) Fail(Error::MatchMakingAPI_Queue_Failed_PlayerIddle);
    if (inPong.playerState == PlayerQueueState::Error)
        Fail(Error::MatchMakingAPI_JoinQueue_Failed_Timeout_NotEnoughPlayers);
}

void MatchmakingManager::Read(const RSPLobbyDetails& inLobby) {
    // Copied because Forget clears mRequest, while the lobby still needs its callbacks and
    // listener. Forget also stops the pings, as the search is over whether or not the lobby can be
    // entered.
    JoinQueueRequest request = mRequest;
    Forget();
    bool isEntering = mLobby.TrySyncLobby(
        inLobby.lobbyUniqueID, inLobby.lobbyCode,
        {.onSuccess = request.onLobbyEnter, .onError = request.onError, .listener = request.listener});
    // If the lobby manager refuses to begin, the caller is told here; otherwise the outcome comes
    // through the callbacks passed above.
    if (!isEntering) request.onError(Error::MatchMakingAPI_Queue_Failed_LobbyAPI_SyncLobby);
}
