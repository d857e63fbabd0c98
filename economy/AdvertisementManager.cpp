/*
 * Runs one advert request at a time, from the tap to the reward, and decides whether adverts
 * between matches are allowed. RequestAdvert shows a notice first if it is still due, then
 * ShowAdvert sets up the kit if needed, loads a placement or takes the preloaded one, and hangs
 * its own steps on the placement's callbacks. mIsWaiting covers the time until the advert appears
 * and mIsWatchingAd the time until it closes; OnUpdate has to run regularly, as it ends waits that
 * take too long. The limits for adverts between matches are kept in Preferences, so they outlast a
 * restart.
 */
#include "economy/AdvertisementManager.h"

#include "analytics/AnalyticsManager.h"
#include "analytics/TrevastManager.h"
#include "backend/AzureFunction.h"
#include "backend/BackendAnswers.h"
#include "backend/CountryCode.h"
#include "backend/PlayfabAccountManager.h"
#include "backend/SaveData.h"
#include "career/App.h"
#include "career/BaseGameManager.h"
#include "career/Game.h"
#include "career/TutorialManager.h"
#include "club/PlayerUserData.h"
#include "club/Team.h"
#include "data/DebugUtility.h"
#include "data/FeatureToggleDesignData.h"
#include "data/Localisation.h"
#include "economy/AdvertPlacement.h"
#include "economy/GDPR_CountriesDatabase.h"
#include "economy/Shown.h"
#include "economy/StoreUserData.h"
#include "net/online/NetworkManager.h"
#include "platform/base/Clock.h"
#include "platform/base/Http.h"
#include "platform/base/Log.h"
#include "platform/base/Numbers.h"
#include "platform/base/Preferences.h"
#include "platform/kits/CrashReports.h"
#include "ui/framework/AudioManager.h"
#include "ui/framework/Shown.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/UIScreen.h"
#include "ui/framework/UISmallInfoDialogBox.h"

using PlayFabInterfaces::DesignData;
using PlayFabInterfaces::FeatureToggleDesignData;

namespace {

constexpr double longestSetupSeconds = 10;
constexpr double longestWaitSeconds = 30;
constexpr double longestInterstitialWaitSeconds = 90; // the user doesn't see that it is loading
constexpr int32_t noAdvertText = 10013030;
constexpr int32_t noticeVersion = 1;
constexpr auto noticeKey = "TARGETED_ADS_NOTICE_VERSION";
constexpr auto watchCountKey = "INTERSTITIAL_ADVERT_WATCH_COUNT";
constexpr auto pauseStartKey = "INTERSTITIAL_ADVERT_MAX_WATCH_TIME";
constexpr auto softStartKey = "INTERSTITIAL_ADVERT_SOFT_START_TIME";

// A missing or unreadable value is read as 0, which gives the whole time since DateTime's zero.
// Callers can therefore treat "never happened" as "long ago": no pause and no recent hang.
TimeSpan GetTimeSince(const char* inKey) {
    DateTime then(Numbers::ParseLong(Preferences::GetText(inKey, "0")).value_or(0)),
        now = Clock::DeviceUtcNow();
    // A time in the future was stored while the phone's clock was wrong.
    return then <= now ? now - then : now - DateTime();
}

// Older accounts get no adverts between matches.
bool IsYoungEnough() {
    const auto& profile = App::instance->playfabAccountManager->playerProfile;
    // Without a profile or a creation date, the account counts as too old.
    return profile && profile->created &&
           profile->created->ticks >= DesignData::Instance().accountCreationDateToExposeToInterstitials;
}

std::optional<CountryCode> GetCountry() {
    const auto& profile = App::instance->playfabAccountManager->playerProfile;
    if (!profile) return std::nullopt;
    // Takes the first code that isn't empty. If that one has no CountryCode, later codes aren't
    // tried, and a user without a country is in no list.
    auto known = std::ranges::find_if(profile->countryCodes, [](auto& code) { return !code.empty(); });
    return known != profile->countryCodes.end() ? ValueOf<CountryCode>(*known) : std::nullopt;
}

bool IsInListedCountry() {
    auto country = GetCountry();
    const auto& listed = DesignData::Instance().interstitialsCountryList;
    return country && std::ranges::find(listed, *country) != listed.end();
}

// Whether the first days, which have no adverts, are over. They begin with the first check.
bool HasSoftStartPassed() {
    // The first check returns false whatever the number of days. With 3 days and a first check on
    // Monday at noon, adverts can begin on Thursday at noon.
    if (Preferences::GetText(softStartKey, "0") == "0") {
        Preferences::SetText(softStartKey, std::to_string(Clock::DeviceUtcNow().ticks));
        return false;
    }
    return GetTimeSince(softStartKey) >=
           TimeSpan::Days(DesignData::Instance().interstitialAdvertStartDaysFromInstall);
}

}

