/*
 * Pins down the face that PortraitGenerator::GeneratePortrait picks from a country, a gender, an
 * age and a name. One test compares the IDs of head, hair and facial hair with a fixed table, so a
 * change in the parts or in the way of choosing them shows. The other goes through the countries
 * with three ages and four names and demands a head of the right age group.
 */
#include "ui/club/PortraitGenerator.h"

#include <gtest/gtest.h>

namespace {

using Nationality::Country;

// Expected values for the shipped parts, worked out by another program: a face must not depend on the device.
TEST(PortraitGeneratorTest, EverybodyKeepsHisFace) {
    const struct {
        Country country;
        Gender gender;
        int32_t age;
        const char* name;
        int32_t head, hair, facialHair; // -1 for none
    } cases[] = {
        {Country::England, Gender::Male, 24, "Corwin Ashby", 0, 604, 2149},
        {Country::Nigeria, Gender::Male, 55, "Ana", 8, 171, -1},
        {Country::Japan, Gender::Male, 35, "John Smith", 10, -1, 2357},
        {Country::Brazil, Gender::Female, 30, "Ana Silva", 15, -1, -1},
        {Country::Sweden, Gender::Male, 0, "Lars Öberg", 0, 1063, 2297}, // his age is made up too
        {Country::Germany, Gender::Male, 29, "Max Bauer", 3, 271, 2048},
    };
    // A missing part is a null pointer; it becomes -1 here, so it compares with the table like an
    // ID.
    auto idOf = [](const PortraitGenerator::Part* part) { return part ? part->ID : -1; };
    for (auto& each : cases) {
        auto face = PortraitGenerator::GeneratePortrait(each.country, each.gender, each.age, each.name);
        EXPECT_EQ(idOf(face.head), each.head) << each.name;
        EXPECT_EQ(idOf(face.hair), each.hair) << each.name;
        EXPECT_EQ(idOf(face.facialHair), each.facialHair) << each.name;
    }
}

TEST(PortraitGeneratorTest, EveryCountryHasHeadsOfEveryAge) {
    for (int32_t country = 0; country < Number(Country::Count); country++)
        for (int32_t age : {20, 40, 60})
            for (const char* name : {"A", "Bo", "Cem Dal", "Edo Fink"}) {
                auto face = PortraitGenerator::GeneratePortrait(static_cast<Country>(country), Gender::Male,
                                                                age, name);
                // This has to be an ASSERT, because the next check reads through face.head.
                ASSERT_TRUE(face.head) << NameOf(static_cast<Country>(country)) << " " << age;
                EXPECT_EQ(face.head->ageGroup, PortraitGenerator::GetAgeGroup(age));
            }
}

}
