/*
 * Carries a player's lobby session over an unreliable packet link. Commands check their
 * preconditions, store what is to be sent and start a resending loop; the answers arrive in the
 * Read overloads. A command that changes the session holds mAction, and entering a lobby holds it
 * until the first sync is over. From then on the regular pong drives everything: its timestamps
 * are compared with those of the local copy, and whatever is behind is fetched. Listener callbacks
 * may call Stop, so the code after them compares mLobby with a copy taken before.
 */
#include "net/online/LobbyManager.h"

#include "net/online/AuthManager.h"
#include "platform/base/Text.h"

namespace {

// Pauses between two sends of the same request: fastMS for starting and leaving, askMS for the
// question about the current lobby, slowMS for everything else, the regular ping included.
constexpr int64_t fastMS = 2000, askMS = 2500, slowMS = 5000;

}

// Collects the parts by their place, so their order of arrival doesn't matter: of three parts, 2,
// 0, 1 still gives the players of 0, 1 and 2 in this order.
std::optional<RSPGetLobbyPlayers> LobbyPlayerTransaction::TryComplete(const RSPGetLobbyPlayers& inPart) {
    // A part with another total or a place outside 0 to mTotal - 1 is ignored, and a repeated one
    // doesn't replace the first. So the size of the map counts different valid places, and
    // reaching mTotal means that none is missing.
    if (inPart.total == mTotal && inPart.index >= 0 && inPart.index < mTotal)
        mMessages.try_emplace(inPart.index, inPart);
    if (std::ssize(mMessages) < mTotal) return std::nullopt;
    // The fields besides the players, such as the server time, are taken from part 0. The map
    // can't be empty here, as LobbyData makes transactions only for totals of 2 or more.
    RSPGetLobbyPlayers whole = mMessages.begin()->second;
    whole.players.clear();
    for (const auto& [index, part] : mMessages)
        whole.players.insert(whole.players.end(), part.players.begin(), part.players.end());
    return whole;
}

std::optional<RSPGetLobbyPlayers> LobbyData::TryComplete(const RSPGetLobbyPlayers& inPart) {
    // Such an answer is the whole list already and needs no transaction.
    if (inPart.transactionID == -1 || inPart.total < 2) return inPart;
    int64_t now = Utility::SteadyMilliseconds();
    // The age counts from the first part and later parts don't extend it: a list begun at 1,000 ms
    // is dropped from 31,000 ms on. This comes before the search, so that a late part begins a new
    // list instead of completing a stale one.
    mTransactions.remove_if([=](const auto& each) { return each.HasTimedOut(now); });
    auto transaction = std::ranges::find(mTransactions, inPart.transactionID, &LobbyPlayerTransaction::GetID);
    // The constructor notes just the ID, the total and the time. The part itself is stored by the
    // TryComplete call below, for the first part as for the others.
    if (transaction == mTransactions.end())
        transaction = mTransactions.emplace(mTransactions.end(), inPart, now);
    auto whole = transaction->TryComplete(inPart);
    if (whole) mTransactions.erase(transaction);
    return whole;
}

// The pointer leads into mPlayers and is valid only until the next list of players replaces it, so
// don't keep it.
const LobbyPlayer* LobbyData::FindPlayer(int64_t inPlayerID) const {
    auto found = std::ranges::find(mPlayers, inPlayerID, &LobbyPlayer::playerID);
    return found != mPlayers.end() ? &*found : nullptr;
}
const LobbyPlayer* LobbyData::GetClientPlayer() const {
    auto found = std::ranges::find(mPlayers, mOwnPlayfabID, &LobbyPlayer::playfabID);
    return found != mPlayers.end() ? &*found : nullptr;
}

// Keeps one entry per key. With "a" from time 100 known, "b" from time 90 is dropped and "b" from
// 110 replaces it. The result decides whether the listener hears of it.
bool LobbyData::Take(const LobbyParameter& inParameter) {
    if (inParameter.key.empty()) return false;
    auto known = std::ranges::find(mParameters, inParameter.key, &LobbyParameter::key);
    if (known == mParameters.end())
        mParameters.push_back(inParameter);
    else if (known->value != inParameter.value && known->serverTimeUTCMS < inParameter.serverTimeUTCMS)
        *known = inParameter;
    else
        return false;
    return true;
}

