/*
 * Keeps a match in step with the other player's game through the server. Before kick-off it
 * delivers the club, waits for the opponent and passes the ready checks. During the match, regular
 * updates tell the server's time and its number of orders; missing orders are fetched, and the
 * known time moves on only when all orders up to it are here. GetAllowedMaxSimulationTime turns
 * that into the limit for the simulation. Own orders go out one by one and come back by the same
 * way as the opponent's. At the end the result is posted and its validation awaited.
 */
#include "net/online/MatchNetworkManager.h"

#include "data/OnlinePlayDesignData.h"
#include "match/base/MatchClub.h"
#include "match/engine/SimDesignData.h"
#include "net/framework/LogsAPI.h"
#include "net/messages/LobbyMessages.h"
#include "net/messages/OrderPayloads.h"

namespace {

// Pauses between two sends: about three updates a second, one request a second, and five seconds
// for the club.
constexpr int64_t updateMS = 333, askMS = 1000, clubMS = 5000;

}

MatchNetworkManager::MatchNetworkManager(PacketAPI& inPackets, Match inMatch)
    : mPackets(inPackets), mMatch(std::move(inMatch)) {
    mOnLobbyNotFound =
        mPackets.Listen<RSPLobbyNotFound>([this](const RSPLobbyNotFound&, const PacketHeader&) {
            // Without a request under way the message is ignored.
            if (mLoops.empty()) return;
            Stop();
            mMatch.onLobbyNotFound();
        });
    mOnForfeit = mPackets.Listen<ForfeitMatch_Server>(
        [this](const ForfeitMatch_Server& forfeit, const PacketHeader&) { mMatch.onForfeit(forfeit); });
}

template <class Answer>
void MatchNetworkManager::Ask(int64_t inIntervalMS, std::function<void()> inSend,
                              std::function<bool(const Answer&)> inRead) {
    // Finished loops are cleared away when the next request is made. This can happen inside the
    // callback of another one, through SendNextOrder or FollowClock.
    mLoops.remove_if([](const PacketLoop& loop) { return !loop.IsRunning(); });
    mLoops
        .emplace_back(mPackets.CreateLoop(
            {.mode = PacketLoopMode::UntilReceived,
             // Never gives up: once the server can be reached again, it tells what has become of the match.
             .timeoutMaxSendCounter = 0,
             .sendIntervalMS = inIntervalMS,
             .validReceivedMessageIds = {static_cast<int16_t>(Answer::messageId)},
             .onSend = std::move(inSend),
             .onReceive =
                 [read = std::move(inRead)](const PacketExtractor& packet) {
                     Answer answer;
                     packet.ExtractMessage(answer);
                     return read(answer);
                 },
             .onTimeout = [] {}}))
        .Start();
}

// ---- The way to kick-off

void MatchNetworkManager::SendClub(std::shared_ptr<NetworkSaveData> inClub, std::function<void()> inOnSent) {
    SaveDataSetup_Client club;
    club.saveData = std::move(inClub);
    // The newest rules that this game knows travel as text in the message field.
    club.message = std::to_string(MatchInputs::newestRules);
    Ask<SaveDataSetup_Ack_Server>(
        clubMS, [this, club] { mPackets.Send(club); },
        [inOnSent](const SaveDataSetup_Ack_Server&) {
            inOnSent();
            return true;
        });
}

void MatchNetworkManager::AwaitOpponent(
    std::function<void(const OpponentSaveDataSetup_Server&)> inOnOpponent) {
    LobbyReadyCheckMessage_Client ready;
    ready.readyFor = ReadyCheck::LobbyReady;
    Ask<OpponentSaveDataSetup_Server>(
        askMS, [this, ready] { mPackets.Send(ready); },
        [this, inOnOpponent](const OpponentSaveDataSetup_Server& setup) {
            // Set before the callback, so that it can rely on the rules already.
            mRules = ReadRules(setup);
            inOnOpponent(setup);
            return true;
        });
}

