/*
 * Checks how conditions about a match are evaluated while it is shown, after it has ended, and
 * when a commentary line is picked for an event. The fixture puts goals, a card and shots into the
 * shown match and moves the clock past the last of them. One test asks the running match, one ends
 * it first and asks what is left, and one puts its own lines into the commentary database and asks
 * for descriptions.
 */
#include "Code/Criteria/StringVariableParser.h"
#include "match/session/MatchCommentaryDatabase.h"
#include "match/session/MatchTexts.h"
#include "net/online/NetworkManager.h"
#include "tests/match/session/SessionFixture.h"

namespace {

class MatchCriteriaTest : public SessionTest {
protected:
    // The user's club plays at home.
    MatchCriteriaTest() {
        App::instance->networkManager->SetMatchType(MatchType::CareerCupMatch);
        shown.Add(MatchEvent::Goal, {0, 9}, 10);
        shown.Add(MatchEvent::Goal, {0, 3}, 20);
        shown.Add(MatchEvent::Goal, {0, 3}, 96);
        shown.Add(MatchEvent::Goal, {1, 22}, 30);
        shown.Add(MatchEvent::YellowCard, {1, 22}, 31);
        shown.Add(MatchEvent::Woodwork, {1, 22}, 32);
        shown.Add(MatchEvent::Shot, {1, 22}, 33);
        Match().SetCurrentTime(97);
    }

    // Initialised before the constructor's body runs, which already adds events through it.
    ShownMatch& shown = ShowMatch();
};

// The events give a score of 3 to 1, hence the delta of 2 and the opponent's -2. Player 3 has two
// of the three goals. The winning goal is the winner's last one, at 96, although the second at 20
// was already enough against a single goal.
TEST_F(MatchCriteriaTest, WhatConditionsAskOfAMatch) {
    for (const char* condition :
         {"CurrentMatch_GoalDelta == 2", "CurrentMatch_OpponentGoalDelta == -2", "MatchResult == Win",
          "IsCupMatch == True", "CurrentMatch_OpponentYellowCards == 1", "CurrentMatch_HitWoodwork == False",
          "CurrentMatch_OpponentShots == 1", "CurrentMatch_MostGoalsFromPlayerFootballer == 2",
          "Match_MostGoalsFromPlayerFootballerSubject_LastName == \"N3\"",
          "CurrentMatch_PlayerTeamScoredInExtraTime == True", "CurrentMatch_WinningGoal_Minute == 96",
          "CurrentMatch_HomeTeamData_Name == \"Athletic\"", "Match_PlayerTactic == 2",
          "Match_PlayerHalfTimeTactic == -1", "Match_PlayerTeamMadeNoSubs == True"})
        EXPECT_TRUE(CriteriaManager::Evaluate(condition)) << condition;
    EXPECT_FALSE(CriteriaManager::Evaluate("CurrentMatch_PlayerTactic == 2")) << "it isn't remembered";
}

TEST_F(MatchCriteriaTest, TheLastMatchIsRemembered) {
    StringVariableParser::currentCommentaryEvent =
        std::make_shared<SimulationData>(Match().GetSimulationManager().GetMatch().events[0]);
    Match().SetState(MatchManager::MatchState::MatchFinished);
    game.OnMatchEnd();
    EXPECT_FALSE(Match().IsActive());
    for (const char* condition : {"Match_GoalDelta == 2", "Match_OpponentTeam_Name == \"Rovers\"",
                                  "Match_WinningTeam_Name == \"Athletic\""})
        EXPECT_TRUE(CriteriaManager::Evaluate(condition)) << condition;
    EXPECT_FALSE(CriteriaManager::Evaluate("DeflectionSourceGK == False")) << "his team has left";
    // Static, so it would otherwise still be set in the tests that run after this one.
    StringVariableParser::currentCommentaryEvent = nullptr;
}

TEST_F(MatchCriteriaTest, WhatIsSaidOfAnEvent) {
    auto commentary = std::make_shared<MatchCommentaryDatabase>();
    app.databases->matchCommentaryDatabase.Set(commentary);
    using enum SourceEnum::Source;
    // Missing texts are shown as their ids.
    commentary->data = {{Goal, "CurrentMatch_GoalDelta == 0", "Equaliser"},
                        {Goal, "Subject_LastName == 'N3'", "Again"},
                        {Pass, "", "Through"}};
    const SimulatedMatch& match = Match().GetSimulationManager().GetMatch();
    auto describe = [&](const SimulationData& inEvent) {
        return MatchTexts::GetDescription(inEvent, Match().GetTeams());
    };
    // This is N3's goal at 20, which put his side two ahead, so the first line is out and the
    // second fits. The goal before it was another man's.
    std::string again = describe(match.events[1]);
    EXPECT_NE(again.find("Again"), std::string::npos) << again;
    EXPECT_EQ(describe(match.events[0]), "") << "no line suits";
    // A through pass takes its line from the Pass entries; no entry covers a throw-in.
    EXPECT_NE(describe({.matchEvent = MatchEvent::ThroughtPass}).find("Through"), std::string::npos);
    EXPECT_EQ(describe({.matchEvent = MatchEvent::ThrowIn}), "");
}

}