// Chat and players are fetched separately, so a message can be here before its author. It then
// stays in mNewChat until a later call finds the player. The messages hold copies of the players,
// so they outlast a change of the list.
std::vector<LobbyChatMessage> LobbyData::TakeChat() {
    std::vector<LobbyChatMessage> messages;
    std::erase_if(mNewChat, [&](const LobbyChatEntry& entry) {
        const LobbyPlayer* player = FindPlayer(entry.playerID);
        if (player) messages.push_back({*player, entry.message, entry.serverTimeUTCMS});
        return player;
    });
    return messages;
}

// Ties a loop to one type of answer: its message ID selects the packets, and inRead gets the
// extracted message. inRead returns false as long as further answers are awaited.
template <class Answer>
PacketLoop LobbyManager::CreateLoop(int64_t inIntervalMS, std::function<void()> inSend,
                                    bool (LobbyManager::*inRead)(const Answer&),
                                    std::function<void()> inTimeout, PacketLoopMode inMode) {
    // A send limit of 0 means no limit, which the endless ping needs.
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

// The loops are built once here and started by the commands and answers. Their send functions read
// the members at the moment of sending, so a resend carries the current join code, timestamps or
// queue, not those from the start of the loop.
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
    // This send function and those for chat and parameters use mLobby without a check. They may
    // run only while there is a lobby, which is why Stop halts the loops.
    mGetPlayersLoop = CreateLoop<RSPGetLobbyPlayers>(
        slowMS, [this] { mPackets.Send(ORDGetLobbyPlayers{mLobby->mPlayersTimeUTCMS}); }, &LobbyManager::Read,
        [this] { Report(Error::LobbyAPI_GetPlayers_TimeOut); });
    // Each round sends all orders that are still unanswered, here as for parameters, kicks and
    // bans. Their action IDs tell which one an answer belongs to.
    mPostChatLoop = CreateLoop<RSPPostLobbyChat>(
        slowMS, [this] { SendAll(mMessages); }, &LobbyManager::Read,
        [this] { Report(Error::LobbyAPI_PostChat_TimeOut); });
    mGetChatLoop = CreateLoop<RSPGetLobbyChat>(
        slowMS, [this] { mPackets.Send(ORDGetLobbyChat{mLobby->mChatTimeUTCMS}); }, &LobbyManager::Read,
        [this] { Report(Error::LobbyAPI_GetChat_TimeOut); });
    mSetParameterLoop = CreateLoop<RSPSetLobbyParameter>(
        slowMS, [this] { SendAll(mParameters); }, &LobbyManager::Read,
        [this] { Report(Error::LobbyAPI_SetParameter_TimeOut); });
    mGetParametersLoop = CreateLoop<RSPGetLobbyParameters>(
        slowMS, [this] { mPackets.Send(ORDGetLobbyParameters{mLobby->mParametersTimeUTCMS}); },
        &LobbyManager::Read, [this] { Report(Error::LobbyAPI_GetParameter_TimeOut); });
    mKickPlayerLoop = CreateLoop<RSPKickPlayerLobby>(
        slowMS, [this] { SendAll(mKicks); }, &LobbyManager::Read,
        [this] { Report(Error::LobbyAPI_KickPlayer_TimeOut); });
    mBanPlayerLoop = CreateLoop<RSPBanPlayerLobby>(
        slowMS, [this] { SendAll(mBans); }, &LobbyManager::Read,
        [this] { Report(Error::LobbyAPI_BanPlayer_TimeOut); });
    // This question needs no lobby and so has no listener; a timeout goes to the callback given
    // with it.
    mGetLobbyLoop = CreateLoop<RSPGetLobbyDetails>(
        askMS, [this] { mPackets.Send(ORDGetLobbyDetails()); }, &LobbyManager::Read,
        [this] {
            mAction = LobbyManagerAction::None;
            mOnLobbyError(Error::LobbyAPI_GetLobby_TimeOut);
        });
}

