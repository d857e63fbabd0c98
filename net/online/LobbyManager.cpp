#include "net/online/LobbyManager.h"

#include "net/online/AuthManager.h"
#include "platform/base/Text.h"

namespace {

constexpr int64_t fastMS = 2000, slowMS = 5000;

}

const LobbyPlayer* LobbyData::FindPlayer(int64_t inPlayerID) const {
    auto found = std::ranges::find(mPlayers, inPlayerID, &LobbyPlayer::playerID);
    return found != mPlayers.end() ? &*found : nullptr;
}
const LobbyPlayer* LobbyData::GetClientPlayer() const {
    auto found = std::ranges::find(mPlayers, mOwnPlayfabID, &LobbyPlayer::playfabID);
    return found != mPlayers.end() ? &*found : nullptr;
}

std::vector<LobbyChatMessage> LobbyData::TakeChat() {
    std::vector<LobbyChatMessage> messages;
    std::erase_if(mNewChat, [&](const LobbyChatEntry& entry) {
        const LobbyPlayer* player = FindPlayer(entry.playerID);
        if (player) messages.push_back({*player, entry.message, entry.serverTimeUTCMS});
        return player;
    });
    return messages;
}

template <class Answer>
PacketLoop LobbyManager::CreateLoop(int64_t inIntervalMS, std::function<void()> inSend,
                                    bool (LobbyManager::*inRead)(const Answer&),
                                    std::function<void()> inTimeout, PacketLoopMode inMode) {
    return mPackets.CreateLoop({.mode = inMode,
                                .timeoutMaxSendCounter = inMode == PacketLoopMode::Infinite ? 0 : 5,
                                .sendIntervalMS = inIntervalMS,
                                .validReceivedMessageIds = {static_cast<int16_t>(Answer::messageId)},
                                .onSend = std::move(inSend),
                                .onReceive =
                                    [this, inRead](const PacketExtractor& packet) {
                                        Answer answer;
                                        packet.ExtractMessage(answer);
                                        return (this->*inRead)(answer);
                                    },
                                .onTimeout = std::move(inTimeout)});
}

LobbyManager::LobbyManager(PacketAPI& inPackets, const AuthManager& inAuth)
    : mPackets(inPackets), mAuth(inAuth) {
    mCreateLobbyLoop = CreateLoop<RSPCreateLobby>(
        slowMS, [this] { mPackets.Send(mCreate); }, &LobbyManager::Read,
        [this] { Refuse(Error::LobbyAPI_CreateLobby_TimeOut); });
    mJoinLobbyLoop = CreateLoop<RSPJoinLobby>(
        slowMS, [this] { mPackets.Send(ORDJoinLobby{mJoinCode}); }, &LobbyManager::Read,
        [this] { Refuse(Error::LobbyAPI_JoinLobby_TimeOut); });
    mStartLobbyLoop = CreateLoop<RSPStartLobby>(
        fastMS, [this] { mPackets.Send(ORDStartLobby()); }, &LobbyManager::Read,
        [this] { Report(Error::LobbyAPI_StartLobby_TimeOut); });
    mLeaveLobbyLoop = CreateLoop<RSPLeaveLobby>(
        fastMS, [this] { mPackets.Send(ORDLeaveLobby()); }, &LobbyManager::Read,
        [this] { Report(Error::LobbyAPI_LeaveLobby_TimeOut); });
    mPingLobbyLoop = CreateLoop<PONG_Lobby>(
        slowMS, [this] { mPackets.Send(PING_Lobby{mPackets.GetSession().pingNumbers.Next()}); },
        &LobbyManager::Read, [] {}, PacketLoopMode::Infinite);
    mGetPlayersLoop = CreateLoop<RSPGetLobbyPlayers>(
        slowMS, [this] { mPackets.Send(ORDGetLobbyPlayers{mLobby->mPlayersTimeUTCMS}); }, &LobbyManager::Read,
        [this] { Report(Error::LobbyAPI_GetPlayers_TimeOut); });
    mPostChatLoop = CreateLoop<RSPPostLobbyChat>(
        slowMS,
        [this] {
            for (const PendingMessage& message : mMessages)
                mPackets.Send(ORDPostLobbyChat{message.text, message.actionID});
        },
        &LobbyManager::Read, [this] { Report(Error::LobbyAPI_PostChat_TimeOut); });
    mGetChatLoop = CreateLoop<RSPGetLobbyChat>(
        slowMS, [this] { mPackets.Send(ORDGetLobbyChat{mLobby->mChatTimeUTCMS}); }, &LobbyManager::Read,
        [this] { Report(Error::LobbyAPI_GetChat_TimeOut); });
}

