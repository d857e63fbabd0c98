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
        int32_t leagueMatch = 1;                    // its number in the season, from 1
        int32_t leagueMatches = 30;                 // each club's matches in the season
        const EventsDatabaseEntry* event = nullptr; // to which the match belongs
        WeatherSetting stadiumWeather = WeatherSetting::Random;
        TimeSetting stadiumTime = TimeSetting::Random;
        Biome biome = Biome::Temperate; // around the stadium
        int32_t seed = 0;               // of the match
    };
    static MatchConditions Choose(const Occasion& inOccasion);
};
