#include "server/game/ServerMatch.h"

#include "match/session/FrameHashes.h"
#include "net/framework/LogsAPI.h"
#include "net/messages/OrderPayloads.h"
#include "platform/base/BackgroundWork.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr int64_t silenceMS = 5000; // then the clock no longer waits for a side
// For a side that is there but falls behind, the clock only waits as long as `patienceMS` lasts. Each match
// minute adds this much to it; a game needs about a second for one.
constexpr float patienceMSPerMinute = 3000;
constexpr int64_t clubAgainMS = 16'000;    // a message that must arrive is given up a little earlier
constexpr int64_t secondResultMS = 30'000; // how long the other side may take to report its own
constexpr float pauseSecondsPerHalf = 60;
// In match minutes. Games may run `aheadOfClock` ahead of the clock, which stays `behindPlayers` behind the
// slower one: then they neither hurry nor wait.
constexpr float aheadOfClock = 1.5f, behindPlayers = 0.5f;
constexpr float lastMinutes = 85;   // no match ends earlier
constexpr size_t mostOrders = 1000; // of each side
constexpr size_t ordersInMessage = 14;

// Null for an order that no game would write like this.
std::shared_ptr<BaseStrategyOrder> Read(const OrderPayload& inOrder) {
    try {
        auto order = OrderPayloads::Read(inOrder);
        return OrderPayloads::Write(*order)->payload == inOrder.payload ? order : nullptr;
    } catch (const std::exception&) {
        return nullptr;
    }
}

// Reserves count as well, since the screens show them in one list with the bench.
bool IsFromBench(const BaseStrategyOrder& inOrder, const NetworkSaveData* inClub) {
    auto* change = dynamic_cast<const SubstitutionOrder*>(&inOrder);
    if (!change) return true;
    auto holds = [&](const auto& list) {
        return std::ranges::count(list, change->newDatabaseID, &NetworkFootballerUserData::id) > 0;
    };
    return inClub &&
           (holds(inClub->squadUserData.subFootballers) || holds(inClub->squadUserData.reserveFootballers));
}

}

bool ServerMatch::IsConnected(const Side& inSide) const {
    bool hasKickedOff = inSide.heardMS >= 0;
    if (!hasKickedOff) return mSettings.isThere(&inSide == &mSides[0] ? 0 : 1);
    return mSettings.clock() - inSide.heardMS < silenceMS;
}

bool ServerMatch::IsWaitedFor(const Side& inSide) const {
    return IsConnected(inSide) && inSide.patienceMS > 0;
}

// What the other side is told: its game stands still while this one makes changes.
UserMatchState ServerMatch::GetMatchState(const Side& inSide) const {
    return IsConnected(inSide) && inSide.pauseSeconds > 0 ? inSide.matchState : UserMatchState::WatchingMatch;
}

// ---- The way to kick-off

void ServerMatch::Read(int inSide, const SaveDataSetup_Client& inMessage) {
    if (!inMessage.saveData) return;
    // The club can't change any more once the other side has it.
    if (mSides[inSide].clubSentMS < 0) {
        if (!mSettings.isClubOf(inSide, *inMessage.saveData))
            return LogsAPI::Print(LogsLevel::Warning, mSettings.playfabIDs[inSide] + " has no such club");
        mSides[inSide].club = inMessage.saveData;
        mSides[inSide].rules = ReadRules(inMessage);
    }
    mSettings.send(inSide, SaveDataSetup_Ack_Server());
}

void ServerMatch::SendClub(int inTo) {
    Side& other = mSides[1 - inTo];
    int64_t now = mSettings.clock();
    if (!mSides[0].club || !mSides[1].club || (other.clubSentMS >= 0 && now - other.clubSentMS < clubAgainMS))
        return;
    other.clubSentMS = now;
    OpponentSaveDataSetup_Server setup;
    setup.seed = mSettings.seed;
    setup.homePlayfabID = mSettings.playfabIDs[0];
    setup.awayPlayfabID = mSettings.playfabIDs[1];
    setup.opponentSaveData = other.club;
    setup.message = std::to_string(GetRules());
    mSettings.sendCertainly(inTo, setup);
}

void ServerMatch::Answer(int inSide, ReadyCheck inCheck) {
    LobbyReadyCheckMessage_Server answer;
    answer.readyFor = inCheck;
    mSettings.send(inSide, answer);
}

