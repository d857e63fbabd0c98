/*
 * Checks where an attacking footballer is drawn: towards the goal, held back by the offside line,
 * with exceptions for a run beyond the line, a marker close by and the time after a set piece. The
 * tests set the scene, then read the movement that Steer returns or the timers and points it
 * leaves in the behaviour.
 */
#include "tests/match/engine/SteeringFixture.h"

namespace {

// A home striker in his position, attacking towards x = 1. The away team's last line is at 0.8.
class AttackingSteeringBehaviourTest : public SteeringTest {
protected:
    AttackingSteeringBehaviourTest() {
        ClearPitch();
        striker.position = {0.75, 0.6};
        Away(2).position = {0.8, 0.1};
        PlaceBall({0.1, 0.1});
        NextFrame();
    }

    FootballerController& striker = Home(9);
    AttackingSteeringBehaviour& steering = striker.steeringController.attacking;
    FixVec2 Steer() { return SteeringTest::Steer(striker, &SteeringController::attacking); }
};

TEST_F(AttackingSteeringBehaviourTest, RunsForwardButStaysOnside) {
    Fix line = frame.GetOffsideLine(1);
    FixVec2 goal = Pitch::GetGoal(true).center;
    FixVec2 target = striker.position + (goal - striker.position).Normalized();
    // The line is at 0.8, so x is cut to 0.77, while y stays that of the uncut target.
    EXPECT_EQ(Steer(), PullTo({line - 0.03f, target.y}, striker, Fix(0.75)))
        << "as strong as his slot is high";

    frame.ballController.footballerInPossession = striker.GetHandle();
    EXPECT_EQ(Steer(), PullTo(target, striker, 1)) << "with the ball there is no line";

    striker.position = {0.2, 0.6};
    EXPECT_EQ(Steer(), Pull(0, 0.45)) << "less, the farther he is from his place";
}

TEST_F(AttackingSteeringBehaviourTest, IgnoresLineNowAndThen) {
    int64_t draws = CountDraws();
    // With the timer at 5 the first Steer draws no random number; the second draws one and leaves
    // the timer below -2.9.
    steering.ignoreOffsideLineTimer = 5;
    Steer();
    EXPECT_EQ(CountDraws(), draws);
    Steer();
    EXPECT_EQ(CountDraws(), draws + 1);
    EXPECT_LT(steering.ignoreOffsideLineTimer, Fix(-2.9));

    Steer();
    EXPECT_EQ(steering.ignoreOffsideLineTimer, 0) << "he is too far beyond it to go on";
}

TEST_F(AttackingSteeringBehaviourTest, LooksForSpaceWhenMarked) {
    PlaceBall({0.6, 0.6});
    Away(3).position = {0.77, 0.6};
    NextFrame();
    Steer();
    EXPECT_EQ(steering.targetCachePoint, striker.position + SteeringBehaviour::openSpacePoints[4]);

    // Half a second later nobody is near.
    Away(3).position = {0.99, 0.99};
    NextFrame();
    // The point may be kept for a while, so he gets 16 calls to notice.
    for (int i = 0; i < 16; i++)
        Steer();
    EXPECT_EQ(steering.targetCachePoint, FixVec2());
}

TEST_F(AttackingSteeringBehaviourTest, RunsOnAfterSetPiece) {
    PlaceBall(striker.position);
    NextFrame();
    FixVec2 before = Steer();
    steering.moveForwardTimer = 1;
    EXPECT_GT(Steer().x, before.x + 4);
    EXPECT_GT(steering.moveForwardTimer, Fix(0.9));
    // At 0.91 the run is over at once, long before the timer has run down.
    striker.position.x = 0.91;
    Steer();
    EXPECT_EQ(steering.moveForwardTimer, 0);
}

}