// Clears the callbacks as well, so whoever still has to call one must take it out first, as Refuse
// and the answer to leaving do. mNextActionID goes on counting, so that a late answer to an old
// order can't match a new one.
void LobbyManager::Stop() {
    for (PacketLoop* loop :
         {&mCreateLobbyLoop, &mJoinLobbyLoop, &mStartLobbyLoop, &mLeaveLobbyLoop, &mPingLobbyLoop,
          &mGetPlayersLoop, &mPostChatLoop, &mGetChatLoop, &mSetParameterLoop, &mGetParametersLoop,
          &mKickPlayerLoop, &mBanPlayerLoop, &mGetLobbyLoop})
        loop->Stop();
    mAction = LobbyManagerAction::None;
    mRequest = {};
    mListener = nullptr;
    mOnStarted = mOnLeft = nullptr;
    mLobby = nullptr;
    mOnLobbyFound = nullptr;
    mOnLobbyError = nullptr;
    mMessages.clear();
    mParameters.clear();
    mKicks.clear();
    mBans.clear();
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
    // Begin changes the state, so it comes last, after all checks that can still refuse. It gets a
    // copy of the request, because the parameters are needed below.
    if (!areParametersValid || inRequest.gameModeType < 0 || !Begin(inRequest)) return false;
    mCreate = {std::move(inRequest.parameters), inRequest.gameModeType};
    return mCreateLobbyLoop.Start();
}

bool LobbyManager::TryJoinLobby(std::string inLobbyCode, LobbyRequest inRequest) {
    if (inLobbyCode.empty() || !Begin(std::move(inRequest))) return false;
    mJoinCode = std::move(inLobbyCode);
    return mJoinLobbyLoop.Start();
}

// The player is in the lobby already, so no order is sent. It goes straight to the sync, which
// ends as it does after creating or joining.
bool LobbyManager::TrySyncLobby(int64_t inLobbyID, std::string inLobbyCode, LobbyRequest inRequest) {
    if (inLobbyID < 0 || inLobbyCode.empty() || !Begin(std::move(inRequest))) return false;
    Enter(inLobbyID, std::move(inLobbyCode));
    return true;
}

bool LobbyManager::StartLobby(std::function<void()> inOnStarted) {
    // The client's own player is unknown until a list of players has arrived, and until then the
    // start is refused.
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
    // Called by whichever comes first: the answer to the order, or a pong saying that the lobby
    // has finished.
    mOnLeft = std::move(inOnLeft);
    return mLeaveLobbyLoop.Start();
}

// False during the first sync too, since mAction is still EnterLobby then. The limit itself is
// allowed: a message of 100 letters passes, one of 101 doesn't.
bool LobbyManager::IsReadyFor(const std::string& inText, size_t inLongest) const {
    return mLobby && mAction == LobbyManagerAction::None && !inText.empty() &&
           Text::Length(inText) <= inLongest;
}

// True means that the message is queued. It gets into the chat when it is fetched back from the
// server, not here.
bool LobbyManager::SendChatMessage(std::string inMessage) {
    if (!IsReadyFor(inMessage, maxMessageLength) || mMessages.size() == maxMessages) return false;
    mMessages.push_back({std::move(inMessage), mNextActionID++});
    mPostChatLoop.Start();
    return true;
}

bool LobbyManager::UpdateLobbyParameter(std::string inKey, std::string inValue) {
    // The key must not be empty, but the value may be.
    if (!IsReadyFor(inKey, maxParameterLength) || Text::Length(inValue) > maxParameterLength ||
        mParameters.size() == maxParameters)
        return false;
    // The last one counts.
    std::erase_if(mParameters,
                  [&](const ORDSetLobbyParameter& order) { return order.parameter.key == inKey; });
    // The new order gets its own ID. If order 3 for a key is replaced by order 4, a late answer to
    // 3 finds nothing to remove, and 4 is still sent until it is answered itself.
    mParameters.push_back(
        {{std::move(inKey), std::move(inValue), Utility::GetCurrentTimeUTCMilliseconds()}, mNextActionID++});
    mSetParameterLoop.Start();
    return true;
}