// Defined here because the header only declares AdvertPlacement, and destroying a unique_ptr needs
// the whole type.
AdvertisementManager::AdvertisementManager() = default;
AdvertisementManager::~AdvertisementManager() = default;

void AdvertisementManager::PreSetup() {
    AdvertKit& kit = AdvertKit::Get();
    kit.user.id = App::instance->playfabAccountManager->clientPlayfabID;
    kit.view = [](AdvertKit::Format, AdvertKit::Viewer viewer) { Show(AdvertToWatch{std::move(viewer)}); };
    state = State::Prepared;
}

void AdvertisementManager::SetupTask() {
    using enum FeatureToggleDesignData::Features;
    // Not for a week after the app has hung: adverts may have been to blame.
    bool hasHung = GetTimeSince("LastANRTimeStamp") <= TimeSpan::Days(7);
    // State's order matters here: everything up to Prepared means that Setup hasn't run. The
    // feature is asked first, so InterstitialAdsActive, which can start the days without adverts,
    // is skipped when the feature is on.
    if (state <= State::Prepared && !hasHung &&
        (FeatureToggleDesignData::Instance().IsFeatureActive(AdSetupOnBoot) || InterstitialAdsActive()))
        Setup();
}

void AdvertisementManager::Setup() {
    if (state < State::Prepared) PreSetup();
    state = State::WaitingForCallback;
    mSetupTime = Clock::RealSeconds();
    // No user has agreed to personalised adverts, so this applies to all countries.
    AdvertKit::Get().Protect(AdvertKit::DataProtection::GDPR, false);
    AdvertKit::Get().Initialise([] {
        // Goes through App::instance because the app may be gone when the kit answers. An answer
        // after the time limit still turns Failed into Ready.
        if (App::instance) App::instance->advertisementManager->state = State::Ready;
    });
}

bool AdvertisementManager::HasRewardedVideos() { return AdvertKit::Get().HasRewardedVideo(); }

void AdvertisementManager::RequestAdvert(AdPlacementType inPlacementType, OnAdvertWatched inCallback,
                                         int32_t inTier) {
    if (mIsWatchingAd) return; // a second tap
    mTier = inTier;
    Log::Info("[AdvertisementManager] Ad requested: " + NameOf(inPlacementType));
    // Set before the notice as well, so that a second tap is ignored while the notice is open.
    mIsWatchingAd = true;
    mAdPlacementType = inPlacementType;
    mCallback = std::move(inCallback);
    if (!AttemptToShowTargetedAdsPopUp()) ShowAdvert();
}

// Once, before the first advert.
bool AdvertisementManager::AttemptToShowTargetedAdsPopUp() {
    if (Preferences::GetInt(noticeKey) == noticeVersion) return false;
    // Stored before the notice is answered, so it doesn't come back if the app ends while it is
    // open.
    Preferences::SetInt(noticeKey, noticeVersion);
    Show(AdvertNotice{[this] { ShowAdvert(); }, [this] { mIsWatchingAd = false; }});
    return true;
}

void AdvertisementManager::PreloadInterstitial() {
    // Calling this again is harmless: a placement that is loading or ready stays as it is, and one
    // whose load failed tries again.
    if (!mInterstitialPlacement)
        mInterstitialPlacement = std::make_unique<AdvertPlacement>(
            AdvertKit::Format::Interstitials, NameOf(AdPlacementType::MatchInterstitial));
    mInterstitialPlacement->Preload();
}

void AdvertisementManager::RequestLocation(const std::string& inAddress,
                                           std::function<void(bool)> inOnAnswer) {
    Http::Send({.address = inAddress}, [inOnAnswer](const Http::Answer& answer) {
        auto place = answer.error.empty() ? GameUtility::Deserialize<GDPR_CountriesDatabase::CountryOuter>(
                                                std::string(AsText(answer.body)), false)
                                          : nullptr;
        // A failed request, an unreadable answer and an answer without a country all count as
        // needing consent.
        inOnAnswer(!place || !place->country ||
                   GDPR_CountriesDatabase::Get().HasCountry(place->country->code));
    });
}

