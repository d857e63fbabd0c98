#pragma once
// Rewards for career experience, for leaderboard positions, and from sponsors.

#include "competitions/LeaderboardRewardEntry.h"
#include "data/TitleData.h"

namespace PlayFabInterfaces {

struct CareerXPDesignData : SharedTitleData<CareerXPDesignData> {
    int32_t initialCareerXPLevel = 2;
    int32_t xpGain_MatchLoss = 10;
    int32_t xpGain_MatchDraw = 10;
    int32_t xpGain_MatchWin = 30;
    // The kits and emblems that only the career road gives.
    std::vector<int32_t> uniqueKitIDs = {11,  15,  19,  21,  27,  28,  59,  62,  78,  86,
                                         94,  106, 122, 130, 152, 180, 194, 195, 197, 199,
                                         215, 216, 221, 224, 225, 243, 244, 246};
    std::vector<int32_t> uniqueBadgeIDs = {3,  9,  13, 15, 17, 19, 26, 28, 30, 42, 43, 44,
                                           49, 54, 58, 59, 61, 62, 66, 69, 71, 74, 79, 80};
    int32_t totalCashAmount = 5000;
    int32_t totalInfluenceAmount = 10;

    // Read by nothing
    int32_t amountOfSubLevels = 3;
    int32_t amountOfDilemmas = 1;
    int32_t amountOfTopLevels = 1;

    DERIVED_RECORD(CareerXPDesignData, TitleData, initialCareerXPLevel, xpGain_MatchLoss, xpGain_MatchDraw,
                   xpGain_MatchWin, uniqueKitIDs, uniqueBadgeIDs, totalCashAmount, totalInfluenceAmount,
                   amountOfSubLevels, amountOfDilemmas, amountOfTopLevels)
};

struct ReputationRewardsDesignData : SharedTitleData<ReputationRewardsDesignData> {
    std::vector<LeaderboardRewardEntry> rewards = {
        {0, 5, 0, 400}, {5, 10, 0, 200}, {10, 25, 0, 100}, {25, 50, 0, 30}, {50, 75, 0, 10}};
    DERIVED_RECORD(ReputationRewardsDesignData, TitleData, rewards)
};

struct ReputationWeeklyRewardsDesignData
    : SharedTitleData<ReputationWeeklyRewardsDesignData, ReputationRewardsDesignData> {
    ReputationWeeklyRewardsDesignData() {
        rewards = {{0, 5, 0, 200}, {5, 10, 0, 100}, {10, 25, 0, 30}, {25, 50, 0, 10}, {50, 75, 0, 5}};
    }
    DERIVED_RECORD(ReputationWeeklyRewardsDesignData, ReputationRewardsDesignData)
};

struct SponsorsDesignData : SharedTitleData<SponsorsDesignData> {
    // The icon for an amount of money: the index of the last threshold that it reaches.
    int32_t GetMoneyAmountIndex(int32_t inMoney) const;

    std::vector<int32_t> moneyIconsAmount = {0, 5000, 10000};
    float principalBonusPercentage = 0.4f; // of the bonus, for the main target; the others share the rest
    DERIVED_RECORD(SponsorsDesignData, TitleData, moneyIconsAmount, principalBonusPercentage)
};

}
