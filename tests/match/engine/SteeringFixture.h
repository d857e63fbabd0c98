#pragma once
// Compares how a steering behaviour draws a footballer with pulls of known direction and strength.

#include "tests/match/MatchFixture.h"

class SteeringTest : public FrameTest {
protected:
    template <class Behaviour>
    FixVec2 Steer(FootballerController& ioController, Behaviour SteeringController::*inBehaviour) {
        ContextMap map;
        (ioController.steeringController.*inBehaviour).OnUpdate(map, frame, ioController);
        return map.GetDesiredMovement();
    }
    // Degrees, 0 towards x = 1 and 90 towards y = 1.
    static FixVec2 Pull(Fix inAngle, Fix inAmount) {
        ContextMap map;
        map.WriteToInterestMap(inAngle, inAmount);
        return map.GetDesiredMovement();
    }
    static FixVec2 PullTo(FixVec2 inTarget, const FootballerController& inController, Fix inAmount) {
        return Pull(SteeringBehaviour::GetAngleToPosition(inTarget, inController.position), inAmount);
    }
    int64_t CountDraws() const { return match.random.SampleCount(); }

    void PlaceBall(FixVec2 inPosition) { frame.ballController.SetPosition(inPosition, true); }
    // Everybody to one corner, out of the way.
    void ClearPitch() {
        for (FootballerController* controller : frame.allFootballers)
            controller->position = {0.99, 0.99};
    }
};
