/*
 * Builds small squads through the club fixture and asks a SquadManager about them: size limits,
 * trouble among the starters, replacements, the goalkeeper, substitutes during a match and the
 * leaders of a season. Footballers are told apart by database id, and lists are turned into ids
 * before they are compared, so an expected vector fixes the order of an answer as well as its
 * members. The match test also needs the match manager, because pending substitution orders affect
 * who may still come on.
 */
#include "club/FootballerStatsResult.h"
#include "match/session/MatchHistoryEntry.h"
#include "tests/club/ClubFixture.h"
#include "tests/match/ShownMatch.h"

namespace {

class SquadQueriesTest : public ClubTest {
protected:
    // A squad of this many footballers: an eleven, and the rest as reserves.
    Team& MakeSquad(int32_t inCount, Rarity inRarity = Rarity::Common) {
        // A test may ask for several squads in a row, and each starts again at id 0. Without
        // emptying both tables the same ids would pile up in them.
        footballers->data.clear();
        visuals->data.clear();
        AddEleven(0, 50);
        std::vector<Record> reserves;
        // The eleven take ids 0 to 10, so a count of 16 leaves five reserves and a count of 31
        // leaves twenty.
        for (int32_t id = 11; id < inCount; id++) {
            Add(id, {Striker}, 50, inRarity);
            reserves.push_back(Reserve(id));
        }
        return MakeTeam(Eleven(0), {}, reserves);
    }
    static std::vector<int32_t> Ids(const SquadManager::Footballers& inFootballers) {
        std::vector<int32_t> ids;
        for (const auto& footballer : inFootballers)
            ids.push_back(footballer->databaseId);
        return ids;
    }
};
}

TEST_F(SquadQueriesTest, LimitsOfTheSquad) {
    // The rows sit on both sides of each limit. A squad is thin at 16 but not at 17, and full at
    // 31 but not at 30. The reserves are full at 23, which is twelve besides the eleven, while the
    // squad as a whole still has room.
    struct Case {
        int32_t count;
        bool isThin, isFull, areReservesFull;
    };
    for (const Case& row :
         {Case{16, true, false, false}, Case{17, false, false, false}, Case{23, false, false, true},
          Case{30, false, false, true}, Case{31, false, true, true}}) {
        const SquadManager& squad = MakeSquad(row.count).squadManager;
        EXPECT_EQ(squad.IsSquadThin(), row.isThin) << row.count;
        EXPECT_EQ(squad.IsSquadFull(), row.isFull) << row.count;
        EXPECT_EQ(squad.IsReservesFull(), row.areReservesFull) << row.count;
    }
    // The argument shifts the size before it is judged: 18 less 2 is 16, which the table above
    // calls thin.
    EXPECT_TRUE(MakeSquad(18).squadManager.IsSquadThin(-2));
    // The rarity goes to the twenty reserves, not to the eleven, so what is left to count is far
    // below the limit.
    EXPECT_FALSE(MakeSquad(31, Rarity::Star_1).squadManager.IsSquadFull()) << "superstars don't count";
}

TEST_F(SquadQueriesTest, TheWorstIssueOfEachStarter) {
    AddEleven(0, 50);
    footballers->data[9].rarity = Rarity::Star_2;
    // Footballer 4 is both out of position and injured, and below he is listed once, as injured.
    // Footballer 6 has nothing worse than his position, so that is what shows.
    footballers->data[4].preferedPosition = footballers->data[6].preferedPosition = {Striker};
    auto starters = Eleven(0);
    starters[3]->fitness = FootballerFitness::Critical;
    starters[4]->fitness = FootballerFitness::Injured;
    starters[9]->rContract = 1;
    const SquadManager& squad = MakeTeam(starters).squadManager;
    using Issue = SquadManager::SquadIssueType;
    std::vector<std::pair<int32_t, Issue>> issues;
    // The answer holds footballers, so they are reduced to ids to compare them. The expected list
    // also fixes the order, which follows the eleven.
    for (auto& [footballer, issue] : squad.GetSquadIssues())
        issues.emplace_back(footballer->databaseId, issue);
    EXPECT_EQ(issues, (std::vector<std::pair<int32_t, Issue>>{{3, Issue::CriticalFitness},
                                                              {4, Issue::Injured},
                                                              {6, Issue::OutOfPosition},
                                                              {9, Issue::ContractEnding}}));
    EXPECT_EQ(Ids(squad.GetCriticalStartingEleven()), std::vector<int32_t>{3});
    // The critical 3 and the injured 4 both count as unfit, although the list of critical starters
    // above leaves the injured one out.
    EXPECT_EQ(squad.GetUnfitFootballerCount(), 2);
    EXPECT_TRUE(squad.PlayerNotInOptimalPosition(0.2f));
    // Eleven times 50: neither the injury nor the changed rarity of 9 alters the sum.
    EXPECT_EQ(squad.GetStartingElevenRating(), 550);
}

TEST_F(SquadQueriesTest, ReplacementsForAStarter) {
    AddEleven(0, 50);
    std::vector<Record> reserves;
    for (int32_t id = 11; id < 18; id++) {
        // Odd ids are left defenders and even ones strikers, rated 51 to 57. Striker 16 with 56 is
        // better than defender 15 with 55, yet he is not suggested, because position comes before
        // rating. Among the defenders the best comes first.
        Add(id, {id % 2 ? DefenderLeft : Striker}, 40 + id);
        reserves.push_back(Reserve(id));
    }
    const SquadManager& squad = MakeTeam(Eleven(0), {}, reserves).squadManager;
    EXPECT_EQ(Ids(squad.GetSuggestedFootballers(*squad.GetStartingEleven(1))),
              (std::vector<int32_t>{17, 15, 13, 11}));
}

