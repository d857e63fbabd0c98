#pragma once
// The leaderboards as they were last fetched, and the rewards for places in them.

#include "competitions/LeaderboardRewardEntry.h"
#include "competitions/LeaderboardRewardsUserData.h"
#include "platform/kits/backend/BackendTypes.h"

struct LeaderboardTableEntry : PlayerLeaderboardEntry {
    bool IsVIP() const { return HasTag("VIP_True"); }
    bool IsPreReg() const { return HasTag("PreReg_True"); }

private:
    bool HasTag(std::string_view inTag) const;
};

// All of them are empty until they are fetched.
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
    int32_t lastFriendsLeaderboardVersion = -1; // period of the friends' tables

    // Makes sure that the counts are no smaller than the tables.
    void Validate();
    // The position as a percentage of all clubs, 1 to 100. Positions count from 0.
    static int GetPercentage(int32_t inPosition, int32_t inCount);
    // The same for the user. Until the boards are fetched, the first returns 100 and starts a fetch, and the
    // second returns 1.
    int GetCurrentLeaderboardPosition(LeaderboardRewardType inType) const;
    int GetPreviousLeaderboardPosition(LeaderboardRewardType inType) const;
    // The profile from the first table that has one; null if none does.
    const PlayerProfileModel* GetProfileForUser(std::string_view inPlayfabID) const;
};

struct LeaderboardRewardsTables {
    std::vector<LeaderboardRewardEntry> allRewards;

    const LeaderboardRewardEntry* GetReward(int inPercentage) const; // null for a place without a reward
};