void MatchNetworkManager::AskReady(ReadyCheck inCheck, std::function<void()> inOnReady) {
    LobbyReadyCheckMessage_Client ready;
    ready.readyFor = inCheck;
    Ask<LobbyReadyCheckMessage_Server>(
        askMS, [this, ready] { mPackets.Send(ready); },
        [this, inCheck, inOnReady](const LobbyReadyCheckMessage_Server& answer) {
            // All ready checks share one type of answer, so a late one for an earlier check can
            // arrive here.
            if (answer.readyFor != inCheck) return false; // to another request
            if (inCheck == ReadyCheck::HalfTimeReady) {
                // Orders given in the break are due right after it, so the match waits for the next update.
                mAhead.clear();
                // The offset is added again in GetAllowedMaxSimulationTime, so the limit becomes
                // the time of the last update at most. With an offset of 2 and an update at 45,
                // the known time falls to 43 and the limit is 45.
                mKnownTime = std::min(mKnownTime, mUpdate.matchTime - SimDesignData::messageTimeOffset);
            }
            inOnReady();
            return true;
        });
}

// ---- The match

void MatchNetworkManager::StartUpdates() {
    Ask<MatchRegularUpdateMessage_Server>(
        updateMS,
        [this] {
            MatchRegularUpdateMessage_Client update;
            update.matchTime = mMatch.getTime();
            update.matchState = mMatch.getMatchState();
            mPackets.Send(update);
        },
        [this](const MatchRegularUpdateMessage_Server& update) {
            Read(update);
            // False keeps the loop going for the whole match, as every update is followed by
            // another.
            return false;
        });
}

void MatchNetworkManager::Read(const MatchRegularUpdateMessage_Server& inUpdate) {
    // Datagrams overtake each other; the clock doesn't go back.
    if (inUpdate.matchTime < mUpdate.matchTime || inUpdate.playerInputCount < mUpdate.playerInputCount)
        return;
    mUpdate = inUpdate;
    // Notes that up to this time the server had so many orders. FollowClock uses the note once as
    // many have been taken here.
    mAhead.push_back({mUpdate.matchTime, mUpdate.playerInputCount});
    FollowClock();
}

// Moves on to the last time for which all orders are here: the next one may be due at once.
void MatchNetworkManager::FollowClock() {
    // With 2 orders taken and the notes 10 s/2, 11 s/2 and 12 s/3, the known time moves to 11 s.
    // The last note stays and makes the code fetch the third order.
    for (; !mAhead.empty() && mAhead.front().orders <= std::ssize(mTaken); mAhead.pop_front())
        mKnownTime = mAhead.front().time;
    if (!mAhead.empty()) FetchOrders();
}

void MatchNetworkManager::FetchOrders() {
    // One fetch at a time; later updates just add to mAhead meanwhile.
    if (std::exchange(mIsFetching, true)) return;
    auto from = static_cast<int32_t>(mTaken.size());
    Ask<InputUpdateMessage_Server>(
        askMS,
        [this, from] {
            InputUpdateMessage_Client request;
            request.inputCount = from;
            mPackets.Send(request);
        },
        [this](const InputUpdateMessage_Server& answer) {
            // This may be a repeated answer to an earlier request: only new orders count.
            bool isNew = false;
            for (const OrderPayload& order : answer.orders) {
                // An order counts as taken before it is read. One that can't be read is thus still
                // counted, and the clock doesn't wait for it forever.
                if (!mTaken.insert(order.payload).second) continue;
                isNew = true;
                AddOrder(order);
            }
            if (!isNew) return false;
            // Must come before FollowClock, which may have to start the next fetch and would be
            // turned away by the flag.
            mIsFetching = false;
            FollowClock();
            return true;
        });
}

void MatchNetworkManager::AddOrder(const OrderPayload& inPayload) {
    try {
        auto order = OrderPayloads::Read(inPayload);
        // Checked before the order can change mInputID or reach the match.
        if (order->teamID != 0 && order->teamID != 1) throw VAVException("An order for nobody");
        // After a restart, the player's own orders go on with the next number.
        mInputID = std::max(mInputID, order->orderID + 1);
        mMatch.addOrder(std::move(order));
    } catch (const std::exception&) {
        // Both games drop it.
        LogsAPI::Print(LogsLevel::Error, "Could not parse order correctly.");
    }
}

