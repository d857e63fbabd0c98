#include "stadium/world/MatchConditions.h"

#include "competitions/EventsDatabase.h"

#include <gtest/gtest.h>

namespace {

using Competition = CompetitionsDatabase::Competition;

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
        {"an event", {.competition = Competition::TournamentEvent, .event = &event}, TimeSetting::Sunset},
        {"one without settings", {.competition = Competition::TournamentEvent}, TimeSetting::Midday},
        {"where the sun is low", {.leagueMatch = 4, .stadiumTime = TimeSetting::Sunset}, TimeSetting::Sunset},
        {"also there at night", {.leagueMatch = 5, .stadiumTime = TimeSetting::Sunset}, TimeSetting::Night},
        {"among friends", {.competition = Competition::FriendsCompetition}, TimeSetting::Midday},
    };
    for (auto& [name, occasion, time] : cases)
        EXPECT_EQ(MatchConditions::Choose(occasion).time, time) << name;
}

TEST(MatchConditionsTest, WeatherIsTheStadiumsOrFollowsFromTheMatch) {
    EXPECT_EQ(MatchConditions::Choose({.stadiumWeather = WeatherSetting::HeavySnow, .seed = 5}).weather,
              WeatherSetting::HeavySnow);
    int dry = 0;
    for (int32_t seed = 0; seed < 1000; seed++) {
        MatchConditions conditions = MatchConditions::Choose({.seed = seed});
        EXPECT_EQ(conditions, MatchConditions::Choose({.seed = seed}));
        dry += conditions.weather == WeatherSetting::Sunny;
        EXPECT_EQ(MatchConditions::Choose({.biome = Biome::Desert, .seed = seed}).weather,
                  WeatherSetting::Sunny);
    }
    EXPECT_NEAR(dry, 600, 60);
}

}
