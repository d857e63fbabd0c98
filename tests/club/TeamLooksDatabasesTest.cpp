/*
 * Checks the tables behind a club's looks and how a club's choices are brought in line with them.
 * Kits are looked up by id and filtered into rewards by quality, and emblems provide star layouts
 * that depend on their backing. Validate then fills in or corrects the customisation record of a
 * SaveData, with the help of these tables and the sponsor record.
 */
#include "club/TeamLooksDatabases.h"

#include "backend/SaveData.h"
#include "economy/SponsorUserData.h"
#include "tests/club/ClubFixture.h"
#include "ui/framework/UIColors.h"

namespace {

using TeamLooksDatabasesTest = ClubTest;
using Ids = std::vector<int32_t>;

template <class Entries> Ids IdsOf(const Entries& inEntries) {
    Ids ids;
    for (auto* entry : inEntries)
        ids.push_back(entry->ID);
    return ids;
}

}

TEST_F(TeamLooksDatabasesTest, IdsBeyondTheTableGiveSomething) {
    for (int32_t id = 1; id < 10; id++)
        kits->data.push_back({.ID = id});
    EXPECT_EQ(kits->GetEntry(9)->ID, 9);
    // Beyond the table, 11 still gives a kit, and the same one on every call. That doesn't hold
    // for every id: 10 and -1 give null, so a caller has to be ready for it.
    ASSERT_NE(kits->GetEntry(11), nullptr);
    EXPECT_EQ(kits->GetEntry(11), kits->GetEntry(11));
    EXPECT_EQ(kits->GetEntry(10), nullptr);
    EXPECT_EQ(kits->GetEntry(-1), nullptr);
    // The entries come in the order asked for, not in that of the table, and the unknown 77 is
    // left out.
    EXPECT_EQ(IdsOf(kits->GetEntries(Ids{7, 3, 77})), (Ids{7, 3}));
    EXPECT_EQ(kits->GetHighestID(), 9);
    EXPECT_EQ(kits->GetHighestQualityLevel(), 0);
}

TEST_F(TeamLooksDatabasesTest, RewardsAreOfTheirQualityOrBelow) {
    // Halving the id gives kit 1 level 0, kits 2 and 3 level 1, 4 and 5 level 2, 6 and 7 level 3,
    // and 8 level 4. Kit 5 is kept out of the pool, and 4 is owned below, so level 2 has nothing
    // to give.
    for (int32_t id = 1; id <= 8; id++)
        kits->data.push_back({.ID = id, .qualityLevel = id / 2, .isInRandomRewardPool = id != 5});
    TeamCustomisationUserData club;
    club.unlockedKitStyleIDs = {{4}};
    TeamKitDatabase::Entries all = kits->GetLockedEntries(club);
    EXPECT_EQ(IdsOf(all), (Ids{1, 2, 3, 6, 7, 8}));
    auto pick = [&](Ids ignored, int32_t level) {
        return IdsOf(TeamKitDatabase::GetLockedKitEntries(all, club, ignored, level));
    };
    EXPECT_EQ(pick({}, 3), (Ids{6, 7}));
    // With 6 and 7 ignored the search goes down past the empty level 2 to level 1. It doesn't go
    // up to kit 8.
    EXPECT_EQ(pick({6, 7}, 3), (Ids{2, 3})) << "none of level 3 is left";
    EXPECT_EQ(pick({}, 0), Ids()) << "level 0 is never given away";
}

TEST_F(TeamLooksDatabasesTest, StarsLieAsTheBackingAsks) {
    TeamEmblemDatabase emblems;
    emblems.data = {{.ID = 0, .backingComponent = {.componentSprite = "shield"}}, {.ID = 1}};
    TeamEmblemDatabase::TeamEmblemStarPosition layout{.backingSprite = "shield"};
    // The first layout is for one star and the second for two, so the number of stars picks the
    // entry.
    layout.starsPositions = {{.starScale = 0.3f, .starPositions = {{0, 1}}},
                             {.starScale = 0.1f, .starPositions = {{0, 1}, {0, 2}}}};
    emblems.starPositions = {layout};
    emblems.premiumStarsPosition = layout;
    std::vector<std::array<float, 2>> positions;
    // A value that no layout uses, to show that a failed call leaves the scale alone. Six stars
    // have no layout, and emblem 1 has no backing that matches one.
    float scale = 7;
    emblems.GetStarsPositions(0, 6, positions, scale);
    emblems.GetStarsPositions(1, 1, positions, scale);
    EXPECT_EQ(std::pair(positions.size(), scale), std::pair(size_t(0), 7.0f));
    emblems.GetStarsPositions(0, 2, positions, scale);
    EXPECT_EQ(std::pair(positions.size(), scale), std::pair(size_t(2), 0.1f));
    // The premium layout is asked for without an emblem, so no backing has to match.
    emblems.GetPremiumStarsPositions(1, positions, scale);
    EXPECT_EQ(std::pair(positions.size(), scale), std::pair(size_t(1), 0.3f));
    // An emblem without an overlay falls back to the general placeholder sprite.
    EXPECT_EQ(emblems.data[0].GetOverlaySprite(false), UIColors::Instance().unknowFootballerSprite.Name());
}

TEST_F(TeamLooksDatabasesTest, AClubWearsWhatThereIs) {
    for (int32_t id = 1; id < 10; id++)
        kits->data.push_back({.ID = id == 5 ? 50 : id});
    SaveData data;
    // The record is missing altogether and has to be created. Without sponsor data the sponsor is
    // -1, meaning none.
    TeamCustomisationUserData::Validate(data);
    EXPECT_EQ(data.teamCustomisationUserData->selectedAwayKitStyleID, 0);
    EXPECT_EQ(data.teamCustomisationUserData->selectedSponsorID, -1);
    data.teamCustomisationUserData->selectedKitStyleID = 3;
    data.teamCustomisationUserData->selectedAwayKitStyleID = 5;
    data.teamCustomisationUserData->selectedEmblemID = -1;
    data.sponsorUserData = std::make_shared<SponsorUserData>();
    data.sponsorUserData->currentSponsor = std::make_shared<CurrentShirtSponsor>();
    data.sponsorUserData->currentSponsor->id = 8;
    TeamCustomisationUserData::Validate(data);
    // Kit 5 doesn't exist, so the away kit becomes 3, the same as the home kit. The emblem of -1
    // is raised to 0, and the sponsor is taken over from the sponsor record.
    EXPECT_EQ(data.teamCustomisationUserData->selectedAwayKitStyleID, 3);
    EXPECT_EQ(data.teamCustomisationUserData->selectedEmblemID, 0);
    EXPECT_EQ(data.teamCustomisationUserData->selectedSponsorID, 8);
}
