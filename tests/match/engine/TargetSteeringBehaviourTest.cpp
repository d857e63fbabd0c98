/*
 * Checks where a target draws a footballer and how strongly, by comparing the behaviour's result
 * with a pull written straight into an empty map. Home footballer 5 stands in the middle and the
 * ball lies at (0.2, 0.2). Each test sets a point, a footballer or the ball as the target and then
 * calls Steer, which runs the behaviour once.
 */
#include "tests/match/engine/SteeringFixture.h"

namespace {

class TargetSteeringBehaviourTest : public SteeringTest {
protected:
    TargetSteeringBehaviourTest() {
        Home(5).position = {0.5, 0.5};
        PlaceBall({0.2, 0.2});
    }

    // Refers to the footballer's own behaviour, so what it remembers lasts from one Steer to the
    // next.
    TargetSteeringBehaviour& target = Home(5).steeringController.target;
    FixVec2 Steer() { return SteeringTest::Steer(Home(5), &SteeringController::target); }
    FixVec2 PullTo(FixVec2 inPoint) { return SteeringTest::PullTo(inPoint, Home(5), 5); }
};

TEST_F(TargetSteeringBehaviourTest, FollowsPoint) {
    struct Case {
        FixVec2 point;
        Fix pull;
        bool hasReached;
    } cases[] = {
        {{0.5, 0.9}, 5, false},
        {{0.5, 0.54}, 8, false}, // stronger on the last metres
        {{0.5, 0.51}, 2, true},
        {{0.5, 0.5}, 0, true},
    };
    for (const Case& test : cases) {
        target.SetTargetPosition(test.point);
        // The points lie straight along y, so comparing y is enough.
        EXPECT_NEAR(Steer().y.ToDouble(), Pull(90, test.pull).y.ToDouble(), 0.01) << test.point.y.ToText();
        EXPECT_EQ(target.hasReachedTargetPosition, test.hasReached) << test.point.y.ToText();
    }
}

TEST_F(TargetSteeringBehaviourTest, FollowsTeamMatesOnly) {
    Home(9).position = Away(9).position = {0.9, 0.5};
    target.SetTargetFootballer(Home(9).GetHandle());
    EXPECT_EQ(Steer(), PullTo({0.9, 0.5}));
    target.SetTargetFootballer(Away(9).GetHandle());
    // An opponent isn't followed: the pull leads to (0, 0) instead of his place.
    EXPECT_EQ(Steer(), PullTo({0, 0}));
}

TEST_F(TargetSteeringBehaviourTest, MeetsBall) {
    BallController& ball = frame.ballController;
    target.SetTargetBall();
    EXPECT_EQ(Steer(), PullTo({0.2, 0.2})) << "a ball that lies still";

    ball.targetPosition = {0.8, 0.2};
    ball.velocity = {20, 0, 0};
    // The ball rolls along y = 0.2, and (0.5, 0.2) is the point of its way nearest to the
    // footballer.
    EXPECT_EQ(Steer(), PullTo({0.5, 0.2})) << "a fast ball is cut off";

    ball.velocity = {1, 0, 0};
    EXPECT_EQ(Steer(), PullTo({0.2, 0.2})) << "a slow one is run after";
}

TEST_F(TargetSteeringBehaviourTest, MisjudgesHighBallOnce) {
    BallController& ball = frame.ballController;
    ball.targetPosition = {0.5, 0.2};
    ball.velocity = {1, 0, 0};
    ball.SetHeight(5);
    target.SetTargetBall();
    int64_t draws = CountDraws();
    FixVec2 movement = Steer();
    EXPECT_EQ(CountDraws(), draws + 2);
    // The error shrinks with quality: 0.75 would make him run to x = 0.55, and 1 to the right
    // place.
    EXPECT_EQ(movement, PullTo({0.5 + 0.2 * (1 - target.receivingQuality), 0.2}));
    Steer();
    // The misjudgement is drawn once and kept, or he would change direction in each frame.
    EXPECT_EQ(CountDraws(), draws + 2);

    Home(5).position = {0.2, 0.2};
    NextFrame();
    Steer();
    EXPECT_FALSE(target.hasReachedTargetPosition) << "it is above his head";
}

}
