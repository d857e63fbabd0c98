#pragma once
// A club's runs in events.

#include "economy/RewardItemData.h"
#include "match/session/MatchData.h"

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
    int32_t currentWins = 0;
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
};

struct EventsUserData : PlayfabData {
    std::vector<EventsUserTrophyData> trophies;
    std::vector<EventUserData> activeEvents; // ended ones too, until the backend drops them
    DERIVED_RECORD(EventsUserData, PlayfabData, trophies, activeEvents)
};
