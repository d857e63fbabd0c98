#pragma once
// One match between two players, as the game server sees it. It keeps the clock and the one list of orders,
// and says when it goes on. How it ended it asks both games; only where they don't agree it has the match
// played again. Home is side 0.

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
        std::function<bool(int side)> isThere; // his game gives signs of life, also while it loads
        std::function<void(int side, const MessageView& message)> send;
        // Again and again until it has arrived.
        std::function<void(int side, const MessageView& message)> sendCertainly;
        std::function<bool(int side, const NetworkSaveData& club)> isClubOf = [](int, const auto&) {
            return true;
        };
        // Whether his club has earned what he orders.
        std::function<bool(int side, const BaseStrategyOrder& order)> hasUnlocked = [](int, const auto&) {
            return true;
        };
        std::function<TrimmedMatchHistory(const RefereedMatch& match)> playAgain;
        // What the match counts for, whatever the games say.
        MatchType matchType = MatchType::FriendlyMatch;
        std::string sharedGroupID;
        // Once.
        std::function<void(const MultiplayerMatchEnd& result, bool hasMismatch)> onResult;
    };
    explicit ServerMatch(Settings inSettings) : mSettings(std::move(inSettings)) {}

    void Read(int inSide, const SaveDataSetup_Client& inMessage);
    void Read(int inSide, const LobbyReadyCheckMessage_Client& inMessage);
    // The latest is newer than all that he has said otherwise.
    void Read(int inSide, const MatchRegularUpdateMessage_Client& inMessage, bool inIsLatest = true);
    void Read(int inSide, const NewPlayerInputMessage_Client& inMessage);
    void Read(int inSide, const InputUpdateMessage_Client& inMessage);
    void Read(int inSide, const MatchCompleteResultMessage_Client& inMessage);
    void Read(int inSide, const MatchResultValidationCheck_Client& inMessage);
    void Read(int inSide, const ForfeitMatch_Client& inMessage);

    // Now and then: who has told his result need not wait for what becomes of it.
    void Update() {
        if (mFirstResultMS >= 0) TryDecideResult();
    }

    bool HasKickedOff() const { return mSides[0].heardMS >= 0 || mSides[1].heardMS >= 0; }
    // One may still be on his way.
    bool HasBegun() const { return mSides[0].clubSentMS >= 0 || mSides[1].clubSentMS >= 0; }
    bool IsOver() const { return HaveBoth(ReadyCheck::MatchResults); } // both have everything

private:
    static constexpr int64_t longestPatienceMS = 90'000;

    struct Side {
        std::shared_ptr<NetworkSaveData> club;
        int32_t rules = 0;       // the newest that his game knows
        int64_t clubSentMS = -1; // to the other one
        // When he asked first
        std::array<std::optional<int64_t>, Number(ReadyCheck::MatchResults) + 1> askedMS;
        float time = 0; // at which his game stands
        UserMatchState matchState = UserMatchState::WatchingMatch;
        int64_t heardMS = -1; // his last update; -1 before the first
        float pauseSeconds = 60;
        int64_t patienceMS = longestPatienceMS; // so long the other one waits for him still
        std::vector<Bytes> taken;               // his orders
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
    bool mHasBreakBegun = false, mHasBreakEnded = false; // for one of them at least
    std::vector<OrderPayload> mOrders;
    std::vector<std::shared_ptr<BaseStrategyOrder>> mHalfTimeOrders; // wait until both are there
    int64_t mFirstResultMS = -1;
    std::future<TrimmedMatchHistory> mReferee;
    MatchResultValidationResult mValidation = MatchResultValidationResult::Running;
    std::shared_ptr<MultiplayerMatchEnd> mResult; // counts once the validation is complete
    bool mHasMismatch = false;
    ForfeitMatch_Server mForfeit; // of nobody, mostly
};
