#pragma once

#include "platform/base/Enum.h"

#include <functional>

// Adverts. This build shows none, so that nothing may offer one.
class AdvertisementManager {
public:
    CLASS_ENUM(State, None, PreInit)
    CLASS_ENUM(AdPlacementType, DailyVideoRewards, MatchInterstitial, RushStadium, RushTraining, RushScouting,
               RefreshScouting, DailyPackExtraPlayer, ScoutOpponent, ExtraMatchTicket, DoubleRewardSponsors,
               DoubleRewardCareerRoad, RetryLuckyShot, DailyAdReward, Count)

    void PreSetup() {}
    void SetupTask() {}
    void OnUpdate() {}

    static bool HasRewardedVideos() { return false; }
    // The callback hears of a reward that was earned.
    void RequestAdvert(AdPlacementType, std::function<void()> /*inCallback*/, int32_t /*inTier*/) {}

    State state = State::None;
    std::function<void()> callback; // of the advert that is shown
};
