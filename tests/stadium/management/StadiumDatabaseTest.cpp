/*
 * Checks the stadium data against itself, so that a wrong id shows here and not while somebody
 * builds. The first test goes through the single parts and then through the looks that combine
 * them, and the second reads each premade stadium and compares its parts with the stands they
 * belong to. SCOPED_TRACE names the entry in a failure, as the loops go on after an EXPECT.
 */
#include "stadium/management/StadiumDatabase.h"

#include "data/Databases.h"
#include "data/StadiumDesignData.h"
#include "platform/draw/ModelFile.h"
#include "stadium/world/PremadeStadium.h"
#include "stadium/world/Stadium.h"

#include <gtest/gtest.h>

// The builder asks for each shape with a roof and without one, and for the same piece one level higher.
TEST(StadiumDatabaseTest, EachLookCanBeBuiltAndSeenInBothShapes) {
    const StadiumDatabase& parts = *Databases::Get().stadiumDatabase;
    const StadiumGroupDatabase& looks = *Databases::Get().stadiumGroupDatabase;
    for (const StadiumDatabaseEntry& part : parts.stadiumParts) {
        SCOPED_TRACE(part.ID);
        EXPECT_TRUE(part.model.empty() || ModelFile::Has(part.model)) << part.model;
        if (part.category == StadiumCategory::Seating) {
            for (auto category : {StadiumCategory::Cladding, StadiumCategory::Roof})
                EXPECT_TRUE(parts.SearchStadiumEntry(part.style, part.stadiumType, category, part.pieceType,
                                                     part.level, true));
            EXPECT_TRUE(parts.GetPieceNextLevel(part, true));
        }
    }
    for (const StadiumDatabaseGroupEntry& look : looks.groups) {
        SCOPED_TRACE(look.ID);
        for (int32_t id : {look.seatingID, look.claddingID, look.roofID}) {
            // A look may do without a part, which -1 says. Other ids must exist before the part is
            // fetched.
            if (id == -1) continue;
            ASSERT_TRUE(parts.CheckIfEntryExists(id));
            const StadiumDatabaseEntry& part = parts.GetStadiumEntry(id);
            EXPECT_EQ(std::tie(part.level, part.pieceType, part.stadiumType),
                      std::tie(look.level, look.pieceType, look.stadiumType));
        }
        // Each look is asked for in all four combinations. Only a corner that isn't straight finds
        // nothing, with or without a roof.
        for (bool isStraight : {true, false})
            for (bool hasRoof : {true, false})
                EXPECT_EQ(
                    looks.FilterEntries(look.pieceType, look.level, isStraight, hasRoof, look.style, true)
                        .empty(),
                    look.pieceType == StadiumPiece::Corner && !isStraight);
    }
}

TEST(StadiumDatabaseTest, PremadeStadiumsAreWhole) {
    const StadiumDatabase& parts = *Databases::Get().stadiumDatabase;
    const auto& premade = PremadeStadiumDatabase::Get();
    // A design that nobody has filled in has an id too, and it must lead to a stadium.
    EXPECT_TRUE(premade.GetEntry(PlayFabInterfaces::StadiumDesignData().specialStadiumID));
    for (const PremadeStadiumEntry& entry : premade.entries) {
        SCOPED_TRACE(entry.path);
        StadiumUserData stadium = PremadeStadium::Read(entry);
        // This has to stop the test, since the loop below would read past the end of a shorter
        // list.
        ASSERT_EQ(stadium.sectionData.size(), Stadium::standCount);
        for (size_t i = 0; i < Stadium::standCount; i++)
            for (int32_t id : {stadium.sectionData[i].seatingId, stadium.sectionData[i].claddingId,
                               stadium.sectionData[i].roofId})
                EXPECT_EQ(parts.GetStadiumEntry(id).pieceType,
                          Stadium::DirectionToPiece(static_cast<Direction>(i)));
    }
}
