#pragma once
// Adverts that the user watches for a reward, and, where they are switched on, a few between matches.
//
//     App::instance->advertisementManager->RequestAdvert(AdPlacementType::RushStadium, [self = Ref(*this)] {
//         if (self) self->Rush(); // the user has watched it
//     }, -1);

#include "data/DesignData.h"
#include "platform/base/Enum.h"

#include <functional>
#include <memory>

class AdvertPlacement;

class AdvertisementManager {
public:
    CLASS_ENUM(State, None, PreInit, Prepared, Initialisation, WaitingForCallback, Ready, Failed)
    // Advert services and reports use these names.
    CLASS_ENUM(AdPlacementType, DailyVideoRewards, MatchInterstitial, RushStadium, RushTraining, RushScouting,
               RefreshScouting, DailyPackExtraPlayer, ScoutOpponent, ExtraMatchTicket, DoubleRewardSponsors,
               DoubleRewardCareerRoad, RetryLuckyShot, DailyAdReward, Count)
    using OnAdvertWatched = std::function<void()>;
    using AdLocation = PlayFabInterfaces::DesignData::AdLocation;

    AdvertisementManager();
    ~AdvertisementManager();

    void PreSetup();
    void SetupTask(); // now if adverts are on from the start, or else with the first advert
    void OnUpdate();

    static bool HasRewardedVideos(); // if not, nothing may offer one
    // The callback is called once the user has earned the reward. If there is no advert, the user is told.
    void RequestAdvert(AdPlacementType inPlacementType, OnAdvertWatched inCallback, int32_t inTier);
    // Loads the advert for before or after a match in advance, so that nobody has to wait for it.
    void PreloadInterstitial();
    bool IsReady() const { return state == State::Ready || state == State::Failed; }
    // Asks a service whether adverts need consent in the user's country. True if it doesn't know.
    static void RequestLocation(const std::string& inAddress, std::function<void(bool usingGdpr)> inOnAnswer);
    void OnReload(); // drops the shown advert and its reward

    // Between matches: only where the backend has switched them on, a few a day, and not for everybody.
    bool InterstitialAdsActive() const;
    bool CanWatchInterstitialAdd(AdLocation inLocation) const;
    void IgnoreInterstitialCheck(); // for developers: ignores country, first days and daily limit

    State state = State::None;

private:
    void Setup();
    bool AttemptToShowTargetedAdsPopUp();
    void ShowAdvert();
    void EndWait();
    bool IsInterstitial() const { return mAdPlacementType == AdPlacementType::MatchInterstitial; }
    void OnFailed(const std::string& inReason);
    void SetMuted(bool inIsMuted) const;
    void RecordAdview() const;
    bool CanWatchInterstitialAddInternal(AdLocation inLocation) const;
    bool InterstitialAdsActiveForCountry() const;
    int32_t GetInterstitialAdvertWatchCount() const;
    void IncreaseInterstitialAdvertWatchCount() const;

    OnAdvertWatched mCallback; // of the advert that is shown
    AdPlacementType mAdPlacementType = AdPlacementType::Count;
    int32_t mTier = 0;
    std::unique_ptr<AdvertPlacement> mCurrentPlacement;      // kept for a reward that comes late
    std::unique_ptr<AdvertPlacement> mInterstitialPlacement; // loaded ahead
    bool mIsWatchingAd = false;
    bool mIsWaiting = false; // for one that is being loaded
    bool mIgnoreInterstitialCheck = false;
    double mRequestTime = 0, mSetupTime = 0;
};
