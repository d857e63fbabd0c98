/*
 * Tests the text conditions that ask about the progress of a cup. The test puts a half-played
 * knockout into the user's records, parses it, sets the match type and then evaluates conditions
 * that should hold for this state.
 */
#include "Code/Criteria/CriteriaManager.h"
#include "competitions/LeagueUserData.h"
#include "net/online/NetworkManager.h"
#include "tests/club/ClubFixture.h"

namespace {

class CompetitionCriteriaTest : public ClubTest {
protected:
    CriteriaManager criteria{*app.databases};
};

// The user has won the first match of the cup, and only the final is left.
TEST_F(CompetitionCriteriaTest, HowFarTheClubHasCome) {
    auto entries = std::make_shared<CompetitionsDatabase>();
    entries->data = {{.ID = 0, .competition = CompetitionsDatabase::Competition::Cup}};
    app.databases->competitionsDatabase.Set(entries);
    AddEleven(0, 200);
    auto& competitions = MakeTeam(Eleven(0)).data->leagueUserData;
    competitions = std::make_shared<LeagueUserData>();
    competitions->careerCupData = std::make_shared<CareerCupData>();
    // Both names share one object, so the matches added through `knockout` below land in the
    // user's record.
    auto knockout = competitions->careerCupData->knockoutData = std::make_shared<KnockoutData>();
    for (auto& [home, away, round] :
         {std::tuple("PLAYER", "ROVERS", 0), {"TOWN", "CITY", 0}, {"PLAYER", "TOWN", 1}}) {
        MatchData match;
        match.x = home;
        match.y = away;
        match.r = round;
        // Matches of round 0 get a result and the home club one goal. PLAYER and TOWN go through,
        // and the final between them stays without a result.
        if (round == 0) match.h = std::make_shared<MatchHistory>();
        if (match.h) match.h->y = 1;
        knockout->matchData.push_back(std::move(match));
    }
    competitions->OnParse("PLAYER");
    app.networkManager->SetMatchType(MatchType::CareerCupMatch);
    // Rounds count from 0, so a cup of two rounds has 1 as its highest. Round still gives the
    // first while NextRound already gives the final.
    for (const char* condition : {"CareerCup_MaxRound == 1", "CareerCup_Round == 0", "Cup_NextRound == 1",
                                  "Cup_IsFinalMatch == False", "Cup_PlayerInGroupStage == False"})
        EXPECT_TRUE(CriteriaManager::Evaluate(condition)) << condition;
}

}