// The order isn't executed here: both games do that when it comes back.
void MatchNetworkManager::SendOrder(std::shared_ptr<BaseStrategyOrder> inOrder) {
    inOrder->orderID = mInputID;
    NewPlayerInputMessage_Client input;
    input.clientOrderID = mInputID++;
    input.order = OrderPayloads::Write(*inOrder);
    mToSend.push_back(std::move(input));
    // Starts the chain only if the queue was empty. Otherwise an order is still waiting for its
    // answer, and that answer sends the next one.
    if (mToSend.size() == 1) SendNextOrder();
}

// One after the other, as some build on the one before.
void MatchNetworkManager::SendNextOrder() {
    Ask<NewPlayerInputMessage_Server>(
        askMS, [this] { mPackets.Send(mToSend.front()); },
        [this](const NewPlayerInputMessage_Server& answer) {
            // A repeated answer to the order before must not remove this one. The front stays in
            // the queue until its own number comes back, so resends carry the same order.
            if (answer.clientOrderID != mToSend.front().clientOrderID) return false;
            mToSend.pop_front();
            if (!mToSend.empty()) SendNextOrder();
            return true;
        });
}

void MatchNetworkManager::SendForfeit(int32_t inGoals) {
    ForfeitMatch_Client forfeit;
    forfeit.goals = inGoals;
    // The answer just ends the resending here; the match hears of it through mOnForfeit.
    Ask<ForfeitMatch_Server>(
        askMS, [this, forfeit] { mPackets.Send(forfeit); }, [](const ForfeitMatch_Server&) { return true; });
}

float MatchNetworkManager::GetAllowedMaxSimulationTime() const {
    // If all orders up to 40 are here and the offset is 2, the match may run to 42 and then has to
    // wait.
    return mKnownTime + SimDesignData::messageTimeOffset;
}

PlayerConnectionStatus MatchNetworkManager::GetStatus(int inTeam) const {
    // A negative team becomes a huge number and fails the range check, so it gets the default, as
    // does a team without an entry in the last update.
    auto team = static_cast<size_t>(inTeam);
    return team < mUpdate.playerStatus.size() ? mUpdate.playerStatus[team]
                                              : PlayerConnectionStatus::Connected;
}

float MatchNetworkManager::GetPlayerPauseTimer(int inTeam) const {
    auto team = static_cast<size_t>(inTeam);
    // Without an entry, the full time allowed per half is given.
    return team < mUpdate.playersPauseTimer.size()
               ? mUpdate.playersPauseTimer[team]
               : PlayFabInterfaces::LobbyInstanceDesignData::Instance().tacticalChangesTimerPerHalf;
}

// ---- The result

void MatchNetworkManager::PostResult(const MatchCompleteResultMessage_Client& inResult,
                                     std::function<void()> inOnPosted) {
    Ask<MatchCompleteResultMessage_Server>(
        askMS, [this, result = inResult] { mPackets.Send(result); },
        [inOnPosted](const MatchCompleteResultMessage_Server&) {
            inOnPosted();
            return true;
        });
}

void MatchNetworkManager::CheckResult(std::function<void(std::optional<bool>)> inOnResult) {
    Ask<MatchResultValidationCheck_Server>(
        askMS, [this] { mPackets.Send(MatchResultValidationCheck_Client()); },
        [inOnResult](const MatchResultValidationCheck_Server& answer) {
            // Still being checked, so it asks again.
            if (answer.result == MatchResultValidationResult::Running) return false;
            bool isKnown = answer.result == MatchResultValidationResult::Complete;
            // Empty means that the check ended without a valid result, which is not the same as a
            // defeat.
            inOnResult(isKnown ? std::optional(answer.hasWon) : std::nullopt);
            return true;
        });
}