// Serves kicks and bans alike. Both queues are searched, so a player with a waiting kick can't be
// banned until that is answered, and the other way round.
template <class Order>
bool LobbyManager::Remove(std::string inPlayfabID, Pending<Order>& ioOrders, PacketLoop& ioLoop) {
    if (!IsReadyFor(inPlayfabID, maxPlayerPlayfabIDLength) || ioOrders.size() == maxPlayers ||
        std::ranges::count(mKicks, inPlayfabID, &ORDKickPlayerLobby::playfabID) ||
        std::ranges::count(mBans, inPlayfabID, &ORDBanPlayerLobby::playfabID))
        return false;
    ioOrders.push_back({std::move(inPlayfabID), mNextActionID++});
    ioLoop.Start();
    return true;
}

bool LobbyManager::KickPlayer(std::string inPlayfabID) {
    return Remove(std::move(inPlayfabID), mKicks, mKickPlayerLoop);
}
bool LobbyManager::BanPlayer(std::string inPlayfabID) {
    return Remove(std::move(inPlayfabID), mBans, mBanPlayerLoop);
}

bool LobbyManager::TryGetLobby(OnLobbyFound inOnFound, std::function<void(Error)> inOnError) {
    if (!inOnFound || !inOnError || mAuth.GetAuthStatus() != AuthAPIStatus::Authed ||
        mAction != LobbyManagerAction::None)
        return false;
    mAction = LobbyManagerAction::GetLobby;
    mOnLobbyFound = std::move(inOnFound);
    mOnLobbyError = std::move(inOnError);
    return mGetLobbyLoop.Start();
}

// ---- Answers. Each callback may have called Stop: then there is no lobby any more.

void LobbyManager::Enter(int64_t inLobbyID, std::string inLobbyCode) {
    mLobby = std::make_shared<LobbyData>(inLobbyID, std::move(inLobbyCode), mAuth.GetAuthData().playfabID);
    mPingLobbyLoop.Start();
}

void LobbyManager::Refuse(Error inError) {
    // Stop empties mRequest, so the callback is taken out before. It runs last, when everything is
    // reset, and can therefore begin a new request.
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
    // Being in the lobby already counts as success. That also covers a resent order whose first
    // copy worked while its answer got lost.
    if (inAnswer.response == LobbyPlayerJoinResponse::Success ||
        inAnswer.response == LobbyPlayerJoinResponse::Failed_AlreadyInLobby)
        Enter(inAnswer.lobbyUniqueID, mJoinCode);
    else
        Refuse(ErrorUtility::ToError(inAnswer.response));
    return true;
}

bool LobbyManager::Read(const RSPStartLobby& inAnswer) {
    switch (inAnswer.response) {
    // A start that is under way or done is what the caller wanted, so these answers count as
    // success too.
    case RSPStartLobbyStatus::Success:
    case RSPStartLobbyStatus::Failed_InProgress:
    case RSPStartLobbyStatus::Failed_LobbyStarted:
        // The command is over before the callback runs, so the callback can give the next one.
        mAction = LobbyManagerAction::None;
        if (auto onStarted = std::exchange(mOnStarted, nullptr)) onStarted();
        break;
    default:
        Report(ErrorUtility::ToError(inAnswer.response));
    }
    return true;
}

