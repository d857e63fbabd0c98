#include "club/FootballStats.h"

#include "platform/base/Text.h"

#include <gtest/gtest.h>

namespace {

TEST(FootballStatsTest, NamesFitAndSuitTheirCountry) {
    int japanese = 0;
    for (int i = 0; i < 2000; i++) {
        Nationality::Country country{};
        std::string name = FootballStats::GetRandomName(country);
        EXPECT_LE(Text::Length(name), 17) << name; // the name of a town alone may be that long
        EXPECT_EQ(name.find('{'), name.npos) << name;
        if (country != Nationality::Country::Japan) continue;
        japanese++;
        EXPECT_EQ(name.find(' '), name.npos) << name;
        EXPECT_NE(name.find("FC"), name.npos) << name;
    }
    EXPECT_GT(japanese, 0);
    int alone = 0;
    for (int i = 0; i < 20000 && alone == 0; i++)
        alone += FootballStats::GetRandomName() == "Goosehampton"; // "Goosehampton Town FC" would be too long
    EXPECT_GT(alone, 0);
}

}