TEST_F(SquadQueriesTest, TheOnlyGoalkeeper) {
    AddEleven(0, 50);
    const SquadManager& squad = MakeTeam(Eleven(0)).squadManager;
    EXPECT_TRUE(squad.IsOnlyGKInSquad(0));
    EXPECT_FALSE(squad.IsOnlyGKInSquad(1));
    // Footballer 1 is no goalkeeper, so alone he gives false. With goalkeeper 0 in the list as
    // well, the answer turns to true.
    EXPECT_TRUE(squad.IsOnlyGKInSquad(1, std::array{0}));
}

TEST_F(SquadQueriesTest, SubstitutesRunOutInAMatch) {
    AddEleven(0, 50);
    AddEleven(11, 50);
    Team& team = MakeTeam(Eleven(0), {Reserve(11), Reserve(12)});
    SquadManager& squad = team.squadManager;
    // The match has a list of substitutes of its own, filled here from the squad's. Taking 11 off
    // it leaves the squad's list as it was.
    squad.ResetMatchSubs();
    squad.RemoveMatchSub(11);
    EXPECT_EQ(Ids(squad.GetMatchSubFootballers()), std::vector<int32_t>{12});
    EXPECT_EQ(Ids(squad.GetSubFootballers()), (std::vector<int32_t>{11, 12}));

    EXPECT_EQ(squad.GetSubsRemaining(), 3);
    game.matchManager->SetupTeam(game.player->team, 1);
    StrategyOrderController& orders =
        ShownMatch::In(*game.matchManager).GetSaveData().strategyOrderController;
    auto late = std::make_shared<SubstitutionOrder>();
    late->teamID = 1;
    late->newDatabaseID = 11;
    // While the order is pending, 11 stays off the list. Once it is marked as executed and failed
    // he returns, behind 12 rather than in his old place.
    orders.AddOrder(late, true);
    EXPECT_EQ(Ids(squad.GetMatchSubFootballers()), std::vector<int32_t>{12});
    late->SetExecution({.isExecuted = true, .hasFailed = true});
    EXPECT_EQ(Ids(squad.GetMatchSubFootballers()), (std::vector<int32_t>{12, 11})) << "he can come on yet";
    // Three of these orders belong to team 1, as many as the substitutions that remained. The one
    // for team 0 is the other side's.
    for (int team : {0, 1, 1, 1}) {
        auto order = std::make_shared<SubstitutionOrder>();
        order->teamID = static_cast<int8_t>(team);
        orders.AddOrder(order, true);
    }
    EXPECT_FALSE(squad.HasSubsRemaining());
}

TEST_F(SquadQueriesTest, ASeasonCountsTheUsersFootballers) {
    auto match = std::make_shared<MatchHistoryEntry>();
    match->awayTeamPlayerData = {{.footballerID = 3, .timeInPlay = 90, .goals = 2, .goalKeeperSave = 1},
                                 {.footballerID = 4}};
    match->homeTeamPlayerData = {{.footballerID = 5, .timeInPlay = 90, .goals = 5}};
    // A copy, so that lowering the goals of the second match leaves the first at 2. The season's
    // total is then 2 + 1 = 3, while the best single match stays at 2.
    auto next = std::make_shared<MatchHistoryEntry>(*match);
    next->awayTeamPlayerData[0].goals = 1;
    // The empty entry in the middle must be skipped without losing the match after it.
    const std::shared_ptr<MatchHistoryEntry> matches[] = {match, nullptr, next};
    FootballerStatsResult season = SquadManager::BuildResults(matches);
    // Footballer 4 has no time in play and so no appearance. The five goals of 5, who is on the
    // home side, appear nowhere in the results.
    EXPECT_EQ(season.mostAppearances, (FootballerStatsResult::Counts{{3, 2}}));
    EXPECT_EQ(season.mostGoals, (FootballerStatsResult::Counts{{3, 3}}));
    EXPECT_EQ(season.mostGoalsInAMatch, (FootballerStatsResult::Counts{{3, 2}}));
    // Footballer 3 has one save in both matches and the result is still 1, so saves are not added
    // up as goals are.
    EXPECT_EQ(season.mostGoalKeepSaves, (FootballerStatsResult::Counts{{3, 1}}));
}

TEST_F(SquadQueriesTest, WhoLedASeasonMayHaveLeft) {
    AddEleven(0, 50);
    AddEleven(11, 50);
    const SquadManager& squad = MakeTeam(Eleven(0)).squadManager;
    FootballerStatsResult season;
    // 12 and 5 are level at nine goals, and the one listed first wins. He isn't in this squad, so
    // he has to be found by his id among all footballers.
    season.mostGoals = {{3, 4}, {12, 9}, {5, 9}};
    EXPECT_EQ(squad.GetFootballerWithMostGoals(season)->databaseId, 12);
    season.mostGoals = {{3, 4}};
    // A leader who is still at the club is returned as the squad's own object, not as a second one
    // with the same id.
    EXPECT_EQ(squad.GetFootballerWithMostGoals(season), squad.GetFootballer(3));
    // No assists are recorded at all, and still somebody comes back, so a caller gets a footballer
    // even from an empty season.
    EXPECT_NE(squad.GetFootballerWithMostAssists(season), nullptr) << "anyone";
}
