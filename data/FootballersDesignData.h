#pragma once
// How footballers are rated, classified by their overall, released and boosted.

#include "club/FootballerTypes.h"
#include "club/SimplifiedMatchRating.h"
#include "data/TitleData.h"

namespace PlayFabInterfaces {

struct FootballersDesignData : SharedTitleData<FootballersDesignData> {
    // For an overall as it is shown to the user. A value beyond the table counts as common.
    Rarity GetRarity(int32_t inOverall) const;
    PackTier GetPackTier(int32_t inOverall) const;

    int32_t ratingHistoryLength = 10;
    int32_t ratingUIMaxValue = 10;
    int32_t cohesionModifier = 4; // points for each link between neighbours, twice for a pro
    int32_t statUIScale = 400;    // a stat of 1 is shown as this
    // A footballer's rating for a position, 0 to 1: good above the first value, average from the second on.
    float positionGoodRatingThreshold = 0.75f;
    float positionAverageRatingThreshold = 0.35f;
    // Money; by pack tier, despite the name.
    std::vector<int32_t> releaseRewardByRarity = {500, 500, 500, 500, 500, 500,  500,  500,
                                                  500, 500, 625, 750, 850, 1000, 1250, 1500};
    // The upper bounds of rarities are exclusive, those of pack tiers inclusive.
    std::vector<int32_t> rarityByOvrUpperBounds = {50, 61, 80, 125, 170, 1000};
    std::vector<int32_t> packTierByOvrUpperBounds = {49, 52,  56,  60,  62,  66,  70,  84,
                                                     92, 100, 130, 139, 150, 177, 188, 999};
    float playerTeamMatchFormBoost = 0.3f; // for the user's own footballers

    // Read by nothing
    float instantPurchaseDiscount01 = 0.5f;
    float ratingYellowCardPenalty = 0.05f;
    float ratingRedCardPenalty = 0.1f;
    float ratingMistakePenalty = 0.05f;
    float ratingGoalBonus = 0.2f;
    float ratingAssistBonus = 0.1f;
    float ratingGoalSavedBonus = 0.1f;
    float ratingStandardActionBonus = 0.1f;
    float ratingMajorityThreshold = 0.52f; // of the team's goals, or of its events of one kind
    float ratingMajorityBonus = 0.3f;
    float ratingMatchGoalDifferenceBonus = 0.05f; // for each goal
    std::vector<SimplifiedMatchRating> ratingSimplified;
    float preferedPositionAveragePenalty = 0.05f;
    float preferedPositionBadPenalty = 0.25f;
    float happyExperienceMultiplier = 1.1f;
    float unhappyExperienceMultiplier = 0.9f;
    std::vector<float> formMoraleImpact = {-0.25f, -0.2f,  -0.15f, -0.1f,  -0.05f, -0.01f,
                                           0,      0.025f, 0.05f,  0.075f, 0.1f};
    std::vector<float> formXPImpact = {0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0};
    std::vector<float> squadUsageExpectation = {0, 0.25f, 0.5f, 0.8f, 0.8f};
    std::vector<int32_t> squadUsageGracePeriod = {4, 2, 1, 0, 0};
    std::vector<int32_t> releaseExpByRarity = {1, 2, 2, 3, 4, 5};

    FootballersDesignData();
    DERIVED_RECORD(FootballersDesignData, TitleData, instantPurchaseDiscount01, ratingHistoryLength,
                   ratingUIMaxValue, cohesionModifier, ratingYellowCardPenalty, ratingRedCardPenalty,
                   ratingMistakePenalty, ratingGoalBonus, ratingAssistBonus, ratingGoalSavedBonus,
                   ratingStandardActionBonus, ratingMajorityThreshold, ratingMajorityBonus,
                   ratingMatchGoalDifferenceBonus, ratingSimplified, statUIScale, positionGoodRatingThreshold,
                   positionAverageRatingThreshold, preferedPositionAveragePenalty, preferedPositionBadPenalty,
                   happyExperienceMultiplier, unhappyExperienceMultiplier, formMoraleImpact, formXPImpact,
                   squadUsageExpectation, squadUsageGracePeriod, releaseExpByRarity, releaseRewardByRarity,
                   rarityByOvrUpperBounds, packTierByOvrUpperBounds, playerTeamMatchFormBoost)
};

// The footballers whose overall is raised or lowered this month.
struct FootballerGlobalData : SharedGlobalData<FootballerGlobalData> {
    int32_t monthlyOverallBoost = -25; // points of the shown overall
    std::vector<int32_t> footballersBoosted;

    // Read by nothing
    int32_t footballersBoostedPerMonth = 14;
    std::vector<int32_t> footballerPool = {0,  1,  2,   3,   4,   5,   6,   7,   8,   9,   10, 11, 12, 13,
                                           14, 15, 550, 551, 552, 553, 554, 555, 556, 557, 16, 17, 18, 19,
                                           20, 21, 22,  23,  24,  25,  26,  27,  28,  29,  30, 31};

    DERIVED_RECORD(FootballerGlobalData, GlobalData, footballersBoostedPerMonth, monthlyOverallBoost,
                   footballersBoosted, footballerPool)
};

}
