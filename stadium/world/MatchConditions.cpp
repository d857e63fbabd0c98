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

bool IsCup(Competition inCompetition) {
    switch (inCompetition) {
    case Competition::Cup:
    case Competition::SuperCup:
    case Competition::ChampionsCup:
    case Competition::EliteLeague:
    case Competition::VIPLeague:
        return true;
    default:
        return false;
    }
}

bool IsLeague(Competition inCompetition) {
    return inCompetition == Competition::CareerLeague || inCompetition == Competition::StarLeague;
}

// The setting that a draw from 0 to 1 hits, by the settings' rates.
template <class Setting> const Setting* Find(const std::vector<Setting>& inSettings, double inDraw) {
    double passed = 0;
    for (const Setting& setting : inSettings) {
        if (inDraw <= passed + setting.rate) return &setting;
        passed += setting.rate;
    }
    return nullptr;
}

WeatherSetting DrawWeather(const EventsDatabaseEntry& inEvent, int32_t inSeed) {
    const auto* setting = Find(inEvent.weatherSettings, SeededRandom(inSeed).NextDouble());
    return setting ? setting->weather : WeatherSetting::Sunny;
}

TimeSetting DrawTime(const EventsDatabaseEntry& inEvent, int32_t inSeed) {
    SeededRandom random(inSeed);
    random.NextDouble(); // the first number decides the event's weather
    const auto* setting = Find(inEvent.timeSettings, random.NextDouble());
    return setting ? setting->time : TimeSetting::Midday;
}

// Competitions without a time of day of their own use the stadium's.
TimeSetting ChooseTime(const MatchConditions::Occasion& inOccasion) {
    constexpr int32_t nightEvery = 5;
    TimeSetting usual =
        inOccasion.stadiumTime == TimeSetting::Random ? TimeSetting::Midday : inOccasion.stadiumTime;
    if (IsCup(inOccasion.competition)) return TimeSetting::Night;
    if (IsLeague(inOccasion.competition)) // the last match may win the title, so it is under floodlights
        return inOccasion.leagueMatch % nightEvery == 0 || inOccasion.leagueMatch == inOccasion.leagueMatches
                   ? TimeSetting::Night
                   : usual;
    if (inOccasion.competition == Competition::TournamentEvent)
        return inOccasion.event ? DrawTime(*inOccasion.event, inOccasion.seed) : TimeSetting::Midday;
    return usual;
}

WeatherSetting GetCupMatchWeatherSettings(SeededRandom& ioRandom, Biome inBiome) {
    constexpr int32_t fair = 71; // of a hundred
    if (inBiome == Biome::Desert || ioRandom.Next(100) < fair) return WeatherSetting::Sunny;
    return ioRandom.Next(2) == 0 ? WeatherSetting::LightRain : WeatherSetting::HeavyRain;
}

// A season begins and ends in the sun; half-way it is winter.
WeatherSetting GetLeagueMatchWeatherSettings(const MatchConditions::Occasion& inOccasion,
                                             TimeSetting inTime) {
    using enum WeatherSetting;
    int32_t played = inOccasion.leagueMatch - 1, winter = inOccasion.leagueMatches / 2;
    bool isSummer = 10 * played < 3 * inOccasion.leagueMatches || 10 * played > 7 * inOccasion.leagueMatches;
    if (isSummer || inTime == TimeSetting::Night) return Sunny;
    switch (inOccasion.biome) {
    case Biome::Desert:
        return played == winter ? HeavyRain : Sunny;
    case Biome::Mediterranean:
        return played == winter ? HeavyRain : played % 6 == 0 ? LightRain : Sunny;
    case Biome::Temperate:
        if (played == winter) return HeavySnow;
        if (played + 1 == winter) return LightSnow;
        if (played % 3 != 0) return Sunny;
        return SeededRandom(inOccasion.seed).NextDouble() < 0.2 ? HeavyRain : LightRain;
    default:
        return Sunny;
    }
}

// Settles the time for good, since the match has to look the same when it is seen again.
TimeSetting SettleTime(TimeSetting inTime, int32_t inSeed) {
    if (inTime == TimeSetting::Realtime) {
        DateTime now = Clock::DeviceUtcNow() + Clock::DeviceOffsetFromUtc();
        return TimeOfDayController::GetRealTimeOfDayLightingTemplate(now).time;
    }
    if (inTime != TimeSetting::Random) return inTime;
    SeededRandom random(inSeed);
    return TimeOfDayController::GetRandomLightingTemplate(random).time;
}

// An event has its own weather; otherwise the stadium's counts, if that is always the same.
WeatherSetting ChooseWeather(const MatchConditions::Occasion& inOccasion) {
    if (inOccasion.competition == Competition::TournamentEvent && inOccasion.event)
        return DrawWeather(*inOccasion.event, inOccasion.seed);
    if (inOccasion.stadiumWeather != WeatherSetting::Random) return inOccasion.stadiumWeather;
    SeededRandom random(inOccasion.seed);
    if (IsCup(inOccasion.competition)) return GetCupMatchWeatherSettings(random, inOccasion.biome);
    if (IsLeague(inOccasion.competition))
        return GetLeagueMatchWeatherSettings(inOccasion, ChooseTime(inOccasion));
    return DrawWeather(inOccasion.seed, inOccasion.biome);
}

}

MatchConditions MatchConditions::Choose(const Occasion& inOccasion) {
    return {.weather = ChooseWeather(inOccasion),
            .time = SettleTime(ChooseTime(inOccasion), inOccasion.seed)};
}
