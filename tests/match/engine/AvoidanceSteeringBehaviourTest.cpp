/*
 * Checks that a footballer is pushed away from whoever stands close, from an opponent at a greater
 * distance than from a mate.
 */
#include "tests/match/engine/SteeringFixture.h"

namespace {

class AvoidanceSteeringBehaviourTest : public SteeringTest {
protected:
    FixVec2 SteerBeside(FootballerController& ioOther, Fix inDistance) {
        ClearPitch();
        Home(5).position = {0.5, 0.5};
        ioOther.position = {0.5, 0.5 - inDistance};
        NextFrame();
        return Steer(Home(5), &SteeringController::avoidance);
    }
};

TEST_F(AvoidanceSteeringBehaviourTest, KeepsApart) {
    // With a reach of 0.1, an opponent at 0.05 pushes at half strength, as a mate does at 0.01 of
    // 0.02.
    Home(5).steeringController.avoidance.opponentMaxDistance = 0.1;
    EXPECT_EQ(SteerBeside(Home(6), 0.02), FixVec2());
    EXPECT_NEAR(SteerBeside(Home(6), 0.01).y.ToDouble(), Pull(90, 0.5).y.ToDouble(), 0.002);
    EXPECT_NEAR(SteerBeside(Away(6), 0.05).y.ToDouble(), Pull(90, 0.5).y.ToDouble(), 0.002);
    EXPECT_EQ(SteerBeside(Away(6), 0.1), FixVec2());
}

}