void LobbyManager::Stop() {
    for (PacketLoop* loop : {&mCreateLobbyLoop, &mJoinLobbyLoop, &mStartLobbyLoop, &mLeaveLobbyLoop,
                             &mPingLobbyLoop, &mGetPlayersLoop, &mPostChatLoop, &mGetChatLoop})
        loop->Stop();
    mAction = LobbyManagerAction::None;
    mRequest = {};
    mListener = nullptr;
    mOnStarted = mOnLeft = nullptr;
    mLobby = nullptr;
    mMessages.clear();
}

// ---- Commands

bool LobbyManager::Begin(LobbyRequest inRequest) {
    if (!inRequest.IsValid() || mAuth.GetAuthStatus() != AuthAPIStatus::Authed ||
        mAction != LobbyManagerAction::None)
        return false;
    mAction = LobbyManagerAction::EnterLobby;
    mRequest = std::move(inRequest);
    mListener = mRequest.listener;
    return true;
}

bool LobbyManager::TryCreateLobby(CreateLobbyRequest inRequest) {
    bool areParametersValid = std::ranges::none_of(
        inRequest.parameters, [](const LobbyParameter& each) { return each.key.empty(); });
    if (!areParametersValid || inRequest.gameModeType < 0 || !Begin(inRequest)) return false;
    mCreate = {std::move(inRequest.parameters), inRequest.gameModeType};
    return mCreateLobbyLoop.Start();
}

bool LobbyManager::TryJoinLobby(std::string inLobbyCode, LobbyRequest inRequest) {
    if (inLobbyCode.empty() || !Begin(std::move(inRequest))) return false;
    mJoinCode = std::move(inLobbyCode);
    return mJoinLobbyLoop.Start();
}

bool LobbyManager::TrySyncLobby(int64_t inLobbyID, std::string inLobbyCode, LobbyRequest inRequest) {
    if (inLobbyID < 0 || inLobbyCode.empty() || !Begin(std::move(inRequest))) return false;
    Enter(inLobbyID, std::move(inLobbyCode));
    return true;
}

bool LobbyManager::StartLobby(std::function<void()> inOnStarted) {
    const LobbyPlayer* player = mLobby ? mLobby->GetClientPlayer() : nullptr;
    if (!player || !player->isHost || !mLobby->CanHostStart() || mAction != LobbyManagerAction::None)
        return false;
    mAction = LobbyManagerAction::StartLobby;
    mOnStarted = std::move(inOnStarted);
    return mStartLobbyLoop.Start();
}

bool LobbyManager::LeaveLobby(std::function<void()> inOnLeft) {
    if (!mLobby || mAction != LobbyManagerAction::None) return false;
    mAction = LobbyManagerAction::LeaveLobby;
    mOnLeft = std::move(inOnLeft);
    return mLeaveLobbyLoop.Start();
}

bool LobbyManager::SendChatMessage(std::string inMessage) {
    if (!mLobby || mAction != LobbyManagerAction::None || inMessage.empty() ||
        Text::Length(inMessage) > maxMessageLength || mMessages.size() == maxMessages)
        return false;
    mMessages.push_back({std::move(inMessage), mNextActionID++});
    mPostChatLoop.Start();
    return true;
}

// ---- Answers. Whoever is told of something may have stopped us: then there is no lobby any more.

void LobbyManager::Enter(int64_t inLobbyID, std::string inLobbyCode) {
    mLobby = std::make_shared<LobbyData>(inLobbyID, std::move(inLobbyCode), mAuth.GetAuthData().playfabID);
    mPingLobbyLoop.Start();
}

void LobbyManager::Refuse(Error inError) {
    auto onError = std::move(mRequest.onError);
    Stop();
    if (onError) onError(inError);
}

void LobbyManager::Report(Error inError) {
    if (mListener) mListener->OnError(inError);
}

bool LobbyManager::Read(const RSPCreateLobby& inAnswer) {
    if (inAnswer.response == RSPCreateLobbyStatus::Success)
        Enter(inAnswer.lobbyUniqueID, inAnswer.lobbyCode);
    else
        Refuse(ErrorUtility::ToError(inAnswer.response));
    return true;
}

bool LobbyManager::Read(const RSPJoinLobby& inAnswer) {
    if (inAnswer.response == LobbyPlayerJoinResponse::Success ||
        inAnswer.response == LobbyPlayerJoinResponse::Failed_AlreadyInLobby)
        Enter(inAnswer.lobbyUniqueID, mJoinCode);
    else
        Refuse(ErrorUtility::ToError(inAnswer.response));
    return true;
}

bool LobbyManager::Read(const RSPStartLobby& inAnswer) {
    switch (inAnswer.response) {
    case RSPStartLobbyStatus::Success:
    case RSPStartLobbyStatus::Failed_InProgress:
    case RSPStartLobbyStatus::Failed_LobbyStarted:
        mAction = LobbyManagerAction::None;
        if (auto onStarted = std::exchange(mOnStarted, nullptr)) onStarted();
        break;
    default:
        Report(ErrorUtility::ToError(inAnswer.response));
    }
    return true;
}

