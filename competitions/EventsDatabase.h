#pragma once
// Events: runs of matches with a prize for each.

#include "data/DatabaseScriptableObject.h"
#include "economy/RewardItemData.h"
#include "stadium/world/WorldTypes.h"

struct EventsRewardData {
    int32_t match = 0; // from 1
    std::vector<RewardItemData> rewards;
    RECORD(EventsRewardData, match, rewards)
};

struct EventsPremiumUnlock {
    int32_t match = 0;
    RewardItemData cost;
    std::vector<RewardItemData> unlocks;
    int32_t localisationValue = 0; // a number that its texts show
    RECORD(EventsPremiumUnlock, match, cost, unlocks, localisationValue)
};

// The rates of an event's settings add up to 1.
struct EventTimeSetting {
    TimeSetting time = TimeSetting::Sunrise;
    float rate = 0;
    RECORD(EventTimeSetting, time, rate)
};
struct EventWeatherSetting {
    WeatherSetting weather = WeatherSetting::Sunny;
    float rate = 0;
    RECORD(EventWeatherSetting, weather, rate)
};

struct EventsDatabaseEntry {
    std::string ID;
    std::string name; // or its text's id
    std::string theme;
    std::string banner;
    std::string icon;
    std::string trophy;
    std::string trophySilhouette;
    std::string trophyIcon;
    RewardItemData entryCost;
    std::vector<RewardItemData> buybackCost; // by matches won
    std::vector<RewardItemData> finalRewardFallback;
    RewardItemData rewardFallback;
    std::vector<EventsRewardData> rewards; // one row for each match of a full run
    std::vector<EventsRewardData> vipRewards;
    std::vector<EventsPremiumUnlock> premiumUnlocks;
    std::vector<EventTimeSetting> timeSettings;
    std::vector<EventWeatherSetting> weatherSettings;
    RECORD(EventsDatabaseEntry, ID, name, theme, banner, icon, trophy, trophySilhouette, trophyIcon,
           entryCost, buybackCost, finalRewardFallback, rewardFallback, rewards, vipRewards, premiumUnlocks,
           timeSettings, weatherSettings)

    std::string GetName() const; // in the user's language
    int32_t GetMatchCount() const { return static_cast<int32_t>(rewards.size()); }
    // The price of another try after this many wins.
    const RewardItemData& GetBuybackCost(int32_t inWins) const;
    const EventsPremiumUnlock* GetPremiumUnlock(int32_t inMatch) const; // null if there is none

    // Empty for a match without a row.
    static std::vector<RewardItemData> GetRewards(const std::vector<EventsRewardData>& inRows,
                                                  int32_t inMatch);
};

struct EventsDatabase : DatabaseScriptableObject {
    std::vector<EventsDatabaseEntry> eventsDatabaseEntries;
    DERIVED_RECORD(EventsDatabase, DatabaseScriptableObject, eventsDatabaseEntries)

    const EventsDatabaseEntry* GetEntry(std::string_view inID) const; // null if there is none
};
