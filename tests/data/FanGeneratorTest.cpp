/*
 * Draws twenty thousand fans and checks that each agrees with itself in name, age and birth date,
 * while together they reach as many first names as the table holds and both ends of the age range.
 */
#include "data/FanGenerator.h"
#include "data/FanNames.h"

#include <gtest/gtest.h>

#include <set>

TEST(FanGeneratorTest, FansAreOfAllNamesAgesAndCountries) {
    EXPECT_EQ(std::set(std::begin(FanNames::firstNames), std::end(FanNames::firstNames)).size(), 288u);
    EXPECT_EQ(std::set(std::begin(FanNames::lastNames), std::end(FanNames::lastNames)).size(), 1279u);

    std::set<std::string> firstNames;
    std::set<int32_t> ages, months;
    std::set<Nationality::Country> countries;
    for (int i = 0; i < 20'000; i++) {
        auto fan = FanGenerator::GetFan();
        ASSERT_EQ(fan->GetFullName(), fan->GetFirstName() + " " + fan->GetLastName());
        // The year counts back from a fixed 2010, so a fan aged 9 is born in 2001 whatever today's
        // date is.
        ASSERT_EQ(fan->GetDateOfBirth().Year(), 2010 - fan->GetAge());
        ASSERT_LE(fan->GetDateOfBirth().Day(), 28);
        firstNames.insert(fan->GetFirstName());
        ages.insert(fan->GetAge());
        months.insert(fan->GetDateOfBirth().Month());
        countries.insert(fan->GetCountry());
    }
    EXPECT_EQ(firstNames.size(), 288u);
    EXPECT_EQ(std::pair(*ages.begin(), *ages.rbegin()), std::pair(9, 98));
    EXPECT_EQ(std::pair(*months.begin(), *months.rbegin()), std::pair(1, 11));
    EXPECT_GE(countries.size(), 216u);
}
