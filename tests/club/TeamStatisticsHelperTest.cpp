/*
 * Tests the ratings that are worked out from a club's records: match preparation, possible gains
 * from other roles, and quality figures. A test builds one eleven and then changes that team's
 * records step by step, so an expectation rests on the changes made above it.
 */
#include "club/TeamStatisticsHelper.h"

#include "economy/SponsorUserData.h"
#include "stadium/management/StadiumUserData.h"
#include "tests/club/ClubFixture.h"

using TeamStatisticsHelperTest = ClubTest;

TEST_F(TeamStatisticsHelperTest, PreparationLosesPointsForEachGap) {
    using TeamStatisticsHelper::GetMatchPreparation;
    AddEleven(0, 380);
    std::vector<Record> subs;
    for (int32_t id = 11; id < 18; id++) {
        Add(id, {Striker}, 100);
        subs.push_back(Reserve(id));
    }
    Team& team = MakeTeam(Eleven(0), subs);
    team.data->teamUserData->teamRoles->fill(9);
    EXPECT_EQ(GetMatchPreparation(team), 0.7f) << "no sponsor";
    team.data->sponsorUserData = std::make_shared<SponsorUserData>();
    team.data->sponsorUserData->currentSponsor = std::make_shared<CurrentShirtSponsor>();
    EXPECT_EQ(GetMatchPreparation(team), 1);
    // Id 11 is a reserve rated 100 beside starters at 380, and 77 belongs to nobody. The two
    // faults together cost a quarter: 1 becomes 0.75.
    team.data->teamUserData->teamRoles = {11, 9, 9,
                                          9,  9, 77}; // a weak captain, and nobody for corners from the left
    EXPECT_EQ(GetMatchPreparation(team), 0.75f);
    footballers->data[3].preferedPosition = {Striker};
    EXPECT_EQ(GetMatchPreparation(team), 0.7f);
    // An incomplete eleven brings the result straight to 0, whatever the sponsor and the roles
    // would add.
    team.squadManager.RemovePlayerFromSquad(3);
    EXPECT_EQ(GetMatchPreparation(team), 0);
}

TEST_F(TeamStatisticsHelperTest, RolesCanImproveWhereSomebodyIsClearlyBetter) {
    AddEleven(0, 100);
    footballers->data[0].stats.stats.fill(0.9f);
    Team& team = MakeTeam(Eleven(0));
    auto& roles = *team.data->teamUserData->teamRoles;
    roles.fill(9);
    EXPECT_TRUE(TeamStatisticsHelper::CanImproveRoles(team)) << "the goalkeeper should lead them";
    roles[0] = 0;
    EXPECT_FALSE(TeamStatisticsHelper::CanImproveRoles(team)) << "but he takes no corners";
    roles[5] = -1;
    EXPECT_TRUE(TeamStatisticsHelper::CanImproveRoles(team)) << "nobody does";
}

TEST_F(TeamStatisticsHelperTest, QualityIsOfPlacesAndStats) {
    using enum TeamStatisticsHelper::Statistic;
    AddEleven(0, 200);
    Team& team = MakeTeam(Eleven(0));
    // Stats of 200 are half of the full scale of 400, and everyone stands in his own place, which
    // fits a mean of (1 + 0.5) / 2 = 0.75.
    EXPECT_EQ(GetStatistic01(TeamQuality, team), 0.75f);
    EXPECT_EQ(GetStatistic01(SponsorQuality, team), -1);
    EXPECT_EQ(GetStatistic01(MarketingQuality, team), 0);
    EXPECT_EQ(GetStatistic01(StadiumQuality, team), 0);
    team.data->stadiumUserData = std::make_shared<StadiumUserData>();
    team.data->stadiumUserData->sectionData.resize(4);
    // One of four sections has seats, hence 1 / 4 = 0.25 below.
    team.data->stadiumUserData->sectionData[0].seatingId = 1;
    EXPECT_EQ(GetStatistic01(StadiumQuality, team), 0.25f);
}