bool LobbyManager::Read(const RSPLeaveLobby& inAnswer) {
    // Stop clears both, so they are saved first. The lobby is dropped whatever the answer says;
    // the answer decides just who is told.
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
    // The copy keeps the data alive if a callback calls Stop, and shows by comparison whether the
    // session is still the same.
    auto lobby = mLobby;
    if (!lobby) return true;
    lobby->mPong = inPong;
    lobby->mLastUpdateTimeUTCMS = Utility::GetCurrentTimeUTCMilliseconds();
    // During the first sync the listener gets no updates and no start or end from here. A match
    // that is already running is reported by the next pong after the sync.
    if (!lobby->mIsSyncing) {
        mListener->OnDataUpdate(*lobby);
        if (mLobby != lobby) return true;
        ILobbyListener* listener = mListener;
        // The start is told once. Going from Starting to Running gives OnLobbyStart, and a later
        // finished status gives OnLobbyEnd. If the first started status seen is already a finished
        // one, the match never ran for this client and it gets an error instead.
        if (lobby->HasLobbyStarted() && !std::exchange(lobby->mHasToldStart, true)) {
            if (lobby->HasLobbyFinished()) {
                Stop();
                listener->OnError(Error::LobbyAPI_StartLobby_Failed_LobbyFailToStart);
                return true;
            }
            listener->OnLobbyStart();
        } else if (lobby->HasLobbyFinished()) {
            auto onLeft = std::move(mOnLeft); // if the player was leaving the lobby, that is done now
            Stop();
            onLeft ? onLeft() : listener->OnLobbyEnd();
            return true;
        }
        if (mLobby != lobby) return true;
    }
    // Each part is fetched if the server's time for it is later than the local one. With equal
    // times nothing is asked.
    if (lobby->NeedsChat()) mGetChatLoop.Start();
    if (lobby->NeedsParameters()) mGetParametersLoop.Start();
    if (lobby->NeedsPlayers()) mGetPlayersLoop.Start();
    // The sync ends here and nowhere else, by a pong that shows nothing newer than the local data.
    if (lobby->mIsSyncing && !lobby->NeedsAnything()) FinishSync();
    return true;
}

// mAction and mRequest are reset before the callback, so that it can use the lobby at once. The
// local copy keeps its argument valid even if it calls Stop.
void LobbyManager::FinishSync() {
    auto lobby = mLobby;
    lobby->mIsSyncing = false;
    mAction = LobbyManagerAction::None;
    if (auto onSuccess = std::exchange(mRequest, {}).onSuccess) onSuccess(*lobby);
}

// Asks for a pong at once, so that entering the lobby doesn't have to wait for the next regular one.
void LobbyManager::PingWhenSynced() {
    // The callers come here after callbacks, so the lobby may be gone. The check of the three
    // times lets just the last of the fetches send the ping.
    if (!mLobby || !mLobby->mIsSyncing || mLobby->NeedsAnything()) return;
    mPackets.Send(PING_Lobby{mPackets.GetSession().pingNumbers.Next()});
}

bool LobbyManager::Read(const RSPGetLobbyPlayers& inAnswer) {
    auto lobby = mLobby;
    if (!lobby) return true;
    auto answer = lobby->TryComplete(inAnswer);
    if (!answer) return false; // the other parts are on their way
    // The new list is in place before anyone is told, so callbacks see the current players.
    std::vector<LobbyPlayer> before = std::exchange(lobby->mPlayers, answer->players);
    lobby->mPlayersTimeUTCMS = std::max(lobby->mPlayersTimeUTCMS, answer->serverTimeUTCMS);
    // Tells of those in the first list who are missing in the second, by player ID. From players
    // 1, 2 to 2, 3 this gives a leave for 1 and a join for 3. With the first list, everyone counts
    // as joined.
    auto tell = [&](const std::vector<LobbyPlayer>& who, const std::vector<LobbyPlayer>& without,
                    void (ILobbyListener::*event)(const LobbyPlayer&)) {
        for (const LobbyPlayer& player : who)
            if (mLobby == lobby && !std::ranges::count(without, player.playerID, &LobbyPlayer::playerID))
                (mListener->*event)(player);
    };
    tell(before, answer->players, &ILobbyListener::OnPlayerLeave);
    tell(answer->players, before, &ILobbyListener::OnPlayerJoin);
    // Messages held back for unknown authors may be ready now.
    if (mLobby == lobby) TellChat();
    PingWhenSynced();
    return true;
}

bool LobbyManager::Read(const RSPPostLobbyChat& inAnswer) {
    // Stop empties the queue, so a late answer finds no order there and can't start a fetch
    // without a lobby. The same holds for parameters, kicks and bans.
    if (Finish(mMessages, inAnswer.actionID) && inAnswer.response == RSPPostLobbyChatStatus::Success)
        mGetChatLoop.Start();
    return mMessages.empty();
}