void ServerMatch::Read(int inSide, const LobbyReadyCheckMessage_Client& inMessage) {
    ReadyCheck check = inMessage.readyFor;
    if (check <= ReadyCheck::None || check > ReadyCheck::MatchResults) return;
    auto& askedMS = mSides[inSide].askedMS[Number(check)];
    bool isNew = !askedMS;
    if (isNew) askedMS = mSettings.clock();
    const Side& other = mSides[1 - inSide];
    switch (check) {
    case ReadyCheck::LobbyReady:
        return SendClub(inSide);
    case ReadyCheck::HalfTimeStart:
        if (isNew && HaveBoth(check)) ReleaseHalfTimeOrders();
        return Answer(inSide, check);
    case ReadyCheck::MatchIntroReady:
    case ReadyCheck::HalfTimeReady:
        // Both sides go on together, or one alone if the other is gone. A side that asks again has lost the
        // answer.
        if (HaveBoth(check)) {
            if (isNew) {
                Answer(1 - inSide, check);
                if (check == ReadyCheck::HalfTimeReady) EndBreak();
            }
            Answer(inSide, check);
        } else if (!IsConnected(other) || mSettings.clock() - *askedMS > longestPatienceMS) {
            ReleaseHalfTimeOrders(); // a side that comes back skips the break
            if (check == ReadyCheck::HalfTimeReady) EndBreak();
            Answer(inSide, check);
        }
        return;
    default:
        return Answer(inSide, check);
    }
}

// Each half has its own time for changes, whether both begin it or one alone.
void ServerMatch::EndBreak() {
    if (std::exchange(mHasBreakEnded, true)) return;
    for (Side& side : mSides) {
        side.pauseSeconds = pauseSecondsPerHalf;
        side.patienceMS = longestPatienceMS;
    }
}

// Once one side has reported the result, no orders are taken: a late one from the other side would change the
// match.
bool ServerMatch::IsPlayed() const {
    return mForfeit.side >= 0 ||
           std::ranges::any_of(mSides, [](const Side& side) { return side.result != nullptr; });
}

void ServerMatch::ReleaseHalfTimeOrders() {
    if (IsPlayed()) return;
    for (const auto& order : std::exchange(mHalfTimeOrders, {}))
        Add(*order);
}

// ---- The clock

// Neither side can hold up the other for ever, be it by stopping or by going on too slowly.
void ServerMatch::MoveOn(Side& ioSide, Side& ioOther, float inTime) {
    int64_t now = mSettings.clock();
    int64_t passedMS = ioSide.heardMS < 0 ? 0 : now - ioSide.heardMS;
    ioSide.heardMS = now;
    if (ioSide.matchState == UserMatchState::InMenus)
        ioSide.pauseSeconds = std::max(0.0f, ioSide.pauseSeconds - static_cast<float>(passedMS) / 1000);
    // Time for changes has a limit of its own.
    if (ioOther.time < ioSide.time && GetMatchState(ioOther) != UserMatchState::InMenus)
        ioOther.patienceMS -= std::min(passedMS, silenceMS); // if it was longer, this side itself was away
    float minutes = std::max(0.0f, inTime - ioSide.time);
    ioSide.time += minutes;
    ioSide.patienceMS =
        std::min(longestPatienceMS, ioSide.patienceMS + static_cast<int64_t>(minutes * patienceMSPerMinute));
}

void ServerMatch::Read(int inSide, const MatchRegularUpdateMessage_Client& inMessage, bool inIsLatest) {
    Side& side = mSides[inSide];
    Side& other = mSides[1 - inSide];
    // No game can be further than the clock allows.
    float time = std::min(inMessage.matchTime, mTime + aheadOfClock);
    bool hasStopped = side.heardMS >= 0 && time == side.time;
    MoveOn(side, other, time);
    side.matchState = inMessage.matchState;

    float slower = IsWaitedFor(other) ? std::min(side.time, other.time) : side.time;
    mTime = std::max(mTime, slower - behindPlayers);
    // Changes in the break are dated by the clock, which therefore has to have left the first half. Only the
    // latest message counts: an older one that arrives late may tell of a moment in which the game had to
    // wait.
    if (!mHasBreakBegun && inIsLatest && hasStopped && side.askedMS[Number(ReadyCheck::HalfTimeStart)]) {
        mHasBreakBegun = true;
        mTime = std::max(mTime, side.time);
    }

    MatchRegularUpdateMessage_Server answer;
    answer.matchTime = mTime;
    answer.playerInputCount = static_cast<int32_t>(mOrders.size());
    answer.opponentMatchState = GetMatchState(other);
    for (const Side& each : mSides) {
        answer.playersPauseTimer.push_back(each.pauseSeconds);
        answer.playerStatus.push_back(IsConnected(each) ? PlayerConnectionStatus::Connected
                                                        : PlayerConnectionStatus::Disconnected);
    }
    mSettings.send(inSide, answer);
    if (mForfeit.side >= 0) mSettings.send(inSide, mForfeit); // until the game has ended
}

