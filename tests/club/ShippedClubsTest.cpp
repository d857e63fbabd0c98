// New clubs are drawn from the shipped footballers.

#include "club/FootballerDatabase.h"
#include "club/FootballerUpgradeDatabase.h"
#include "club/SquadUserData.h"
#include "data/Databases.h"
#include "data/GameStartDesignData.h"
#include "match/session/TacticsDatabases.h"

#include <gtest/gtest.h>

namespace {

class ShippedClubsTest : public testing::Test {
protected:
    // Each of the eleven plays in a position that he prefers.
    void ExpectToFit(const FootballerDatabase::Squad& inSquad, const Formation& inFormation) {
        // ASSERT leaves only this helper, so a squad of the wrong size is reported and the test
        // goes on with the next draw. It also keeps the loop below from reading past the end. The
        // first eleven of the 18 stand in the order of the formation's slots: inSquad[i] plays in
        // positionData[i].
        ASSERT_EQ(inSquad.size(), 18u);
        EXPECT_FALSE(SquadUserData::HasDuplicates(inSquad));
        for (size_t i = 0; i < 11; i++)
            EXPECT_TRUE(databases.footballerDatabase->GetFootballerData(inSquad[i]->id)
                            .Prefers(inFormation.positionData[i].slotPosition))
                << inFormation.name << " " << i;
    }

    Databases& databases = Databases::Get();
    const std::vector<Formation>& formations = databases.formationsDatabase->formations;
    // The seed is fixed so that the random numbers are the same in each run and a failure can be
    // repeated.
    SeededRandom random{7};
};

}

TEST_F(ShippedClubsTest, EveryFormationFindsItsFootballers) {
    PlayFabInterfaces::GameStartDesignData start;
    for (const Formation& formation : formations)
        for (int i = 0; i < 20; i++)
            ExpectToFit(databases.footballerDatabase->GetRandomSquad(formation, start.initialSquadRarityCount,
                                                                     random),
                        formation);
}

TEST_F(ShippedClubsTest, AnybodyButASuperstarCanBeMadeBetter) {
    const FootballerUpgradeDatabase& upgrades = *databases.footballerUpgradeDatabase;
    ASSERT_EQ(upgrades.footballerUpgradeTables.size(), static_cast<size_t>(Rarity::Count));
    for (size_t i = 0; i < upgrades.footballerUpgradeTables.size(); i++) {
        const FootballerUpgradeRarityTable& table = upgrades.footballerUpgradeTables[i];
        // The index doubles as the rarity's number, so a table that is moved or left out shows up
        // here.
        EXPECT_EQ(table.rarity, static_cast<Rarity>(i));
        // This holds both ways: a superstar's table must be empty, and the table of another rarity
        // must have at least one entry.
        EXPECT_EQ(table.entries.empty(), IsSuperstar(table.rarity)) << NameOf(table.rarity);
        // Levels start at 0 and have no gaps: entries[0] is level 0, entries[1] is level 1.
        for (size_t level = 0; level < table.entries.size(); level++)
            EXPECT_EQ(table.entries[level].upgradeLevel, static_cast<int32_t>(level));
    }
}
