/*
 * Checks which competition and round MatchReports gives for a match that starts. One running game
 * serves all the cases; each puts its own play-offs into the league data, reports a match start
 * and reads the result back.
 */
#include "analytics/MatchReports.h"

#include "competitions/CompetitionData.h"
#include "competitions/LeagueManager.h"
#include "competitions/LeagueUserData.h"
#include "tests/app/AppFixture.h"
#include "ui/framework/Screens.h"

using Competition = CompetitionsDatabase::Competition;

using MatchReportsTest = AppFixture;

TEST_F(MatchReportsTest, AMatchIsReportedByItsPlaceInTheCompetition) {
    Start();
    ASSERT_TRUE(RunTo(UIManager::Screen::HomeScreen));
    LeagueManager& leagues = *Game::instance->leagueManager;
    auto playOffs = std::make_shared<KnockoutData>();
    // The play-offs borrow the running league's match data, so the two career league rows differ
    // just in whether there are play-offs.
    playOffs->matchData = leagues.GetCareerLeagueData()->leagueData->matchData;
    const struct {
        Competition competition;
        std::shared_ptr<KnockoutData> playOffs;
        std::string_view name, round;
    } cases[] = {
        {Competition::CareerLeague, nullptr, "0_Park League", "Round1"},
        {Competition::CareerLeague, playOffs, "0_Park League", "0_Park League_Playoff_Semi-final"},
        {Competition::Cup, nullptr, "0_Cup", "Final"},
    };
    for (const auto& row : cases) {
        // Set for each row, null included, or the play-offs of the second row would still be there
        // for the cup.
        leagues.GetLeagueData()->careerLeagueData->playOffsData = row.playOffs;
        MatchReports::OnMatchStart(row.competition);
        const MatchInfo& match = MatchReports::CurrentMatchInfo();
        EXPECT_TRUE(match.isSetup);
        EXPECT_EQ(match.competition, row.name);
        EXPECT_EQ(match.roundText, row.round);
    }
}
