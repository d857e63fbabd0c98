#pragma once
// One match between two players, as the game server sees it. It keeps the clock and the common list of
// orders, and says when the match goes on. Both games report how it ended; only if they don't agree does the
// server have the match played again. Home is side 0.

#include "net/framework/MessageBase.h"
#include "net/messages/MatchMessages.h"
#include "server/game/MatchReferee.h"

#include <functional>
#include <future>
#include <optional>

class BaseStrategyOrder;

class ServerMatch {
public:
    struct Settings {
        std::array<std::string, 2> playfabIDs;
        int32_t seed = 0;
        std::function<int64_t()> clock;        // milliseconds
        std::function<bool(int side)> isThere; // the game responds, even while it loads
        std::function<void(int side, const MessageView& message)> send;
        // Repeats the message until it has arrived.
        std::function<void(int side, const MessageView& message)> sendCertainly;
        std::function<bool(int side, const NetworkSaveData& club)> isClubOf = [](int, const auto&) {
            return true;
        };
        // Whether the club has unlocked what is ordered.
        std::function<bool(int side, const BaseStrategyOrder& order)> hasUnlocked = [](int, const auto&) {
            return true;
        };
        std::function<TrimmedMatchHistory(const RefereedMatch& match)> playAgain;
        // What the match counts for, whatever the games say.
        MatchType matchType = MatchType::FriendlyMatch;
        std::string sharedGroupID;
        // Called once.
        std::function<void(const MultiplayerMatchEnd& result, bool hasMismatch)> onResult;
    };
    explicit ServerMatch(Settings inSettings) : mSettings(std::move(inSettings)) {}

    void Read(int inSide, const SaveDataSetup_Client& inMessage);
    void Read(int inSide, const LobbyReadyCheckMessage_Client& inMessage);
    // `inIsLatest` is false if a newer message from the same game has arrived before this one.
    void Read(int inSide, const MatchRegularUpdateMessage_Client& inMessage, bool inIsLatest = true);
    void Read(int inSide, const NewPlayerInputMessage_Client& inMessage);
    void Read(int inSide, const InputUpdateMessage_Client& inMessage);
    void Read(int inSide, const MatchCompleteResultMessage_Client& inMessage);
    void Read(int inSide, const MatchResultValidationCheck_Client& inMessage);
    void Read(int inSide, const ForfeitMatch_Client& inMessage);

    // To be called now and then, so that a result is decided even if the game that reported it is gone.
    void Update() {
        if (mFirstResultMS >= 0) TryDecideResult();
    }

    bool HasKickedOff() const { return mSides[0].heardMS >= 0 || mSides[1].heardMS >= 0; }
    // At least one game has been sent the other club; the other may still be waiting for it.
    bool HasBegun() const { return mSides[0].clubSentMS >= 0 || mSides[1].clubSentMS >= 0; }
    bool IsOver() const { return HaveBoth(ReadyCheck::MatchResults); } // both have everything

private:
    static constexpr int64_t longestPatienceMS = 90'000;

    struct Side {
        std::shared_ptr<NetworkSaveData> club;
        int32_t rules = 0;       // the newest that the game knows
        int64_t clubSentMS = -1; // when the other side was sent the club
        // When this side first asked for each check
        std::array<std::optional<int64_t>, Number(ReadyCheck::MatchResults) + 1> askedMS;
        float time = 0; // match minutes that the game has reached
        UserMatchState matchState = UserMatchState::WatchingMatch;
        int64_t heardMS = -1; // when the last update came; -1 before the first
        float pauseSeconds = 60;
        int64_t patienceMS = longestPatienceMS; // how long the other side will still wait for this one
        std::vector<Bytes> taken;               // the orders of this side
        std::shared_ptr<MultiplayerMatchEnd> result;
        std::vector<int32_t> frameHashes;
    };

    bool HaveBoth(ReadyCheck inCheck) const {
        return mSides[0].askedMS[Number(inCheck)] && mSides[1].askedMS[Number(inCheck)];
    }
    bool IsBreak() const { return mHasBreakBegun && !mHasBreakEnded; }
    bool IsConnected(const Side& inSide) const;
    bool IsWaitedFor(const Side& inSide) const;
    UserMatchState GetMatchState(const Side& inSide) const;
    void MoveOn(Side& ioSide, Side& ioOther, float inTime);
    void EndBreak();
    int32_t GetRules() const { return std::min(mSides[0].rules, mSides[1].rules); } // both games know them
    void SendClub(int inTo);
    void Answer(int inSide, ReadyCheck inCheck);
    bool IsPlayed() const;
    float GetFarthestTime() const;
    void Add(BaseStrategyOrder& ioOrder);
    void ReleaseHalfTimeOrders();
    bool TryDecideResult();
    bool DoAgree() const;
    void PlayAgain();
    void TakeRefereesResult(const TrimmedMatchHistory& inPlayed);
    void Publish();

    const Settings mSettings;
    std::array<Side, 2> mSides;
    float mTime = 0;
    bool mHasBreakBegun = false, mHasBreakEnded = false; // for at least one side
    std::vector<OrderPayload> mOrders;
    std::vector<std::shared_ptr<BaseStrategyOrder>> mHalfTimeOrders; // wait until both sides are in the break
    int64_t mFirstResultMS = -1;
    std::future<TrimmedMatchHistory> mReferee;
    MatchResultValidationResult mValidation = MatchResultValidationResult::Running;
    std::shared_ptr<MultiplayerMatchEnd> mResult; // counts once the validation is complete
    bool mHasMismatch = false;
    ForfeitMatch_Server mForfeit; // side -1 if nobody has given up
};
