#pragma once
// The weather and the time of day in which a match is seen: the same for both clubs, and whenever the match
// is seen again.

#include "competitions/CompetitionsDatabase.h"
#include "stadium/world/WorldTypes.h"

struct EventsDatabaseEntry;

struct MatchConditions {
    WeatherSetting weather = WeatherSetting::Sunny; // never Random
    TimeSetting time = TimeSetting::Midday;         // never Realtime or Random
    bool operator==(const MatchConditions&) const = default;

    struct Occasion {
        CompetitionsDatabase::Competition competition = CompetitionsDatabase::Competition::CareerLeague;
        int32_t leagueMatch = 1;                    // the how-manieth of the season
        int32_t leagueMatches = 30;                 // of each club in it
        const EventsDatabaseEntry* event = nullptr; // that it belongs to
        WeatherSetting stadiumWeather = WeatherSetting::Random;
        TimeSetting stadiumTime = TimeSetting::Random;
        Biome biome = Biome::Temperate; // around the stadium
        int32_t seed = 0;               // of the match
    };
    static MatchConditions Choose(const Occasion& inOccasion);
};