bool LobbyManager::Read(const RSPGetLobbyChat& inAnswer) {
    if (!mLobby) return true;
    for (const LobbyChatEntry& entry : inAnswer.chatEntries) {
        // IDs must rise, which filters out entries of repeated answers: after ID 7, another 6 or 7
        // is skipped and 8 is taken.
        if (!entry.IsValid() || entry.id <= mLobby->mLastChatID) continue;
        mLobby->mLastChatID = entry.id;
        mLobby->mChat.push_back(entry);
        mLobby->mNewChat.push_back(entry);
    }
    mLobby->mChatTimeUTCMS = std::max(mLobby->mChatTimeUTCMS, inAnswer.lastEntryUpdateTimeUTCMS);
    // Asks for the next page at once instead of waiting for the next round of the loop. The time
    // must have been moved on above, or the same page would be requested again.
    if (inAnswer.hasMoreChatEntries && !inAnswer.chatEntries.empty())
        mPackets.Send(ORDGetLobbyChat{mLobby->mChatTimeUTCMS});
    TellChat();
    PingWhenSynced();
    return !inAnswer.hasMoreChatEntries;
}

bool LobbyManager::Read(const RSPSetLobbyParameter& inAnswer) {
    if (Finish(mParameters, inAnswer.actionID) && inAnswer.response == RSPSetLobbyParameterStatus::Success)
        mGetParametersLoop.Start();
    return mParameters.empty();
}

bool LobbyManager::Read(const RSPGetLobbyParameters& inAnswer) {
    auto lobby = mLobby;
    if (!lobby) return true;
    lobby->mParametersTimeUTCMS = std::max(lobby->mParametersTimeUTCMS, inAnswer.lastEntryUpdateTimeUTCMS);
    // Each call can end the session, hence the check for every entry.
    for (const LobbyParameter& parameter : inAnswer.parameterEntries)
        if (mLobby == lobby && lobby->Take(parameter)) mListener->OnParameterUpdate(parameter);
    if (mLobby == lobby && inAnswer.hasMoreParameterEntries && !inAnswer.parameterEntries.empty())
        mPackets.Send(ORDGetLobbyParameters{lobby->mParametersTimeUTCMS});
    PingWhenSynced();
    return !inAnswer.hasMoreParameterEntries;
}

bool LobbyManager::Read(const RSPKickPlayerLobby& inAnswer) {
    // The list of players is fetched whatever the response was, and the listener hears of the
    // removal through it, as OnPlayerLeave.
    if (Finish(mKicks, inAnswer.actionID)) mGetPlayersLoop.Start();
    return mKicks.empty();
}

bool LobbyManager::Read(const RSPBanPlayerLobby& inAnswer) {
    if (Finish(mBans, inAnswer.actionID)) mGetPlayersLoop.Start();
    return mBans.empty();
}

bool LobbyManager::Read(const RSPGetLobbyDetails& inAnswer) {
    mAction = LobbyManagerAction::None;
    // Both callbacks are taken out before one is called, so that it can ask again without its new
    // callbacks being cleared afterwards.
    auto onFound = std::exchange(mOnLobbyFound, nullptr);
    auto onError = std::exchange(mOnLobbyError, nullptr);
    if (inAnswer.response == RSPGetLobbyStatus::Failed_InternalError)
        onError(Error::LobbyAPI_GetLobby_Failed_InternalError);
    else
        onFound(inAnswer.response == RSPGetLobbyStatus::Success ? std::optional(inAnswer.lobbyCode)
                                                                : std::nullopt);
    return true;
}

// Needs a lobby. The messages have left mNewChat before the first callback, so none is told twice;
// if a callback ends the session, the rest is dropped.
void LobbyManager::TellChat() {
    auto lobby = mLobby;
    for (const LobbyChatMessage& message : lobby->TakeChat())
        if (mLobby == lobby) mListener->OnNewChatMessageReceived(message);
}
