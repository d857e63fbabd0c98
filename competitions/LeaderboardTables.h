#pragma once
// What the leaderboards showed when they were last fetched, and what a place in them brings.

#include "competitions/LeaderboardRewardEntry.h"
#include "competitions/LeaderboardRewardsUserData.h"
#include "platform/kits/backend/BackendTypes.h"

struct LeaderboardTableEntry : PlayerLeaderboardEntry {
    bool IsVIP() const { return HasTag("VIP_True"); }
    bool IsPreReg() const { return HasTag("PreReg_True"); }

private:
    bool HasTag(std::string_view inTag) const;
};

// Null or none until they are fetched.
struct LeaderboardTables {
    using Entries = std::optional<std::vector<LeaderboardTableEntry>>;
    using Entry = std::optional<LeaderboardTableEntry>;

    Entries reputationEntries, reputationWeeklyEntries, reputationHOFEntries, friendsReputationEntries;
    Entries fansEntries, friendsFansEntries, stadiumLikesEntries;
    // The user's own
    Entry playerReputationEntry, playerReputationWeeklyEntry, playerReputationHOFEntry,
        playerFriendsReputationEntry;
    Entry playerFansEntry, playerFriendsFansEntry, playerStadiumLikesEntries;
    int32_t reputationPlayerCount = 0, reputationWeeklyPlayerCount = 0;
    // The period that has ended
    Entry previousPlayerReputationEntry, previousPlayerWeeklyReputationEntry;
    int32_t previousReputationPlayerCount = 0, previousWeeklyReputationPlayerCount = 0;
    int32_t lastFriendsLeaderboardVersion = -1; // the period that the friends' tables are of

    // The counts are no smaller than what is there.
    void Validate();
    // Of a hundred clubs, the how-manieth one is: 1 to 100. Positions count from 0.
    static int GetPercentage(int32_t inPosition, int32_t inCount);
    // The same for the user. 100 until it is known; then the current one is asked for.
    int GetCurrentLeaderboardPosition(LeaderboardRewardType inType) const;
    int GetPreviousLeaderboardPosition(LeaderboardRewardType inType) const;
    // From the first of the tables that has one; null if none has.
    const PlayerProfileModel* GetProfileForUser(std::string_view inPlayfabID) const;
};

struct LeaderboardRewardsTables {
    std::vector<LeaderboardRewardEntry> allRewards;

    const LeaderboardRewardEntry* GetReward(int inPercentage) const; // null if that is too far behind
};
