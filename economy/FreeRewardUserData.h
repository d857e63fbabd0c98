/*
 * Holds what is saved about a user's free rewards: when each was last taken, how far its counters
 * have come and which entries are claimed. Apart from the two match cash lookups it has no logic,
 * so the rules lie with its users. The prize shot code, for instance, derives the open shot, the
 * day of the run and its random seed from the prize shot fields. A change to one of those times
 * therefore also changes the prizes.
 */
#pragma once
// The rewards that come with time, adverts, matches and friends. Times are server time in ticks; 0 is never.

#include "backend/PlayfabData.h"

struct FreeRewardUserData : PlayfabData {
    CLASS_ENUM(ReferralPopupState, ThreeDays, Weekly, Monthly, Completed)
    CLASS_ENUM(ReferralBonusState, Unavailable, Available, Collected)

    struct ReferralBonusUserData {
        ReferralBonusState state = ReferralBonusState::Unavailable;
        int64_t cooldownTimerUTC = 0; // when a friend has earned it
        RECORD(ReferralBonusUserData, state, cooldownTimerUTC)
    };

    int64_t freeStadiumMoneyInteractionTimeUTC = 0;
    int32_t currentVideoRewardTier = 0;  // taken in the current cycle
    int32_t videoUserRefreshCounter = 0; // the number of that cycle
    int64_t matchCashInteractionTimeUTC = 0;
    int32_t matchCashBonusCounter = 0;
    // Only counts while matchCashClaimed is empty; the matches below this number are then the
    // claimed ones.
    int32_t matchCashClaimCounter = 0;
    // One entry is enough to make IsMatchCashClaimed ignore the counter. If an older record with a
    // counter of 3 got only match 3 added, matches 0 to 2 would become unclaimed.
    std::vector<int32_t> matchCashClaimed;     // which of them
    std::vector<int32_t> matchCashWithoutPass; // claimed without the VIP pass's part, which is still open
    int64_t dailyLoginInteractionTimeUTC = 0;
    int32_t dailyLoginCounter = 0;
    std::vector<int32_t> dailyLoginAdClaimed;
    int32_t totalDaysPlayedCounter = 0;
    int64_t dailyPackInteractionTimeUTC = 0;
    int32_t matchPrizeCount = 0;
    int32_t matchPrizeTarget = 0; // matches for a prize pack
    int64_t leagueSessionStartTimeUTC = 0;
    int32_t currentLeagueRewardTier = 0;
    bool referred = false;
    bool hasSharedLinkOnce = false;
    bool hasExistingLink = false;
    int32_t unclaimedReferralCount = 0;
    int64_t referralBonusInteractionUTC = 0;
    int64_t referralPopupLastInteractionUTC = 0;
    ReferralPopupState referralPopupState = ReferralPopupState::ThreeDays;
    std::vector<ReferralBonusUserData> referralBonusData;
    int64_t weeklyObjectiveStartUTC = 0;
    int64_t nextWeeklyObjectiveStartUTC = 0;
    int64_t dailyObjectiveStartUTC = 0;
    int64_t nextDailyObjectiveStartUTC = 0;
    std::vector<int32_t> weeklyObjectives;
    std::vector<int32_t> weeklyObjectivesCollected;
    std::vector<int32_t> dailyObjectives;
    std::vector<int32_t> dailyObjectivesCollected;
    int32_t weekCounter = 0;
    int32_t dayCounter = 0;
    // Still 0 for a new user, which lies so far back that the free shot is open and the run starts
    // at day 0.
    int64_t basicPrizeShotInteractionTimeUTC = 0;
    // PrizeShot uses it only for the seed, so that a new time here leads to new draws.
    int64_t premiumPrizeShotInteractionTimeUTC = 0;
    // Looked at only when the free shot of the day is gone.
    int32_t premiumPrizeShotAccessCount = 0;
    // May be out of date: PrizeShot::GetDay ignores it once the last shot is two days back.
    int32_t prizeShotDailyCounter = 0;
    int64_t prizeShotRefreshAdTimeUTC = 0;
    int64_t matchTicketResetTimeUTC = 0;       // when the next free ticket is due
    int64_t matchTickerAdViewResetTimeUTC = 0; // when an advert gives one again
    bool hasClaimedFreeRefill = false;
    // Names each field above. A new field has to be added here too, or it isn't part of the
    // record.
    DERIVED_RECORD(FreeRewardUserData, PlayfabData, freeStadiumMoneyInteractionTimeUTC,
                   currentVideoRewardTier, videoUserRefreshCounter, matchCashInteractionTimeUTC,
                   matchCashBonusCounter, matchCashClaimCounter, dailyLoginInteractionTimeUTC,
                   dailyLoginCounter, dailyLoginAdClaimed, totalDaysPlayedCounter,
                   dailyPackInteractionTimeUTC, matchPrizeCount, matchPrizeTarget, leagueSessionStartTimeUTC,
                   currentLeagueRewardTier, referred, hasSharedLinkOnce, hasExistingLink,
                   unclaimedReferralCount, referralBonusInteractionUTC, referralPopupLastInteractionUTC,
                   referralPopupState, referralBonusData, weeklyObjectiveStartUTC,
                   nextWeeklyObjectiveStartUTC, dailyObjectiveStartUTC, nextDailyObjectiveStartUTC,
                   weeklyObjectives, weeklyObjectivesCollected, dailyObjectives, dailyObjectivesCollected,
                   weekCounter, dayCounter, basicPrizeShotInteractionTimeUTC,
                   premiumPrizeShotInteractionTimeUTC, premiumPrizeShotAccessCount, prizeShotDailyCounter,
                   prizeShotRefreshAdTimeUTC, matchTicketResetTimeUTC, matchTickerAdViewResetTimeUTC,
                   hasClaimedFreeRefill, matchCashClaimed, matchCashWithoutPass)

    bool IsMatchCashClaimed(int32_t inMatch) const;
    bool IsMatchCashOpenForPass(int32_t inMatch) const;
};
