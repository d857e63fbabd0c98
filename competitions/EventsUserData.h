#pragma once
// A club's runs in events.

#include "competitions/EventsDatabase.h"
#include "match/session/MatchData.h"
#include "platform/base/DateTime.h"

struct EventsUserTrophyData : PlayfabData {
    std::string eventID;
    int32_t wins = 0;
    DERIVED_RECORD(EventsUserTrophyData, PlayfabData, eventID, wins)
};

// A prize that was drawn for a match.
struct EventRandomisePrizeData : PlayfabData {
    int32_t match = 0;
    RewardItemType itemType = RewardItemType::SC;
    int32_t id = 0;
    DERIVED_RECORD(EventRandomisePrizeData, PlayfabData, match, itemType, id)
};

// Matches are counted from 1.
struct EventUserData : PlayfabData {
    std::string uniqueID; // of this run
    std::string eventID;  // in the events database
    int64_t startDateUTC = 0;
    int64_t endDateUTC = 0;
    int32_t currentWins = 0;     // below 0 until the user has joined
    int32_t remainingTokens = 0; // attempts left
    std::vector<int32_t> claimedRewards;
    std::vector<int32_t> claimedVips;
    std::vector<int32_t> unlockedPremiums;
    std::vector<MatchData> matchData;
    std::vector<EventRandomisePrizeData> randomisePrizeData;
    std::shared_ptr<RewardItemData> finalReward;
    DERIVED_RECORD(EventUserData, PlayfabData, uniqueID, eventID, startDateUTC, endDateUTC, currentWins,
                   remainingTokens, claimedRewards, claimedVips, unlockedPremiums, matchData,
                   randomisePrizeData, finalReward)

    static constexpr int32_t tokenCount = 3;

    bool HasJoined() const { return currentWins >= 0; }
    // Also true for some hours before it starts.
    bool IsActive(DateTime inNow, float inHoursInAdvance) const;
    bool IsOver(DateTime inNow) const { return inNow.ticks > endDateUTC; }

    // For the matches won so far, or for one match. Rewards of the VIP pass only count with `inHasVIPPass`.
    using Rewards = std::vector<RewardItemData>;
    bool HasUnclaimedRewards(bool inHasVIPPass) const;
    Rewards GetUnclaimedRewards(const EventsDatabaseEntry& inEvent, bool inHasVIPPass) const;
    Rewards GetUnclaimedRewards(const EventsDatabaseEntry& inEvent, int32_t inMatch, bool inHasVIPPass) const;

    // If an item's id isn't a number, the backend draws the item when the match is won. Empty until then.
    std::optional<RewardItemData> GetDrawnReward(const RewardItemData& inReward, int32_t inMatch) const;
    std::optional<RewardItemData> GetFinalReward(const EventsDatabaseEntry& inEvent) const;
};

struct EventsUserData : PlayfabData {
    std::vector<EventsUserTrophyData> trophies;
    std::vector<EventUserData> activeEvents; // ended ones too, until the backend drops them
    DERIVED_RECORD(EventsUserData, PlayfabData, trophies, activeEvents)

    // Null if there is none.
    const EventUserData* GetEvent(std::string_view inUniqueID) const;
    EventUserData* GetEvent(std::string_view inUniqueID);
    const EventUserData* GetMostRecentActiveEvent(DateTime inNow, float inHoursInAdvance) const;

    std::vector<const EventUserData*> GetPastEventsWithUnclaimedRewards(DateTime inNow,
                                                                        bool inHasVIPPass) const;
};