void AdvertisementManager::ShowAdvert() {
    if (state <= State::Prepared) Setup();
    bool isInterstitial = IsInterstitial();
    // Remembered so that an advert between matches doesn't appear over a screen the player has
    // moved on to.
    Ref<UIScreen> screen = UIManager::instance->CurrentScreen();
    if (isInterstitial && mInterstitialPlacement)
        mCurrentPlacement = std::move(mInterstitialPlacement);
    else
        mCurrentPlacement = std::make_unique<AdvertPlacement>(
            isInterstitial ? AdvertKit::Format::Interstitials : AdvertKit::Format::RewardedVideos,
            NameOf(mAdPlacementType));
    // The assignment above destroyed the previous placement, so a reward that still comes for that
    // one is dropped.
    AdvertPlacement& advert = *mCurrentPlacement;
    advert.onLoaded = [=, this](bool isLoaded) {
        if (!isLoaded) return OnFailed("No advert was loaded");
        if (isInterstitial && UIManager::instance->CurrentScreen() != screen.Find())
            return OnFailed("The player has gone on");
        mCurrentPlacement->Show();
    };
    advert.onShown = [=, this](const AdvertPlacement::Impression& impression) {
        if (!impression) return OnFailed("An advert failed to show");
        EndWait();
        CrashReports::metadata["Last Ad Viewed"] = impression->network;
        CrashReports::metadata[isInterstitial ? "Last Interstitial Ad Viewed"
                                              : "Last Rewarded Video Ad Viewed"] = impression->network;
        SetMuted(true);
        RecordAdview();
        App::instance->analytics->attribution.SendAdRevenueEvent(
            {impression->network, impression->currency, impression->revenue});
        // Counted as soon as it appears, even if the user closes it early.
        if (isInterstitial) IncreaseInterstitialAdvertWatchCount();
    };
    advert.onRewarded = [this] {
        TrevastManager::OnWatchAd(NameOf(mAdPlacementType), mTier);
        // Taken out before it is called, so a second reward signal can't pay twice, and the
        // callback may itself request another advert without losing the new callback.
        if (auto watched = std::exchange(mCallback, nullptr)) watched();
    };
    advert.onDismissed = [this] {
        // mCallback stays, because the reward may arrive after the closing.
        mIsWatchingAd = false;
        SetMuted(false);
    };
    mIsWaiting = true;
    mRequestTime = Clock::RealSeconds();
    if (!isInterstitial) UILoadingDialogBox::ShowDialog(true);
    // A preloaded advert has already given its answer, and Preload would return without calling
    // onLoaded. One that is still loading calls the onLoaded set above when it is done.
    if (advert.GetState() == AdvertPlacement::State::Ready) return advert.onLoaded(true);
    advert.Preload();
}

void AdvertisementManager::OnReload() {
    // Dropping the placements silences the kit's callbacks, which hold a Ref to them. With no
    // onDismissed to come, the sound has to be restored here.
    mCurrentPlacement = nullptr;
    mInterstitialPlacement = nullptr;
    mCallback = nullptr;
    mIsWaiting = false;
    if (std::exchange(mIsWatchingAd, false)) SetMuted(false);
}

void AdvertisementManager::EndWait() {
    mIsWaiting = false;
    if (!IsInterstitial()) UILoadingDialogBox::HideDialog();
}

// An advert has a sound of its own.
void AdvertisementManager::SetMuted(bool inIsMuted) const {
    AudioManager& audio = AudioManager::Get();
    // Reads the stored setting instead of switching the sound on, so players who had muted it keep
    // it muted.
    if (!inIsMuted) return audio.ReloadMuteStateFromPrefs();
    audio.Mute(AudioManager::AudioType::Music);
    audio.Mute(AudioManager::AudioType::Sfx);
}

void AdvertisementManager::OnUpdate() {
    double now = Clock::RealSeconds();
    // IsReady is also true for Failed, so whoever waits for the setup can go on after 10 seconds
    // without an answer.
    if (state == State::WaitingForCallback && now - mSetupTime > longestSetupSeconds) {
        DebugUtility::LogExceptionSilent("ERROR: Advertisement Manager took too long to init");
        state = State::Failed;
    }
    // For a request at 100 seconds, a rewarded advert fails once the clock has passed 130, one
    // between matches once it has passed 190. OnFailed clears mIsWaiting, so this happens once.
    if (mIsWaiting &&
        now - mRequestTime > (IsInterstitial() ? longestInterstitialWaitSeconds : longestWaitSeconds))
        OnFailed("An advert took too long");
}

