/*
 * Feeds single occasions to MatchConditions::Choose and compares the time of day and the weather
 * that come back. The time is checked with one call per occasion, the weather over 300 seeds,
 * because there the seed can pick among several.
 */
#include "stadium/world/MatchConditions.h"

#include "competitions/EventsDatabase.h"

#include <gtest/gtest.h>
#include <set>

namespace {

using Competition = CompetitionsDatabase::Competition;

// League matches turn to night when their number divides by five or when they are the last: 10
// does the first, 14 of 14 the second, and 4 neither. Night beats the stadium's own sunset, which
// match 4 keeps and match 5 loses.
TEST(MatchConditionsTest, TheCompetitionChoosesTheTimeOfDay) {
    EventsDatabaseEntry event;
    event.timeSettings = {{TimeSetting::Sunset, 1}};
    struct Case {
        const char* name;
        MatchConditions::Occasion occasion;
        TimeSetting time;
    } cases[] = {
        {"cups are played at night", {.competition = Competition::Cup}, TimeSetting::Night},
        {"a league match", {.competition = Competition::CareerLeague, .leagueMatch = 4}, TimeSetting::Midday},
        {"each fifth one", {.competition = Competition::CareerLeague, .leagueMatch = 10}, TimeSetting::Night},
        {"the last one", {.leagueMatch = 14, .leagueMatches = 14}, TimeSetting::Night},
        {"an event", {.competition = Competition::TournamentEvent, .event = &event}, TimeSetting::Sunset},
        {"one without settings", {.competition = Competition::TournamentEvent}, TimeSetting::Midday},
        {"where the sun is low", {.leagueMatch = 4, .stadiumTime = TimeSetting::Sunset}, TimeSetting::Sunset},
        {"also there at night", {.leagueMatch = 5, .stadiumTime = TimeSetting::Sunset}, TimeSetting::Night},
        {"among friends", {.competition = Competition::FriendsCompetition}, TimeSetting::Midday},
    };
    for (auto& [name, occasion, time] : cases)
        EXPECT_EQ(MatchConditions::Choose(occasion).time, time) << name;
}

// The event comes before the stadium, so its rain falls even where the stadium is set to sun.
// Without either, a league's weather follows how far the season is: match 13 of 30 has rain, match
// 16 snow, and the desert stays sunny at 13.
TEST(MatchConditionsTest, WeatherIsTheEventsTheStadiumsOrThatOfTheSeason) {
    using enum WeatherSetting;
    EventsDatabaseEntry storm;
    storm.weatherSettings = {{LightRain, 0.4f}, {HeavyRain, 0.6f}};
    struct Case {
        const char* name;
        MatchConditions::Occasion occasion;
        std::set<WeatherSetting> weather; // over many seeds
    } cases[] = {
        {"an event's, wherever it is played",
         {.competition = Competition::TournamentEvent, .event = &storm, .stadiumWeather = Sunny},
         {LightRain, HeavyRain}},
        {"where it always snows", {.stadiumWeather = HeavySnow}, {HeavySnow}},
        {"a season begins in the sun", {.leagueMatch = 4}, {Sunny}},
        {"and ends there", {.leagueMatch = 29}, {Sunny}},
        {"winter", {.leagueMatch = 16, .leagueMatches = 30}, {HeavySnow}},
        {"autumn", {.leagueMatch = 13, .leagueMatches = 30}, {LightRain, HeavyRain}},
        {"in the desert", {.leagueMatch = 13, .biome = Biome::Desert}, {Sunny}},
        {"a cup", {.competition = Competition::Cup}, {Sunny, LightRain, HeavyRain}},
        {"among friends",
         {.competition = Competition::FriendlyMatch},
         {Sunny, LightRain, HeavyRain, LightSnow, HeavySnow}},
    };
    for (auto& [name, occasion, weather] : cases) {
        // The sets have to be equal, so a weather that never turns up fails as surely as one that
        // shouldn't.
        std::set<WeatherSetting> seen;
        for (occasion.seed = 0; occasion.seed < 300; occasion.seed++) {
            seen.insert(MatchConditions::Choose(occasion).weather);
            // The same occasion has to give the same conditions twice, so chance may only enter
            // through the seed.
            EXPECT_EQ(MatchConditions::Choose(occasion), MatchConditions::Choose(occasion));
        }
        EXPECT_EQ(seen, weather) << name;
    }
}

}