// ---- Orders

// The time that no game has passed yet. In the break they stand still.
float ServerMatch::GetFarthestTime() const { return IsBreak() ? mTime : mTime + aheadOfClock; }

// What has been seen can't change: an order that comes late, over a bad connection or from a tunnel, takes
// effect now. Each order gets a number, by which games recognise it.
void ServerMatch::Add(BaseStrategyOrder& ioOrder) {
    Fix earliest = Fix::FromFloat(GetFarthestTime());
    if (ioOrder.GetTimeStamp() < earliest) ioOrder.SetTimeStamp(earliest);
    // Only in the break does a substitute come on at once. In play, the footballer whom he replaces might
    // have the ball.
    if (auto* change = dynamic_cast<SubstitutionOrder*>(&ioOrder))
        change->isHalfTimeOrder &= IsBreak() && ioOrder.GetTimeStamp() < earliest + aheadOfClock;
    ioOrder.orderID = static_cast<int32_t>(mOrders.size());
    mOrders.push_back(*OrderPayloads::Write(ioOrder));
}

void ServerMatch::Read(int inSide, const NewPlayerInputMessage_Client& inMessage) {
    if (!inMessage.order) return;
    const OrderPayload& order = *inMessage.order;
    std::vector<Bytes>& taken = mSides[inSide].taken;
    // Compared by content: after a restart a game may use the same number for another order.
    if (!std::ranges::count(taken, order.payload) && !IsPlayed()) {
        // Nobody orders for the other side, or so much that the list grows for ever.
        if (auto read = ::Read(order); read && read->teamID == inSide && taken.size() < mostOrders &&
                                       IsFromBench(*read, mSides[inSide].club.get()) &&
                                       mSettings.hasUnlocked(inSide, *read)) {
            taken.push_back(order.payload);
            // Half-time talks are held back until the break: a game that gets one earlier would skip it.
            auto* talk = dynamic_cast<const HalfTimeTacticOrder*>(read.get());
            if (talk && !talk->isFirstHalfPick && !mHasBreakEnded && !HaveBoth(ReadyCheck::HalfTimeStart))
                mHalfTimeOrders.push_back(read);
            else
                Add(*read);
        }
    }
    NewPlayerInputMessage_Server answer;
    answer.clientOrderID = inMessage.clientOrderID;
    mSettings.send(inSide, answer);
}

void ServerMatch::Read(int inSide, const InputUpdateMessage_Client& inMessage) {
    InputUpdateMessage_Server answer;
    auto first = static_cast<size_t>(std::max(0, inMessage.inputCount));
    for (size_t i = first; i < std::min(mOrders.size(), first + ordersInMessage); i++)
        answer.orders.push_back(mOrders[i]);
    mSettings.send(inSide, answer);
}

// ---- The result

void ServerMatch::Read(int inSide, const MatchCompleteResultMessage_Client& inMessage) {
    if (!inMessage.resultsRequest || !inMessage.resultsRequest->matchHistoryEntry || !mSides[0].club ||
        !mSides[1].club)
        return;
    const TrimmedMatchHistory& history = *inMessage.resultsRequest->matchHistoryEntry;
    if (history.homePlayfabID != mSettings.playfabIDs[0] || history.awayPlayfabID != mSettings.playfabIDs[1])
        return; // of another match
    // Nobody can report a result early: whoever could work out how the match goes on would end it while
    // leading.
    if (mSides[inSide].time <= lastMinutes && mForfeit.side < 0) return;
    if (!mSides[inSide].result) {
        mSides[inSide].result = inMessage.resultsRequest;
        mSides[inSide].frameHashes = inMessage.frameHashes;
    }
    if (mFirstResultMS < 0) mFirstResultMS = mSettings.clock();
    if (!TryDecideResult()) return; // the game asks again
    MatchCompleteResultMessage_Server answer;
    answer.hasResultMismatch = mHasMismatch;
    mSettings.send(inSide, answer);
}

// The result of one game alone can't be trusted: then the match is played again.
bool ServerMatch::TryDecideResult() {
    if (mValidation != MatchResultValidationResult::Running) return true;
    const auto &home = mSides[0].result, &away = mSides[1].result;
    if ((!home || !away) && mSettings.clock() - mFirstResultMS < secondResultMS) return false;
    if (home && away && DoAgree()) {
        mResult = std::make_shared<MultiplayerMatchEnd>(*home);
    } else {
        if (!mReferee.valid()) PlayAgain();
        if (mReferee.wait_for(std::chrono::seconds(0)) != std::future_status::ready) return false;
        mResult = std::make_shared<MultiplayerMatchEnd>(home ? *home : *away);
        try {
            TakeRefereesResult(mReferee.get());
        } catch (const std::exception& failure) {
            // The clubs can't play, though no real game sends such clubs. Then neither result counts.
            LogsAPI::Print(LogsLevel::Error, std::string("A match can't be played again: ") + failure.what());
            mValidation = MatchResultValidationResult::Error;
            return mHasMismatch = true;
        }
    }
    Publish();
    return true;
}

