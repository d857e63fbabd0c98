/*
 * Checks the lookups in the databases from which people are made: heads by nationality, parts of a
 * portrait, unique persons and levels of interest. Each test fills a small database by hand and
 * asks for entries that exist and for some that don't. The answers to a failed lookup differ, from
 * 0 or null to a default entry with a log line or an exception, and callers have to know which one
 * they get.
 */
#include "club/PeopleDatabases.h"

#include "club/FootballerDatabase.h"
#include "club/UniquePerson.h"
#include "tests/LogLines.h"

#include <gtest/gtest.h>

using enum Nationality::Country;
using Heads = PortraitPartDemographicsDatabase;

TEST(PeopleDatabasesTest, HeadsFollowTheWeightsOfACountry) {
    Heads heads;
    // A row applies to a country, or to a whole continent when its country is Count. Spain has its
    // own row with all the weight on head 47, so the seed doesn't matter there.
    heads.data = {
        {.Country = Spain, .Continent = Nationality::Continent::Count, .value47 = 1, .valueTotal = 1},
        {.Country = Count,
         .Continent = Nationality::Continent::Europe,
         .value1 = 0.5f,
         .value2 = 0.5f,
         .valueTotal = 1}};
    EXPECT_EQ(heads.GetHeadForNationality(Spain, 5), 47);
    // The first draw of seed 0 is 0.73, that of seed 1 is 0.25. European countries add 2 to the seed.
    EXPECT_EQ(heads.GetHeadForNationality(Wales, -2), 2);
    EXPECT_EQ(heads.GetHeadForNationality(Wales, -1), 1);
    EXPECT_EQ(heads.GetHeadForNationality(Japan, 5), 0) << "no row fits";

    LogLines lines;
    // The weights now cover 1 of a total of 10, so the draw of 0.73 falls behind both of them; the
    // answer is 0 and a log line.
    heads.data[1].valueTotal = 10;
    EXPECT_EQ(heads.GetHeadForNationality(Wales, -2), 0);
    EXPECT_EQ(lines.size(), 1u);
    EXPECT_EQ(Nationality::GetContinentForCountry(Count), Nationality::Continent::Europe);
    EXPECT_EQ(lines.size(), 2u);
}

TEST(PeopleDatabasesTest, PartsOfAFace) {
    using Type = PortraitPartDatabase::PortraitPartType;
    PortraitPartDatabase parts;
    parts.data = {{.ID = 1, .type = Type::MaleHead, .groupID = 4, .ageGroup = AgeGroup::Young},
                  {.ID = 2, .type = Type::MaleHair, .hairColourType = 3, .hairGroupID = 2},
                  {.ID = 3, .type = Type::MaleHair, .hairColourType = 3, .hairGroupID = 5},
                  {.ID = 4, .type = Type::FacialHair, .hairColourType = 3, .hairGroupID = 5},
                  {.ID = 5, .type = Type::MaleHead, .groupID = 1, .ageGroup = AgeGroup::Young}};
    // The first argument is the number of a head, from which its group follows: 48 finds group 4
    // and 3 finds group 1. The age has to fit as well, and without a match the result is null.
    EXPECT_EQ(parts.GetHeadEntry(48, AgeGroup::Young)->ID, 1);
    EXPECT_EQ(parts.GetHeadEntry(3, AgeGroup::Young)->ID, 5);
    EXPECT_EQ(parts.GetHeadEntry(10, AgeGroup::Young), nullptr);
    EXPECT_EQ(parts.GetHeadEntry(48, AgeGroup::Old), nullptr);
    // The 2 removes the first hair, and the 9 matches nothing and does no harm. Hair and facial
    // hair of the same colour are kept apart by their type.
    const int32_t ignored[] = {2, 9};
    ASSERT_EQ(parts.GetHairEntries(3, ignored).size(), 1u);
    EXPECT_EQ(parts.GetHairEntries(3, ignored)[0]->ID, 3);
    EXPECT_EQ(parts.GetFacialHairEntries(3, ignored)[0]->ID, 4);
    // Unlike the search for a head, asking for an unknown ID throws.
    EXPECT_THROW(parts.GetEntry(9), std::out_of_range);
}

TEST(PeopleDatabasesTest, TheFirstPersonStandsInForOthers) {
    UniquePeopleDatabase people;
    people.uniquePeople = {{.id = 0, .firstName = "Bo", .lastName = "Hale"},
                           {.id = 4, .firstName = "Cy", .lastName = "Orr"}};
    LogLines lines;
    EXPECT_EQ(people.GetUniquePerson(4)->GetFullName(), "Cy Orr");
    EXPECT_EQ(people.GetUniquePerson(UniquePeopleDatabase::People::Builder)->GetFullName(), "Bo Hale");
    EXPECT_EQ(lines.size(), 0u);
    // An unknown id gets the first person too, but this time it is logged.
    EXPECT_EQ(people.GetUniquePerson(7)->GetFullName(), "Bo Hale");
    EXPECT_EQ(lines.size(), 1u);
}

TEST(PeopleDatabasesTest, InterestGrowsWithFame) {
    InterestLevelDatabase levels;
    // A level of -1 is left out. If it counted as a threshold, a fame of 1 would already reach the
    // middle level.
    levels.data = {
        {.overall = 80},
        {.overall = 100, .lowInterestFameLevel = 2, .midInterestFameLevel = -1, .highInterestFameLevel = 5}};
    FootballerDatabaseEntry footballer;
    // 0.25 is 100 points, which selects the second row. Fame 3 is past its low level of 2, and 5
    // is just enough for the high one.
    footballer.stats.SetStat01(FootballerStats::Stat::Overall, 0.25f);
    for (auto [fame, level] : {std::pair(1, InterestLevel::None), std::pair(3, InterestLevel::Low),
                               std::pair(5, InterestLevel::High)})
        EXPECT_EQ(levels.GetInterestLevel(footballer, fame), level) << fame;
}
