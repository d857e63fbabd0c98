/*
 * Enters the goal celebration and looks at the targets it gives to the scoring team. The scorer is
 * taken from the ball's last touch, and after an own goal from who is nearest to the ball. Where
 * he runs and who follows him is random, so the first test repeats the state 200 times and checks
 * the tallies within a tolerance.
 */
#include "tests/match/MatchFixture.h"

namespace {

using GoalCelebrationStateTest = FrameTest;

TEST_F(GoalCelebrationStateTest, TheScorerIsCelebrated) {
    using Mode = TargetSteeringBehaviour::Mode;
    frame.ballController.lastTouchFootballer = Home(9).GetHandle();
    frame.ballController.SetPosition({1.01, 0.52}, true);
    Home(9).position = {0.9, 0.6};
    int cornerRuns = 0, followers = 0;
    for (int i = 0; i < 200; i++) {
        GoalCelebrationState state(0);
        state.OnEnter(frame);
        EXPECT_GE(state.timer, 5);
        EXPECT_LT(state.timer, 7);
        const TargetSteeringBehaviour& scorer = Home(9).steeringController.target;
        EXPECT_TRUE(scorer.isActive);
        EXPECT_EQ(scorer.mode, Mode::FollowTarget);
        // The target tells which celebration was drawn: the ball's own y means a run towards the
        // goal, the bench is the second kind, and what remains has to be a corner.
        if (scorer.targetPosition.y == Fix(0.52)) {
            EXPECT_LT(scorer.targetPosition.x, Fix(0.95)) << "with room for all, not in the net";
        } else if (scorer.targetPosition != Pitch::benches[0]) {
            cornerRuns++;
            EXPECT_GE(scorer.targetPosition.x, Fix(0.95)) << "at the goal he scored in";
            EXPECT_GE(scorer.targetPosition.y, Fix(0.9)) << "on his side of the pitch";
        }
        const TargetSteeringBehaviour& other = Home(4).steeringController.target;
        if (other.mode == Mode::FollowFootballer) {
            followers++;
            EXPECT_EQ(other.targetFootballer, Home(9).GetHandle());
        }
        // Leaving the state has to free the scorer, or he would keep running to his target when
        // play resumes.
        state.OnExit(frame);
        EXPECT_FALSE(scorer.isActive);
    }
    // Between 16 and 56 of the 200 runs may go to a corner. A team-mate follows in 181 to 199, so
    // at least once he must do something else.
    EXPECT_NEAR(cornerRuns, 36, 20);
    EXPECT_NEAR(followers, 190, 9);
    EXPECT_FALSE(Away(4).steeringController.target.isActive);
}

TEST_F(GoalCelebrationStateTest, AfterAnOwnGoalTheTeamCelebratesOneOfItsOwn) {
    BallController& ball = frame.ballController;
    // Both touches belong to the away team, so neither of them can name a home footballer to
    // celebrate.
    ball.lastTouchFootballer = ball.assistFootballer = Away(2).GetHandle();
    ball.SetPosition({1.01, 0.52}, true);
    Home(9).position = {0.9, 0.6};
    NextFrame(); // works out who is nearest to the ball
    GoalCelebrationState state(0);
    state.OnEnter(frame);
    EXPECT_EQ(Home(4).steeringController.target.targetFootballer, Home(9).GetHandle());
}

}
