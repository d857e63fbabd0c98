#include "net/online/MatchmakingManager.h"

#include "net/online/AuthManager.h"

namespace {

constexpr int64_t intervalMS = 5000;

template <class T> T Extract(const PacketExtractor& inPacket) {
    T message;
    inPacket.ExtractMessage(message);
    return message;
}

}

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
                 mPackets.Send(ORDJoinQueue{mRequest.gameModeType, mRequest.playerVariables});
             },
         .onReceive =
             [this](const PacketExtractor& packet) {
                 Read(Extract<RSPJoinQueue>(packet));
                 return true;
             },
         .onTimeout = [this] { Fail(Error::MatchMakingAPI_JoinQueue_TimeOut); }});
    mPingMatchmakingLoop = mPackets.CreateLoop(
        {.timeoutMaxSendCounter = 0,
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
         .onTimeout = [] {}});
}

JoinQueueResponse MatchmakingManager::TryJoinQueue(JoinQueueRequest inRequest) {
    if (mAuth.GetAuthStatus() != AuthAPIStatus::Authed) return JoinQueueResponse::Failed_PlayerNotAuthed;
    if (!inRequest.IsValid()) return JoinQueueResponse::Failed_InvalidRequest;
    if (mIsInQueue) return JoinQueueResponse::Failed_InQueue;
    mRequest = std::move(inRequest);
    mJoinQueueLoop.Start();
    return JoinQueueResponse::Success;
}

void MatchmakingManager::Stop() {
    mJoinQueueLoop.Stop();
    mPingMatchmakingLoop.Stop();
    mIsInQueue = false;
    mRequest = {};
}

void MatchmakingManager::Fail(Error inError) {
    auto onError = std::move(mRequest.onError);
    Stop();
    if (onError) onError(inError);
}

void MatchmakingManager::Read(const RSPJoinQueue& inAnswer) {
    if (inAnswer.response != RSPJoinQueueStatus::Success &&
        inAnswer.response != RSPJoinQueueStatus::Failed_InSameQueue)
        return Fail(ErrorUtility::ToError(inAnswer.response));
    mIsInQueue = true;
    mPingMatchmakingLoop.Start();
    mRequest.onJoined();
}

void MatchmakingManager::Read(const PONG_Matchmaking& inPong) {
    if (inPong.playerState == PlayerQueueState::Idle) Fail(Error::MatchMakingAPI_Queue_Failed_PlayerIddle);
    if (inPong.playerState == PlayerQueueState::Error)
        Fail(Error::MatchMakingAPI_JoinQueue_Failed_Timeout_NotEnoughPlayers);
}

void MatchmakingManager::Read(const RSPLobbyDetails& inLobby) {
    JoinQueueRequest request = mRequest;
    Stop();
    bool isEntering = mLobby.TrySyncLobby(
        inLobby.lobbyUniqueID, inLobby.lobbyCode,
        {.onSuccess = request.onLobbyEnter, .onError = request.onError, .listener = request.listener});
    if (!isEntering) request.onError(Error::MatchMakingAPI_Queue_Failed_LobbyAPI_SyncLobby);
}
