/*
 * Sets up moments of live play and checks which state follows: restarts when the ball is out, the
 * end of a half, fouls and goals. GetNext places the ball and asks a fresh LiveMatchState, while
 * StartHalf sets the time stamps that tell which half it is. The half matters because the teams
 * change ends after the break. Tests that record events or score put the saved frame back after
 * each case, so that one case can't influence the next.
 */
#include "tests/match/MatchFixture.h"

namespace {

class LiveMatchStateTest : public FrameTest {
protected:
    // The event that ends live play with the ball there, last touched by this team; None if play goes on.
    MatchEvent GetNext(FixVec2 inBall, int inTeam) {
        // The ball always comes from the middle of the pitch, so the state sees the same path for
        // the same end point.
        frame.ballController.previousPosition = {0.5, 0.5};
        frame.ballController.position = inBall;
        frame.ballController.possessionTeam = static_cast<int8_t>(inTeam);
        LiveMatchState state;
        // When play goes on, next still holds the state of an earlier call and must not be read.
        if (!state.GoToNextState(frame)) return MatchEvent::None;
        next = state.GetNextState(frame);
        return next->playType;
    }
    void StartHalf(int inHalf) {
        // Assigning the whole struct clears the other stamps. For the second half both stamps
        // become 47, as if the break took no match time.
        frame.halfTimeStamps = {.firstHalfStart = 0};
        if (inHalf == 1) frame.halfTimeStamps.firstHalfEnd = frame.halfTimeStamps.secondHalfStart = 47;
    }

    AnyPlayState next;
};

TEST_F(LiveMatchStateTest, BallOut) {
    // In the first half the home team defends x = 0, so its own touch there gives a corner. After
    // the break it attacks that goal, and the same ball is a goal kick. Past both lines at once,
    // the goal line decides.
    struct Case {
        const char* name;
        int half;
        FixVec2 ball;
        int lastTeam;
        MatchEvent next;
        int takers;
    } cases[] = {
        {"on the pitch", 0, {0.9, 0.1}, 0, MatchEvent::None, -1},
        {"home defender behind his goal line", 0, {-0.01, 0.2}, 0, MatchEvent::BallOutCorner, 1},
        {"the same after the break", 1, {-0.01, 0.2}, 0, MatchEvent::BallOutGoalKick, 1},
        {"home shot wide", 0, {1.01, 0.2}, 0, MatchEvent::BallOutGoalKick, 1},
        {"touchline", 0, {0.3, -0.01}, 1, MatchEvent::ThrowIn, 0},
        {"past the corner", 0, {-0.01, -0.01}, 0, MatchEvent::BallOutCorner, 1},
        {"exactly on the corner", 0, {-0.01, 1}, 1, MatchEvent::BallOutGoalKick, 0},
    };
    for (const Case& test : cases) {
        StartHalf(test.half);
        frame.timeStamp = test.half == 0 ? 10 : 60;
        ASSERT_EQ(GetNext(test.ball, test.lastTeam), test.next) << test.name;
        // No state follows here, so there is no team to compare with.
        if (test.next == MatchEvent::None) continue;
        EXPECT_EQ(next->team, test.takers) << test.name;
    }
}

TEST_F(LiveMatchStateTest, HalvesEndWithStoppageTime) {
    // The first half ends after 45 + 1 minutes: 46 is still played, 46.01 is not. Ten fouls add
    // more than that minute, but 99 can't push the end beyond 50. The second half starts at 47, so
    // its limit is 47 + 46 = 93.
    struct Case {
        const char* name;
        int half;
        int fouls;
        Fix timeStamp;
        Fix ballX;
        MatchEvent next;
    } cases[] = {
        {"one minute is always added", 0, 0, 46, 0.5, MatchEvent::None},
        {"ball in midfield", 0, 0, 46.01, 0.5, MatchEvent::FirstHalfEnd},
        {"during an attack, after a minute of play", 0, 0, 46.01, 0.9, MatchEvent::FirstHalfEnd},
        {"many fouls", 0, 10, 46.01, 0.5, MatchEvent::None},
        {"never more than five minutes", 0, 99, 50.01, 0.5, MatchEvent::FirstHalfEnd},
        {"second half", 1, 0, 92.9, 0.5, MatchEvent::None},
        {"second half over", 1, 0, 93.1, 0.5, MatchEvent::SecondHalfEnd},
    };
    for (const Case& test : cases) {
        HighlightFrameData start = frame;
        StartHalf(test.half);
        // The fouls are recorded at 30, inside the half, before the clock jumps to the time being
        // tested.
        frame.timeStamp = 30;
        for (int i = 0; i < test.fouls; i++)
            frame.RecordEvent(MatchEvent::Foul);
        frame.timeStamp = test.timeStamp;
        EXPECT_EQ(GetNext({test.ballX, 0.5}, 0), test.next) << test.name;
        frame = start;
    }
}

TEST_F(LiveMatchStateTest, FoulsComeFirst) {
    // The first foul in the queue wins over the second and even over the ball being in the goal.
    // The whole queue has to be emptied, not just the foul that was used.
    frame.QueueFoul({MatchEvent::Offside, Home(9).GetHandle(), {0.8, 0.3}});
    frame.QueueFoul({MatchEvent::Foul, Away(3).GetHandle(), {0.8, 0.3}});
    frame.ballController.isInGoal = true;
    EXPECT_EQ(GetNext({1.01, 0.5}, 0), MatchEvent::Offside);
    EXPECT_TRUE(frame.queuedFouls.empty()) << "or the free kick would be whistled back";
}

TEST_F(LiveMatchStateTest, Goals) {
    // An assist needs a team-mate as the previous touch. A ball that goes in off the goalkeeper is
    // credited to the opponent who touched it before him, whereas an outfield player's touch into
    // his own goal stays his and counts for the other team.
    struct Case {
        const char* name;
        Fix ballX;
        FootballerHandle lastTouch, before;
        FootballerHandle scorer;
        int team;
        bool hasAssist;
    } cases[] = {
        {"after a pass", 1.01, {0, 10}, {0, 9}, {0, 10}, 0, true},
        {"after an opponent's pass", 1.01, {0, 10}, {1, 105}, {0, 10}, 0, false},
        {"own goal", -0.01, {0, 3}, {0, 9}, {0, 3}, 1, false},
        {"in off the goalkeeper", 1.01, {1, 101}, {0, 10}, {0, 10}, 0, false},
    };
    for (const Case& test : cases) {
        HighlightFrameData start = frame;
        frame.timeStamp = 10;
        frame.ballController.isInGoal = true;
        frame.ballController.lastTouchFootballer = test.lastTouch;
        frame.ballController.assistFootballer = test.before;
        ASSERT_EQ(GetNext({test.ballX, 0.5}, 0), MatchEvent::GoalCelebration) << test.name;
        EXPECT_EQ(next->team, test.team) << test.name;
        EXPECT_EQ(frame.HasMatchEvent(MatchEvent::Assist), test.hasAssist) << test.name;
        const SimulationData& goal = match.highlightData.GetList().Last();
        EXPECT_EQ(goal.matchEvent, MatchEvent::Goal) << test.name;
        EXPECT_EQ(goal.team, test.team) << test.name;
        EXPECT_EQ(goal.footballer, test.scorer) << test.name;
        // The scorer belongs to the team that conceded. The event still names the other team, but
        // GetGoals() is expected to stay at 0.
        bool isOwnGoal = test.scorer.team != test.team;
        EXPECT_EQ(frame.GetGoals(), isOwnGoal ? 0 : 1) << test.name;
        frame = start;
    }
}

}
