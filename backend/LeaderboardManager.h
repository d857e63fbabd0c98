#pragma once
// The leaderboards of all clubs and of the user's friends, and the rewards for the user's place when a month
// or a week has ended.

#include "backend/AzureFunctionName.h"
#include "career/BaseGameManager.h"
#include "competitions/LeaderboardTables.h"
#include "platform/base/DateTime.h"

#include <functional>
#include <set>

class LeaderboardManager : public BaseGameManager {
public:
    using Action = std::function<void()>;
    using OnResult = std::function<void(bool isFetched)>;
    // What the clubs are ranked by.
    CLASS_ENUM(LeaderboardType, XPMonthly, XPWeekly, HallOfFame, Fans, FriendsXP, FriendsFans,
               FootballerGoals, PlayersCash, AchievementPoints, StadiumLikes, Count)

    static constexpr int32_t maxResults = 50;

    void OnStart() override;
    void OnUpdate() override;

    LeaderboardTables tables;
    LeaderboardRewardsTables reputationRewardsTable, weeklyReputationRewardsTable;

    // Fetches all of them again. The result is false after an error, or if a fetch is already running.
    void GetLeaderboardsAsync(OnResult inOnResult);
    bool IsRunning() const { return mIsRunning; }
    // Whether the user has got a new friend since the tables of friends were fetched.
    bool LacksFriends() const;
    void CountStadiumLike(std::string_view inPlayfabID); // in the fetched table only

    // Rewards for the last period. The action is called once they are collected.
    bool IsMonthlyRewardAvailable() const { return mIsMonthlyRewardAvailable; }
    bool IsWeeklyRewardAvailable() const { return mIsWeeklyRewardAvailable; }
    void CollectLeaderboardReward(Action inOnCollected);

private:
    struct Board;
    struct Period;
    static const Board boards[];
    static const Period periods[];

    using OnAnswer = std::function<void(GetLeaderboardResult& ioAnswer)>;
    void Ask(const GetLeaderboardRequest& inRequest, OnAnswer inOnAnswer);
    void AskAround(const std::string& inStatistic, const std::string& inPlayfabID,
                   std::optional<int32_t> inVersion, OnAnswer inOnAnswer);
    void Finish(bool inIsFetched);

    void FetchBoard(const Board& inBoard);
    void FetchPreviousPeriod(const Period& inPeriod, int32_t inCurrentVersion);
    void PlaceUser(const Board& inBoard, const GetLeaderboardResult& inAnswer);
    LeaderboardRewardsUserData GetClaimed() const;

    std::set<AzureFunction> mRunning;
    OnResult mOnResult;
    DateTime mDay;        // of the last fetch
    int mFetch = 0;       // number of the current one
    int mOutstanding = 0; // answers it is still waiting for
    bool mIsRunning = false;
    bool mIsMonthlyRewardAvailable = false;
    bool mIsWeeklyRewardAvailable = false;
};