void AdvertisementManager::OnFailed(const std::string& inReason) {
    // Several causes can meet, such as the time limit and then a failed load; the first one ends
    // the wait and the others do nothing.
    if (!mIsWaiting) return;
    EndWait();
    Log::Info("[AdvertisementManager] " + inReason);
    mIsWatchingAd = false;
    // Dropped without a call: the requester gets no reward and isn't told. The user sees a
    // message, except between matches.
    mCallback = nullptr;
    if (!IsInterstitial()) UISmallInfoDialogBox::Show(Localisation::Localise(noAdvertText));
}

void AdvertisementManager::RecordAdview() const {
    if (!Game::IsActive()) return;
    App::instance->analytics->attribution.SendAdViewEvent(NameOf(mAdPlacementType));
    TrevastManager::WalletCheckpoint(TrevastManager::WalletCheckpointReason::AdView);
    PlayfabFunctionUtilities::Execute(
        AzureFunction::OnAdViewedComplete,
        [](const ExecuteFunctionResult& result) {
            // Checked again because the game may have ended while the request was under way.
            if (!Game::IsActive()) return;
            if (auto answer = GameUtility::Deserialize<PlayerUserData>(result.functionResult, true))
                TakeRecord(std::make_shared<PlayerUserData>(*answer));
        },
        nullptr, PlayfabFunctionUtilities::Priority::High);
}

void AdvertisementManager::IgnoreInterstitialCheck() {
    // Lasts as long as this object, since it isn't stored. The age of the account is still checked
    // in CanWatchInterstitialAddInternal.
    mIgnoreInterstitialCheck = true;
    Preferences::SetInt(watchCountKey, 0);
}

// Always checks both places, because the first check that gets that far starts the days without adverts.
bool AdvertisementManager::InterstitialAdsActive() const {
    using enum FeatureToggleDesignData::Features;
    bool before = CanWatchInterstitialAddInternal(AdLocation::PreMatch);
    bool after = CanWatchInterstitialAddInternal(AdLocation::PostMatch);
    return Game::IsActive() && FeatureToggleDesignData::Instance().IsFeatureActive(InterstitialAdsAndroid) &&
           !BaseGameManager::GetTeam().data->storeUserData->disableInterstitialAds &&
           InterstitialAdsActiveForCountry() && (before || after);
}

bool AdvertisementManager::CanWatchInterstitialAdd(AdLocation inLocation) const {
    return InterstitialAdsActive() && CanWatchInterstitialAddInternal(inLocation);
}

bool AdvertisementManager::CanWatchInterstitialAddInternal(AdLocation inLocation) const {
    const auto& design = DesignData::Instance();
    // The order matters: Game::IsActive comes before Game::instance is used, and storeUserData is
    // tested before it is read. The count comes last because asking for it can start the days
    // without adverts, which shouldn't happen where another condition already rules adverts out.
    return IsYoungEnough() && Game::IsActive() && !Game::instance->tutorialManager->IsTutorialActive() &&
           App::instance->networkManager->GetMatchType() == MatchType::CareerLeagueMatch &&
           BaseGameManager::GetTeam().data->storeUserData &&
           !BaseGameManager::GetTeam().data->storeUserData->disableInterstitialAds &&
           inLocation == design.interstitialAdLocation &&
           GetInterstitialAdvertWatchCount() < design.interstitialAdvertMaxWatchCount;
}

bool AdvertisementManager::InterstitialAdsActiveForCountry() const {
    return mIgnoreInterstitialCheck || (IsYoungEnough() && IsInListedCountry() && HasSoftStartPassed());
}

// The largest number while none may be shown.
int32_t AdvertisementManager::GetInterstitialAdvertWatchCount() const {
    bool isPausing = GetTimeSince(pauseStartKey) < TimeSpan::Days(1);
    // The largest number makes the comparison with the daily limit fail, so callers need no
    // separate answer for "not allowed".
    if (!mIgnoreInterstitialCheck && (isPausing || !IsInListedCountry() || !HasSoftStartPassed()))
        return std::numeric_limits<int32_t>::max();
    return Preferences::GetInt(watchCountKey);
}

// After the last advert of the daily limit, there are none for a day.
void AdvertisementManager::IncreaseInterstitialAdvertWatchCount() const {
    int32_t count = Preferences::GetInt(watchCountKey) + 1;
    // With a limit of 3, the first two adverts store 1 and 2; the third stores the start of the
    // pause and 0, so counting begins afresh after it.
    bool isLast = count >= DesignData::Instance().interstitialAdvertMaxWatchCount;
    if (isLast) Preferences::SetText(pauseStartKey, std::to_string(Clock::DeviceUtcNow().ticks));
    Preferences::SetInt(watchCountKey, isLast ? 0 : count);
}
