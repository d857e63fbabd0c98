/*
 * Checks how random squads are drawn, how a footballer's record is written and read, and how pack
 * tiers turn into rarities. The squad test fills the fixture's database with elevens of two
 * rarities, draws from it with a seeded generator and passes the squads to the helpers below,
 * which check their fit and count their rarities. The other two tests work without any database
 * content.
 */
#include "club/FootballerDatabase.h"

#include "platform/base/RecordJson.h"
#include "tests/club/ClubFixture.h"

namespace {

class FootballerDatabaseTest : public ClubTest {
protected:
    int32_t CountOf(const FootballerDatabase::Squad& inSquad, Rarity inRarity) {
        return static_cast<int32_t>(
            std::ranges::count(inSquad, inRarity, [](const Record& record) { return record->rarity; }));
    }
    // Each of the eleven is in a position that he prefers, and the bench covers each line of the team.
    void ExpectToFit(const FootballerDatabase::Squad& inSquad) {
        // The fatal check comes first because the loops below index up to 17. It leaves just this
        // helper, so the calling test still goes on to count the rarities.
        ASSERT_EQ(inSquad.size(), 18u);
        EXPECT_FALSE(SquadUserData::HasDuplicates(inSquad));
        for (size_t i = 0; i < 11; i++)
            EXPECT_TRUE(footballers->GetFootballerData(inSquad[i]->id)
                            .Prefers(formations->formations[0].positionData[i].slotPosition));
        using enum GeneralPosition;
        // Places 11 to 17 in their order; of a substitute's positions the first one decides.
        const GeneralPosition bench[] = {GoalKeeper, Defender, Defender, Midfield, Midfield, Attack, Attack};
        for (size_t i = 0; i < 7; i++)
            EXPECT_EQ(
                GetGeneralPosition(footballers->GetFootballerData(inSquad[11 + i]->id).preferedPosition[0]),
                bench[i]);
    }
};

}

TEST_F(FootballerDatabaseTest, ARandomSquadKeepsToItsRarities) {
    for (int32_t i = 0; i < 6; i++) {
        AddEleven(22 * i, 50);
        AddEleven(22 * i + 11, 60);
    }
    // Ids run in blocks of 22: 0 to 10 become Common, 11 to 21 Good, 22 is Common again.
    for (FootballerDatabaseEntry& entry : footballers->data)
        entry.rarity = entry.id % 22 < 11 ? Rarity::Common : Rarity::Good;
    // Added after the loop, which would make him Common because 132 % 22 is 0. As 11 and 7 fill
    // the squad, he must not be drawn in spite of his 80 points.
    Add(132, {GoalKeeper}, 80, Rarity::Great);
    SeededRandom random(4);
    for (int i = 0; i < 50; i++) {
        auto squad = footballers->GetRandomSquad(formations->formations[0], {11, 7}, random);
        ExpectToFit(squad);
        EXPECT_EQ(CountOf(squad, Rarity::Common), 11);
        EXPECT_EQ(CountOf(squad, Rarity::Good), 7);
    }
}

TEST_F(FootballerDatabaseTest, RecordsAreStoredUnderShortNames) {
    EXPECT_EQ(
        ToJsonText(FootballerUserData(), JsonForm::Plain),
        R"({"id":0,"shirt":0,"ovr01":0,"rHist":[],"fPosID":-1,"sHist":null,"aTHist":null,"dupls":0,"uLvl":0,)"
        R"("fitness":0,"mPlayed":0,"mNotPlayed":0,"fTrend":[],"pState":0,"visualID":-1,"seed":-1,)"
        R"("rContract":-1,"rarity":0})");
    // Reading also takes the long names: formationPositionID ends up in fPosID.
    auto record = FromJsonText<FootballerUserData>(R"({"id":4,"formationPositionID":3,"upgradeLevel":2})",
                                                   JsonForm::Stored);
    EXPECT_EQ(record->fPosID, 3);
    EXPECT_EQ(record->uLvl, 2);
}

TEST_F(FootballerDatabaseTest, EachPackTierHasItsRarity) {
    const int32_t rarities[] = {0, 1, 1, 1, 2, 2, 2, 3,  3,  3,  4,  4, 4,
                                5, 5, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14};
    for (int32_t tier = 0; tier <= 24; tier++)
        EXPECT_EQ(Number(ConvertPackTierToRarity(static_cast<PackTier>(tier))), rarities[tier]);
    // A tier outside the table gives Count instead of a usable rarity.
    EXPECT_EQ(ConvertPackTierToRarity(static_cast<PackTier>(-1)), Rarity::Count);
}
