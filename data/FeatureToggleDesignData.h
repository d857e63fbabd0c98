#pragma once
// Switches by which the backend turns whole features on and off. A switch that the title data don't name is
// off.

#include "data/TitleData.h"

namespace PlayFabInterfaces {

struct FeatureToggleDesignData : SharedTitleData<FeatureToggleDesignData> {
    CLASS_ENUM(Features, AdTargetedIOS, AdTargetedIOSOnBoot, AdTargetedIOSDialog, OnlineCompetitions,
               OnlineCompetitionsOnlinePlay, FriendsSystem, FriendsLeagues, BotsFullHalfTimeTacticsPool,
               AzureAnalytics, MentalitySim, StoreCosmetics, TournamentEvents, AdjustMultiCurrency,
               OfflineEventMatchOnly, EnableGoogleLogin, ShowAllBundles, Superstar, AdsEarlySetup,
               StadiumPrestige, PlaybackSpeed, StarLeague, InterstitialAds, MatchTickets, Players3D,
               UseANRSupervisor, EnableFacebookLogin, UsePlayerKit, AdSetupOnBoot, InterstitialAdsiOS,
               InterstitialAdsAndroid)

    // By the name of the feature. If the title data contain this member, they replace it completely: features
    // that they omit are off.
    OrderedMap<std::string, bool> featureToggle = {
        {"AdTargetedIOS", true},
        {"AdTargetedIOSOnBoot", true},
        {"AdTargetedIOSDialog", true},
        {"OnlineCompetitions", true},
        {"OnlineCompetitionsOnlinePlay", true},
        {"FriendsSystem", true},
        {"FriendsLeagues", true},
        {"BotsFullHalfTimeTacticsPool", false},
        {"AzureAnalytics", true},
        {"MentalitySim", true},
        {"StoreCosmetics", true},
        {"TournamentEvents", true},
        {"AdjustMultiCurrency", true},
        {"OfflineEventMatchOnly", false},
        {"EnableGoogleLogin", true},
        {"ShowAllBundles", false},
        {"Superstar", true},
        {"AdsEarlySetup", false},
        {"StadiumPrestige", true},
        {"PlaybackSpeed", true},
        {"StarLeague", true},
        {"InterstitialAds", false},
        {"MatchTickets", false},
        {"Players3D", true},
        {"UseANRSupervisor", true},
        {"EnableFacebookLogin", false},
        {"UsePlayerKit", true},
        {"AdSetupOnBoot", false},
        {"InterstitialAdsiOS", false},
        {"InterstitialAdsAndroid", false},
    };
    DERIVED_RECORD(FeatureToggleDesignData, TitleData, featureToggle)

    bool IsFeatureActive(Features inFeature) const;
    bool IsFeatureActive(std::string_view inName) const;
};

}
