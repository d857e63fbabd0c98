/*
 * Checks the user's own record: how fans judge the results, how spending is counted and how the
 * club is built from the cached user data. The last two tests compare pointers, because the club
 * has to work on the cache's own objects and not on copies of them.
 */
#include "club/PlayerUserData.h"

#include "platform/base/RecordJson.h"
#include "tests/club/ClubFixture.h"

using PlayerUserDataTest = ClubTest;

TEST_F(PlayerUserDataTest, FansJudgeByTheBetterCompetition) {
    using enum PlayerUserData::FanApproval;
    struct Case {
        int32_t target;
        std::vector<int32_t> league, cup;
        PlayerUserData::FanApproval approval;
    };
    // Four league seasons are needed for a judgement. An average of 20 against a target of 4 is 16
    // places short and gives Low, unless the cup is better: cup results of 5 and 0 raise it to
    // High, and without any cup result it stays at Good.
    const Case cases[] = {
        {4, {20, 20, 20}, {4}, Good}, // too few seasons
        {1, {10, 12, 9, 11}, {5}, Good},  {4, {20, 20, 20, 20}, {4}, Low},
        {4, {20, 20, 20, 20}, {}, Good},  {4, {20, 20, 20, 20}, {5, 0}, High},
        {4, {18, 18, 18, 18}, {4}, Good}, // 14 places below the target on average
        {4, {3, 3, 3, 3}, {4}, High},
    };
    for (const Case& row : cases) {
        PlayerUserData record;
        record.leagueTargetPosition = row.target;
        record.leaguePositions = row.league;
        record.cupPositions = row.cup;
        EXPECT_EQ(record.GetFanApproval(), row.approval) << testing::PrintToString(row.league);
    }
}

TEST_F(PlayerUserDataTest, SpendingCountsInEachPeriod) {
    using enum PlayerUserData::StatType;
    MakeTeam({});
    game.player->UpdateSpending(0, 25);
    // Negative amounts are income and must not lower what was spent.
    game.player->UpdateSpending(-5, -25);
    auto record = app.userDataManager->GetData<PlayerUserData>();
    for (auto period : {CurrentSeason, AllTime, Weekly, Season, Daily}) {
        EXPECT_EQ(record->GetStats(period)->hcSpent, 25);
        EXPECT_EQ(record->GetStats(period)->scSpent, 0);
    }
    // A null result leaves the present record in place.
    game.player->ParseResult(nullptr);
    EXPECT_EQ(game.player->team->data->playerUserData, record);
}

TEST_F(PlayerUserDataTest, TheUsersClubSharesTheCachesRecords) {
    AddEleven(0, 50);
    SquadUserData squad;
    squad.startingEleven = Eleven(0);
    // The cache has to be filled before OnStart, which builds the club from it. The eleven must be
    // in the footballer database by then as well.
    app.userDataManager->ParseUserData(
        {{"SquadUserData", ToJsonText(squad, JsonForm::Stored)},
         {"PlayerUserData", R"({"totalFans":7})"},
         {"TeamUserData", R"({"name":"Mine","manager":{"firstName":"Ana","lastName":"Sol"}})"}});
    game.player->OnStart();
    Team& team = *game.player->team;
    // The same object, so a change made through the club is also in the data that gets saved.
    EXPECT_EQ(team.data, app.userDataManager->GetSaveData());
    EXPECT_EQ(team.data->playerUserData, app.userDataManager->GetData<PlayerUserData>());
    EXPECT_EQ(team.GetName(), "Mine");
    EXPECT_EQ(team.GetPlayfabID(), "PLAYER");
    EXPECT_EQ(team.GetFootballers().size(), 11u);
    EXPECT_EQ(team.GetFootballer(10)->GetStats().GetStatForUI(Stat::Passing), 50);
    // The user's name comes from the manager stored with the team.
    EXPECT_EQ(game.player->GetFullName(), "Ana Sol");
}
