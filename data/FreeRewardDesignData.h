#pragma once
// The free rewards: legend bundle, match cash, stadium money, daily login, league matches, referrals, and the
// rewards for watched videos.

#include "backend/DesignDataRows.h"
#include "data/TitleData.h"
#include "economy/PrizeShotRewardDatabase.h"

struct Databases;

namespace PlayFabInterfaces {

// The state of the video rewards, shared by all users.
struct FreeRewardGlobalData : SharedGlobalData<FreeRewardGlobalData> {
    int32_t videoRewardIndex = 0; // the selection in force
    int32_t videoRerollCounter = 0;
    int32_t videoRewardSeed = 0;
    int64_t videoRewardResetTimeUTC = 0;   // ticks
    int32_t videoGlobalRefreshCounter = 0; // raised to restart the video rewards of every user
    DERIVED_RECORD(FreeRewardGlobalData, GlobalData, videoRewardIndex, videoRerollCounter, videoRewardSeed,
                   videoRewardResetTimeUTC, videoGlobalRefreshCounter)
};

struct FreeRewardDesignData : SharedTitleData<FreeRewardDesignData> {
    CLASS_ENUM(ReferralRewardType, Currency, FootballerPack, Count)

    struct LegendsBundleFreeRewards {
        int32_t legendPoints = 0;
        int32_t hardCurrency = 0;
        int32_t softCurrency = 0;
        RECORD(LegendsBundleFreeRewards, legendPoints, hardCurrency, softCurrency)
    };

    struct ReferralRewardEntry {
        ReferralRewardType rewardType = ReferralRewardType::Currency;
        std::string rewardId; // the name of a Currency, or the id of a footballer pack
        int32_t amount = 0;
        RECORD(ReferralRewardEntry, rewardType, rewardId, amount)

        // An icon and what the reward adds up to. Packs look different for each league that a user has
        // reached.
        std::string GetRewardText(int32_t inClaimCount, int32_t inHighestLeague,
                                  Databases& inDatabases) const;
    };

    struct CurrencyEntry {
        ::Currency currencyType = ::Currency::Money;
        int32_t amount = 0;
        RECORD(CurrencyEntry, currencyType, amount)
    };

    struct VideoRewardEntry {
        int32_t itemID = 0;
        int32_t itemLevel = 0;
        PrizeShotRewardDatabase::RewardType itemType = PrizeShotRewardDatabase::RewardType::Pack;
        int32_t itemValue = 0;
        int32_t itemQuantity = 0;
        RECORD(VideoRewardEntry, itemID, itemLevel, itemType, itemValue, itemQuantity)
    };

    // The reward level of each video that a user watches in one cycle.
    struct VideoRewardSelectionEntry {
        int32_t selectionID = 0;
        std::vector<int32_t> rewardLevels;
        RECORD(VideoRewardSelectionEntry, selectionID, rewardLevels)
    };

    FreeRewardDesignData();

    const VideoRewardSelectionEntry&
    GetSelectionEntry(const FreeRewardGlobalData& inGlobal = FreeRewardGlobalData::Instance()) const;
    // The rewards of a league at one reward level; none for level -1.
    std::vector<VideoRewardEntry> GetRewardEntries(int32_t inLeagueID, int32_t inTargetRewardLevel) const;
    // The reward of the next video, for a user who has watched `inVideoRewardTier` of them. The same for
    // everybody until the global seed changes.
    std::optional<VideoRewardEntry>
    GetCurrentEntry(int32_t inLeagueID, int32_t inVideoRewardTier,
                    const FreeRewardGlobalData& inGlobal = FreeRewardGlobalData::Instance()) const;
    // The rewards of all videos of a cycle.
    std::vector<VideoRewardEntry>
    GetEntries(int32_t inLeagueID,
               const FreeRewardGlobalData& inGlobal = FreeRewardGlobalData::Instance()) const;

    std::vector<LegendsBundleFreeRewards> legendFreeRewards;
    float legendBundleAvailableHours = 72;
    int32_t matchCashCooldownHours = 4;
    int32_t matchCashAmount = 3750;
    int32_t maxMatchCashBonusPerSession = 4;
    float stadiumFreeMoneyCooldownSeconds = 18000;
    int32_t maxDailyPrizeShotCounter = 7;
    int32_t facebookInfluenceReward = 25;
    int32_t migrationDeniedInfluenceReward = 150;
    int32_t matchPrizeTutorialTarget = 2;
    int32_t matchPrizeTarget = 15;
    std::string dailyRewardPackType = "Premium";
    // For the first, second and so on league match in a period.
    std::vector<CostData> leagueMatchRewardsPerTier;
    float leagueMatchRewardCooldownSeconds = 14400;
    int32_t referralBonusMax = 3;
    int32_t referralBonusCooldownSeconds = 86400;
    std::vector<ReferralRewardEntry> referralBonuses;
    ReferralRewardEntry referralReward = {ReferralRewardType::Currency, "Influence", 15};
    CurrencyEntry softUpdateReward = {::Currency::Money, 2500};
    // League 1 is career league 4, league 5 is career league 0, and all above 4 are super leagues.
    std::vector<VideoRewardEntry> superLeagueVideoRewards;
    std::vector<VideoRewardEntry> league1VideoRewards;
    std::vector<VideoRewardEntry> league2VideoRewards;
    std::vector<VideoRewardEntry> league3VideoRewards;
    std::vector<VideoRewardEntry> league4VideoRewards;
    std::vector<VideoRewardEntry> league5VideoRewards;
    std::vector<VideoRewardSelectionEntry> videoRewardSelectionBrackets;

    // Read by nothing
    std::vector<int32_t> stadiumMoneyRewardPerLevel = {100, 200, 300};
    std::vector<int32_t> stadiumTokenRewardPerLevel = {0, 0, 0};
    int32_t maxDailyLoginCounter = 6;
    std::vector<CountrySpecificLoginReward> countrySpecificLoginRewards;
    std::vector<LoginReward> loginRewards;
    std::vector<int32_t> promotionalKitIDs;
    std::vector<int32_t> promotionalEmblemIDs;

    DERIVED_RECORD(FreeRewardDesignData, TitleData, legendFreeRewards, legendBundleAvailableHours,
                   matchCashCooldownHours, matchCashAmount, maxMatchCashBonusPerSession,
                   stadiumMoneyRewardPerLevel, stadiumTokenRewardPerLevel, stadiumFreeMoneyCooldownSeconds,
                   maxDailyLoginCounter, maxDailyPrizeShotCounter, facebookInfluenceReward,
                   migrationDeniedInfluenceReward, matchPrizeTutorialTarget, matchPrizeTarget,
                   dailyRewardPackType, leagueMatchRewardsPerTier, leagueMatchRewardCooldownSeconds,
                   referralBonusMax, referralBonusCooldownSeconds, referralBonuses,
                   countrySpecificLoginRewards, loginRewards, promotionalKitIDs, promotionalEmblemIDs,
                   referralReward, softUpdateReward, superLeagueVideoRewards, league1VideoRewards,
                   league2VideoRewards, league3VideoRewards, league4VideoRewards, league5VideoRewards,
                   videoRewardSelectionBrackets)

private:
    std::optional<VideoRewardEntry> PickEntry(int32_t inLeagueID, int32_t inRewardLevel,
                                              const FreeRewardGlobalData& inGlobal) const;
};

}
