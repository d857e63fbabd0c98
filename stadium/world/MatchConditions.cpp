#include "stadium/world/MatchConditions.h"

#include "competitions/EventsDatabase.h"
#include "platform/base/Clock.h"
#include "platform/base/SeededRandom.h"
#include "stadium/world/TimeOfDayController.h"

namespace {

using Competition = CompetitionsDatabase::Competition;

// Three in ten matches are played in rain, one in snow; in the desert neither falls.
WeatherSetting DrawWeather(int32_t inSeed, Biome inBiome) {
    if (inBiome == Biome::Desert) return WeatherSetting::Sunny;
    constexpr double rainChance = 0.3, snowChance = 0.1;
    SeededRandom random(inSeed);
    double kind = random.NextDouble();
    if (kind < rainChance)
        return random.NextDouble() < 0.5 ? WeatherSetting::LightRain : WeatherSetting::HeavyRain;
    if (kind < rainChance + snowChance)
        return random.NextDouble() < 0.7 ? WeatherSetting::LightSnow : WeatherSetting::HeavySnow;
    return WeatherSetting::Sunny;
}

TimeSetting DrawTime(const EventsDatabaseEntry& inEvent, int32_t inSeed) {
    SeededRandom random(inSeed);
    random.NextDouble(); // the event's weather has the first one
    double draw = random.NextDouble(), passed = 0;
    for (const EventTimeSetting& setting : inEvent.timeSettings) {
        if (draw <= passed + setting.rate) return setting.time;
        passed += setting.rate;
    }
    return TimeSetting::Midday;
}

// Where the competition has no time of its own, the stadium's holds.
TimeSetting ChooseTime(const MatchConditions::Occasion& inOccasion) {
    constexpr int32_t nightEvery = 5;
    TimeSetting usual =
        inOccasion.stadiumTime == TimeSetting::Random ? TimeSetting::Midday : inOccasion.stadiumTime;
    switch (inOccasion.competition) {
    case Competition::Cup:
    case Competition::SuperCup:
    case Competition::ChampionsCup:
    case Competition::EliteLeague:
    case Competition::VIPLeague:
        return TimeSetting::Night;
    case Competition::CareerLeague:
    case Competition::StarLeague:
        return inOccasion.leagueMatch % nightEvery == 0 ? TimeSetting::Night : usual;
    case Competition::TournamentEvent:
        return inOccasion.event ? DrawTime(*inOccasion.event, inOccasion.seed) : TimeSetting::Midday;
    default:
        return usual;
    }
}

// Once and for all: the match is to look the same when it is seen again.
TimeSetting SettleTime(TimeSetting inTime, int32_t inSeed) {
    if (inTime == TimeSetting::Realtime) {
        DateTime now = Clock::DeviceUtcNow() + Clock::DeviceOffsetFromUtc();
        return TimeOfDayController::GetRealTimeOfDayLightingTemplate(now).time;
    }
    if (inTime != TimeSetting::Random) return inTime;
    SeededRandom random(inSeed);
    return TimeOfDayController::GetRandomLightingTemplate(random).time;
}

}

MatchConditions MatchConditions::Choose(const Occasion& inOccasion) {
    bool isDrawn = inOccasion.stadiumWeather == WeatherSetting::Random;
    return {.weather = isDrawn ? DrawWeather(inOccasion.seed, inOccasion.biome) : inOccasion.stadiumWeather,
            .time = SettleTime(ChooseTime(inOccasion), inOccasion.seed)};
}
