#pragma once
// The rows that tables of title data are made of.

#include "backend/CountryCode.h"
#include "club/FootballerTypes.h"
#include "economy/Currency.h"
#include "economy/RewardItemData.h"
#include "platform/base/Record.h"

namespace PlayFabInterfaces {

struct CostData {
    Currency currency = Currency::Money;
    int32_t amount = 0;
    RECORD(CostData, currency, amount)
};

struct KitPurchaseData {
    int32_t qualityLevel = 0;
    CostData cost;
    RECORD(KitPurchaseData, qualityLevel, cost)
};

struct CountrySpecificReward {
    CountryCode countryCode = CountryCode::AF;
    std::vector<RewardItemData> rewards;
    RECORD(CountrySpecificReward, countryCode, rewards)
};

// One day of the daily login.
struct LoginReward {
    int32_t loginCounter = 0;
    std::vector<RewardItemData> rewards;
    RECORD(LoginReward, loginCounter, rewards)
};

struct CountrySpecificLoginReward {
    CountryCode countryCode = CountryCode::AF;
    std::vector<LoginReward> rewards;
    RECORD(CountrySpecificLoginReward, countryCode, rewards)
};

struct EndSeasonTransferEntry {
    int32_t leagueID = 0;
    std::vector<PackTier> tiers;
    RECORD(EndSeasonTransferEntry, leagueID, tiers)
};

struct MidSeasonTrainingEntry {
    Rarity rarity = Rarity::Common;
    int32_t cardCount = 0;
    RECORD(MidSeasonTrainingEntry, rarity, cardCount)
};

// The `packCount`-th pack in a row without a footballer of tier `guarantee` or better gets one after all.
// `tier` is that of the pack's row in its drop table.
struct FootballerPackPityEntry {
    int32_t tier = 0;
    int32_t packCount = 0;
    PackTier guarantee = PackTier::Common;
    RECORD(FootballerPackPityEntry, tier, packCount, guarantee)
};

// How much weaker or stronger the opponent of an event's n-th match may be.
struct EventsMatchMakingData {
    int32_t match = 0;
    int32_t lowerBand = 0;
    int32_t upperBand = 0;
    RECORD(EventsMatchMakingData, match, lowerBand, upperBand)

    std::string ToString() const;
};

// `rewards` holds the income by the stadium's position among the club's stadiums.
struct StadiumIncomeEntry {
    int32_t level = 0;
    int32_t capacity = 0;
    std::vector<int32_t> rewards;
    RECORD(StadiumIncomeEntry, level, capacity, rewards)
};

struct StadiumRegionRewardData {
    int32_t stadiumRewardIndex = 0; // the stadium level that earns it
    int32_t capacityTarget = 0;
    int32_t rewardLevel = 0;
    int32_t fansPerMatch = 0;
    int32_t stadiumIncomeCash = 0;
    int32_t tokenInstant = 0;
    int32_t stadiumBrickInstant = 0;
    int32_t stadiumPieceIDInstant = 0;
    RECORD(StadiumRegionRewardData, stadiumRewardIndex, capacityTarget, rewardLevel, fansPerMatch,
           stadiumIncomeCash, tokenInstant, stadiumBrickInstant, stadiumPieceIDInstant)
};

// How one version of the app has to behave against the live services.
struct SpecificVersionData {
    std::string serverDns; // the game server's entry point
    std::string serverCertificate;
    bool forceUpdate = false;
    bool softUpdate = false; // an update is offered and may be skipped
    bool isStagingEnviroment = false;
    std::string betaVersion;
    std::string azureFunctionPostfix; // appended to the name of every cloud function
    std::string fallback_cluster_name;
    std::string fallback_cluster_ipv4;
    std::string fallback_cluster_ipv6;
    int32_t addressableVersion = 0;
    RECORD(SpecificVersionData, serverDns, serverCertificate, forceUpdate, softUpdate, isStagingEnviroment,
           betaVersion, azureFunctionPostfix, fallback_cluster_name, fallback_cluster_ipv4,
           fallback_cluster_ipv6, addressableVersion)
};

struct ServerFallbackVersionData {
    std::string fallback_cluster_name;
    std::string fallback_cluster_ipv4;
    std::string fallback_cluster_ipv6;
    RECORD(ServerFallbackVersionData, fallback_cluster_name, fallback_cluster_ipv4, fallback_cluster_ipv6)
};

}