bool LobbyManager::Read(const RSPLeaveLobby& inAnswer) {
    auto onLeft = std::move(mOnLeft);
    ILobbyListener* listener = mListener;
    Stop();
    if (inAnswer.response == LobbyPlayerLeaveResponse::Success) {
        if (onLeft) onLeft();
    } else if (listener) {
        listener->OnError(ErrorUtility::ToError(inAnswer.response));
    }
    return true;
}

bool LobbyManager::Read(const PONG_Lobby& inPong) {
    auto lobby = mLobby;
    if (!lobby) return true;
    lobby->mPong = inPong;
    if (!lobby->mIsSyncing) {
        mListener->OnDataUpdate(*lobby);
        if (mLobby != lobby) return true;
        ILobbyListener* listener = mListener;
        if (lobby->HasLobbyStarted() && !std::exchange(lobby->mHasToldStart, true)) {
            if (lobby->HasLobbyFinished()) {
                Stop();
                listener->OnError(Error::LobbyAPI_StartLobby_Failed_LobbyFailToStart);
                return true;
            }
            listener->OnLobbyStart();
        } else if (lobby->HasLobbyFinished()) {
            Stop();
            listener->OnLobbyEnd();
            return true;
        }
        if (mLobby != lobby) return true;
    }
    if (lobby->NeedsChat()) mGetChatLoop.Start();
    if (lobby->NeedsPlayers()) mGetPlayersLoop.Start();
    if (lobby->mIsSyncing && !lobby->NeedsChat() && !lobby->NeedsPlayers()) FinishSync();
    return true;
}

void LobbyManager::FinishSync() {
    auto lobby = mLobby;
    lobby->mIsSyncing = false;
    mAction = LobbyManagerAction::None;
    if (auto onSuccess = std::exchange(mRequest, {}).onSuccess) onSuccess(*lobby);
}

// So that the way in doesn't wait for the next regular pong.
void LobbyManager::PingWhenSynced() {
    if (!mLobby || !mLobby->mIsSyncing || mLobby->NeedsChat() || mLobby->NeedsPlayers()) return;
    mPackets.Send(PING_Lobby{mPackets.GetSession().pingNumbers.Next()});
}

bool LobbyManager::Read(const RSPGetLobbyPlayers& inAnswer) {
    auto lobby = mLobby;
    if (!lobby) return true;
    std::vector<LobbyPlayer> before = std::exchange(lobby->mPlayers, inAnswer.players);
    lobby->mPlayersTimeUTCMS = std::max(lobby->mPlayersTimeUTCMS, inAnswer.serverTimeUTCMS);
    auto tell = [&](const std::vector<LobbyPlayer>& who, const std::vector<LobbyPlayer>& without,
                    void (ILobbyListener::*event)(const LobbyPlayer&)) {
        for (const LobbyPlayer& player : who)
            if (mLobby == lobby && !std::ranges::count(without, player.playerID, &LobbyPlayer::playerID))
                (mListener->*event)(player);
    };
    tell(before, inAnswer.players, &ILobbyListener::OnPlayerLeave);
    tell(inAnswer.players, before, &ILobbyListener::OnPlayerJoin);
    if (mLobby == lobby) TellChat();
    PingWhenSynced();
    return true;
}

bool LobbyManager::Read(const RSPPostLobbyChat& inAnswer) {
    auto sent = std::erase_if(
        mMessages, [&](const PendingMessage& message) { return message.actionID == inAnswer.actionID; });
    if (sent && inAnswer.response == RSPPostLobbyChatStatus::Success) mGetChatLoop.Start();
    return mMessages.empty();
}

bool LobbyManager::Read(const RSPGetLobbyChat& inAnswer) {
    if (!mLobby) return true;
    for (const LobbyChatEntry& entry : inAnswer.chatEntries) {
        if (!entry.IsValid() || entry.id <= mLobby->mLastChatID) continue;
        mLobby->mLastChatID = entry.id;
        mLobby->mNewChat.push_back(entry);
    }
    mLobby->mChatTimeUTCMS = std::max(mLobby->mChatTimeUTCMS, inAnswer.lastEntryUpdateTimeUTCMS);
    if (inAnswer.hasMoreChatEntries && !inAnswer.chatEntries.empty())
        mPackets.Send(ORDGetLobbyChat{mLobby->mChatTimeUTCMS});
    TellChat();
    PingWhenSynced();
    return !inAnswer.hasMoreChatEntries;
}

void LobbyManager::TellChat() {
    auto lobby = mLobby;
    for (const LobbyChatMessage& message : lobby->TakeChat())
        if (mLobby == lobby) mListener->OnNewChatMessageReceived(message);
}
