/*
 * Checks how a club's stadium is made up, repaired and extended. RandomizeStands builds one to
 * suit the club's quality, Validate completes or corrects one in place, and GetOpenedZone tells
 * which zone a finished one opens. The parts come from the real databases, so ids and levels here
 * depend on that data.
 */
#include "stadium/management/StadiumUserData.h"

#include "backend/SaveData.h"
#include "data/Databases.h"
#include "platform/base/SeededRandom.h"
#include "stadium/management/StadiumDatabase.h"

#include <gtest/gtest.h>

namespace {

using enum Direction;

int32_t LevelOf(const StadiumUserData& inStadium, Direction inStand) {
    return inStadium.sectionData.at(static_cast<size_t>(Number(inStand))).level;
}

}

TEST(StadiumUserDataTest, ABetterClubHasALargerGround) {
    const struct {
        float quality;
        int32_t lowest, highest;
    } cases[] = {{0, 0, 1}, {0.25f, 0, 1}, {0.5f, 1, 2}, {0.75f, 2, 3}, {1, 2, 3}};
    const StadiumDatabase& parts = *Databases::Get().stadiumDatabase;
    // A fixed seed gives the same 200 stadiums on each run, 40 for each quality, so a failure can
    // be repeated.
    SeededRandom random(5);
    for (const auto& row : cases)
        for (int i = 0; i < 40; i++) {
            SCOPED_TRACE(row.quality);
            StadiumUserData stadium;
            stadium.RandomizeStands(row.quality, parts, random);
            for (Direction stand : {North, South, East, West}) {
                EXPECT_GE(LevelOf(stadium, stand), row.lowest);
                EXPECT_LE(LevelOf(stadium, stand), row.highest);
            }
            // Even at quality 0, where the other sides may have level 0, the south stand is built.
            EXPECT_GE(LevelOf(stadium, South), 1);
            // A corner is never higher than the lower of its neighbours: between levels 1 and 3 it
            // has 1 at most.
            EXPECT_LE(LevelOf(stadium, NorthWest), std::min(LevelOf(stadium, North), LevelOf(stadium, West)));
            for (const StadiumStandUserData& stand : stadium.sectionData)
                for (int32_t id : {stand.seatingId, stand.claddingId, stand.roofId})
                    EXPECT_EQ(parts.GetStadiumEntry(id).level, stand.level);
        }
}

TEST(StadiumUserDataTest, WhatAClubLacksIsCompleted) {
    SaveData club;
    StadiumUserData::Validate(club);
    ASSERT_TRUE(club.stadiumUserData);
    EXPECT_EQ(club.stadiumUserData->seed, -1);
    EXPECT_EQ(club.stadiumUserData->ticketPrice, 10);
    EXPECT_EQ(club.stadiumUserData->sectionData.size(), 8u);

    // A reference, so it shows what Validate makes of this stand. It must not be used after the
    // resize to 100 below, which may move the stands elsewhere.
    StadiumStandUserData& stand = club.stadiumUserData->sectionData.at(0);
    stand = {.level = 2,
             .seatingId = 35,
             .claddingId = 44,
             .roofId = 9999,
             .buildJob = std::make_shared<BuildJob>()};
    // A copy, to show that mending one stand leaves the next as it was.
    StadiumStandUserData other = club.stadiumUserData->sectionData.at(1);
    StadiumUserData::Validate(club);
    EXPECT_EQ(stand.level, 2);
    EXPECT_TRUE(stand.buildJob);
    // Only the unknown roof is replaced, by one that fits level 2. The level and the running build
    // job stay.
    EXPECT_EQ(Databases::Get().stadiumDatabase->GetStadiumEntry(stand.roofId).level, 2);
    EXPECT_EQ(club.stadiumUserData->sectionData.at(1).seatingId, other.seatingId);

    stand = {.level = 9999, .seatingId = 9999}; // as an opponent's manipulated game could send it
    StadiumUserData::Validate(club);
    // A level that is too high is cut to 3, not set back to 0.
    EXPECT_EQ(stand.level, 3);

    // Too many stands are cut to eight, an unknown pitch becomes the first in the database, and an
    // unknown biome becomes Temperate.
    club.stadiumUserData->sectionData.resize(100);
    club.stadiumUserData->pitchData->id = 31000;
    club.stadiumUserData->biome = static_cast<Biome>(999);
    StadiumUserData::Validate(club);
    EXPECT_EQ(club.stadiumUserData->sectionData.size(), 8u);
    EXPECT_EQ(club.stadiumUserData->pitchData->id, Databases::Get().stadiumPitchDatabase->pitches[0].ID);
    EXPECT_EQ(club.stadiumUserData->biome, Biome::Temperate);
}

TEST(StadiumUserDataTest, ACompleteZoneOpensTheNextOne) {
    using enum StadiumRegionDatabase::ReigonGroup;
    const StadiumRegionDatabase& regions = *Databases::Get().stadiumRegionDatabase;
    const struct {
        const char* what;
        StadiumRegionDatabase::ReigonGroup zone;
        // The zone that is opened, or 0 if there is none: level 2 isn't enough, and nothing
        // follows after C.
        int32_t level, opened;
    } cases[] = {{"not complete yet", A, 2, 0},
                 {"the first", A, 3, 2},
                 {"the second", B, 3, 3},
                 {"the last", C, 3, 0}};
    for (const auto& row : cases) {
        SCOPED_TRACE(row.what);
        StadiumUserData stadium;
        stadium.currentRegionGroup = row.zone;
        // Regions of all zones get the same level, so only the current zone and that level make
        // the difference between the rows.
        for (const auto& region : regions.data) {
            StadiumPrestigeData& copy = stadium.prestigeData.emplace_back();
            copy.prestigeIndex = region.ID;
            copy.sectionData.resize(8, {.level = row.level});
        }
        stadium.currentPrestigeIndex = regions.data.front().ID;
        // The current region's stands are held twice, here and in prestigeData, and the two are
        // kept alike.
        stadium.sectionData = stadium.prestigeData.front().sectionData;
        EXPECT_EQ(stadium.GetOpenedZone(regions, 3), row.opened);
    }
}
