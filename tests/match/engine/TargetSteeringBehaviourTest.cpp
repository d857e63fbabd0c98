#include "tests/match/MatchFixture.h"

namespace {

class TargetSteeringBehaviourTest : public FrameTest {
protected:
    TargetSteeringBehaviourTest() {
        Runner().position = {0.5, 0.5};
        frame.ballController.SetPosition({0.2, 0.2}, true);
    }

    FootballerController& Runner() { return Home(5); }
    TargetSteeringBehaviour& Target() { return Runner().steeringController.target; }
    FixVec2 Steer() {
        ContextMap map;
        Target().OnUpdate(map, frame, Runner());
        return map.GetDesiredMovement();
    }
    FixVec2 GetPull(FixVec2 inPoint, Fix inAmount) {
        ContextMap map;
        map.WriteToInterestMap(SteeringBehaviour::GetAngleToPosition(inPoint, Runner().position), inAmount);
        return map.GetDesiredMovement();
    }
    int64_t CountDraws() { return match.random.SampleCount(); }
};

TEST_F(TargetSteeringBehaviourTest, FollowsPoint) {
    struct Case {
        FixVec2 target;
        Fix pull;
        bool hasReached;
    } cases[] = {
        {{0.5, 0.9}, 5, false},
        {{0.5, 0.54}, 7.9999, false}, // stronger on the last metres
        {{0.5, 0.51}, 1.9998, true},
        {{0.5, 0.5}, 0, true},
    };
    for (const Case& test : cases) {
        Target().SetTargetPosition(test.target);
        FixVec2 movement = Steer(), expected = GetPull(test.target, test.pull);
        EXPECT_NEAR(movement.y.ToDouble(), expected.y.ToDouble(), 0.01) << test.target.y.ToText();
        EXPECT_EQ(Target().hasReachedTargetPosition, test.hasReached) << test.target.y.ToText();
    }
}

TEST_F(TargetSteeringBehaviourTest, FollowsTeamMatesOnly) {
    Home(9).position = Away(9).position = {0.9, 0.5};
    Target().SetTargetFootballer(Home(9).GetHandle());
    EXPECT_EQ(Steer(), GetPull({0.9, 0.5}, 5));
    Target().SetTargetFootballer(Away(9).GetHandle());
    EXPECT_EQ(Steer(), GetPull({0, 0}, 5));
}

TEST_F(TargetSteeringBehaviourTest, MeetsBall) {
    BallController& ball = frame.ballController;
    Target().SetTargetBall();
    EXPECT_EQ(Steer(), GetPull({0.2, 0.2}, 5)) << "a ball that lies still";

    ball.targetPosition = {0.8, 0.2};
    ball.velocity = {20, 0, 0};
    EXPECT_EQ(Steer(), GetPull({0.5, 0.2}, 5)) << "a fast ball is cut off";

    ball.velocity = {1, 0, 0};
    EXPECT_EQ(Steer(), GetPull({0.2, 0.2}, 5)) << "a slow one is run after";
}

TEST_F(TargetSteeringBehaviourTest, MisjudgesHighBallOnce) {
    BallController& ball = frame.ballController;
    ball.targetPosition = {0.5, 0.2};
    ball.velocity = {1, 0, 0};
    ball.SetHeight(5);
    Target().SetTargetBall();
    int64_t draws = CountDraws();
    FixVec2 movement = Steer();
    EXPECT_EQ(CountDraws(), draws + 2);
    Fix quality = Target().receivingQuality;
    EXPECT_EQ(movement, GetPull({0.5 + 0.2 * (1 - quality), 0.2}, 5));
    Steer();
    EXPECT_EQ(CountDraws(), draws + 2);

    Runner().position = {0.2, 0.2};
    NextFrame();
    Steer();
    EXPECT_FALSE(Target().hasReachedTargetPosition) << "it is above his head";
}

}