void ServerMatch::Publish() {
    mResult->matchType = mSettings.matchType;
    mResult->sharedGroupID = mSettings.sharedGroupID;
    mSettings.onResult(*mResult, mHasMismatch); // where that fails, it is tried again
    mValidation = MatchResultValidationResult::Complete;
}

// A side alone can only decide the match against itself.
void ServerMatch::Read(int inSide, const ForfeitMatch_Client& inMessage) {
    // The opponent wins by `leastGoals`, or by as many as they led by, which only the games know. The limit
    // keeps anybody from giving away a goal difference.
    constexpr int32_t leastGoals = 3, mostGoals = 10;
    if (HasKickedOff() && !IsPlayed() && mValidation == MatchResultValidationResult::Running) {
        int32_t goals = std::clamp(inMessage.goals, leastGoals, mostGoals);
        mResult = std::make_shared<MultiplayerMatchEnd>();
        mResult->matchHistoryEntry = std::make_shared<TrimmedMatchHistory>(
            TrimmedMatchHistory{.homePlayfabID = mSettings.playfabIDs[0],
                                .awayPlayfabID = mSettings.playfabIDs[1],
                                .homeScore = inSide == 0 ? 0 : goals,
                                .awayScore = inSide == 0 ? goals : 0});
        Publish();
        mForfeit.side = inSide;
        mForfeit.goals = goals;
    }
    if (mForfeit.side >= 0) mSettings.send(inSide, mForfeit);
}

void ServerMatch::TakeRefereesResult(const TrimmedMatchHistory& inPlayed) {
    for (size_t i = 0; i < mSides.size(); i++) {
        const auto& told = mSides[i].result;
        if (!told || told->matchHistoryEntry->Compare(inPlayed)) continue;
        mHasMismatch = true;
        LogsAPI::Print(LogsLevel::Error,
                       fmt::format("{} tells of {}:{}, but it was {}:{}; seed {}", mSettings.playfabIDs[i],
                                   told->matchHistoryEntry->homeScore, told->matchHistoryEntry->awayScore,
                                   inPlayed.homeScore, inPlayed.awayScore, mSettings.seed));
    }
    auto history = std::make_shared<TrimmedMatchHistory>(*mResult->matchHistoryEntry);
    history->homeScore = inPlayed.homeScore;
    history->awayScore = inPlayed.awayScore;
    history->penaltiesResult = inPlayed.penaltiesResult;
    mResult->matchHistoryEntry = history;
}

bool ServerMatch::DoAgree() const {
    int frame = FrameHashes::FindDifference(mSides[0].frameHashes, mSides[1].frameHashes);
    if (frame == FrameHashes::none &&
        mSides[0].result->matchHistoryEntry->Compare(*mSides[1].result->matchHistoryEntry))
        return true;
    LogsAPI::Print(
        LogsLevel::Error,
        fmt::format("Two games have played different matches; seed {}, {} and {}, first different frame {}",
                    mSettings.seed, mSettings.playfabIDs[0], mSettings.playfabIDs[1], frame));
    return false;
}

void ServerMatch::PlayAgain() {
    RefereedMatch match{.playfabIDs = mSettings.playfabIDs,
                        .clubs = {mSides[0].club, mSides[1].club},
                        .seed = mSettings.seed,
                        .rules = GetRules(),
                        .orders = mOrders,
                        .requiresPenalties = IsNeverDrawn(mSettings.matchType)};
    for (const Side& side : mSides) // otherwise only the games know whether the round needs a winner
        match.requiresPenalties |= side.result && side.result->matchHistoryEntry->penaltiesResult;
    auto work = std::make_shared<BackgroundWork>();
    mReferee = std::async(std::launch::async,
                          [playAgain = mSettings.playAgain, match = std::move(match), work]() mutable {
                              auto untilPlayed = std::move(work);
                              return playAgain(match);
                          });
}

void ServerMatch::Read(int inSide, const MatchResultValidationCheck_Client&) {
    MatchResultValidationCheck_Server answer;
    answer.result = mValidation;
    if (mValidation == MatchResultValidationResult::Complete)
        answer.hasWon = mResult->matchHistoryEntry->GetWinner() == mSettings.playfabIDs[inSide];
    mSettings.send(inSide, answer);
}
