#pragma once

#include "economy/Currency.h"

#include <string_view>

// Reports to the makers what players earn, and with what. This build reports nothing.
class TrevastManager {
public:
    CLASS_ENUM(VCEEvent, CareerRoad, MatchReward, CompetitionReward, DailyReward, SoftCurrencyPurchase,
               HardCurrencyPurchase, FreeReward, VideoReward, StadiumReward, PlayerRelease, SponsorReward,
               VIPDailyReward, VIPPassReward, LeaderboardReward, StoreBundlePurchase, FriendReferral,
               PrizeShotReward, EventMatchReward, SellSuperstar, WeeklyObjectiveReward, Count)

    static void OnVirtualCurrencyEarningEvent(std::string_view /*inProductId*/, VCEEvent /*inVCEEvent*/,
                                              Currency /*inCurrency*/, int32_t /*inCurrencyAmount*/) {}
};
