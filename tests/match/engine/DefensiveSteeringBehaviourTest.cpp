/*
 * Checks how defenders hold the line, mark the striker with the ball and close open space. The
 * constructor sets the states, puts the home team on its formation places and the away team far
 * back, and gives the ball to Away(9) before NextFrame. Steer then leaves its choices in the
 * behaviour, where the tests read isEngagedInMarking and targetCachePoint.
 */
#include "tests/match/engine/SteeringFixture.h"

namespace {

using Defensive = DefensiveSteeringBehaviour;

// The home team defends x = 0 in its formation. Slots 1 to 4 are its back four, 3 a centre back. Of the away
// team only the striker with the ball has come up.
class DefensiveSteeringBehaviourTest : public SteeringTest {
protected:
    DefensiveSteeringBehaviourTest() {
        for (FootballerController* controller : frame.allFootballers) {
            bool isHome = controller->team == 0;
            controller->SetState(isHome ? FootballerController::State::Defense
                                        : FootballerController::State::Offence);
            controller->position =
                isHome ? controller->GetFootballerData(frame).GetInvertedPosition(false) : FixVec2(0.95, 0.5);
        }
        Away(9).position = {0.3, 0.4};
        frame.ballController.SetPosition(Away(9).position, true);
        frame.ballController.SetPossession(frame, Away(9));
        NextFrame();
    }

    FixVec2 Steer(FootballerController& ioController) {
        return SteeringTest::Steer(ioController, &SteeringController::defensive);
    }
    bool IsMarking(int inSlot) { return Home(inSlot).steeringController.defensive.isEngagedInMarking; }
};

TEST_F(DefensiveSteeringBehaviourTest, KnowsTheLine) {
    EXPECT_EQ(Defensive::GetDefenseLineCoordinate(frame, 0), Fix(0.25));
    EXPECT_NEAR(Defensive::GetDefenseLineCoordinate(frame, 1).ToDouble(), 0.05, 0.001) << "from its own goal";
    Home(2).playerData.redCard = 1;
    // With Home(2) sent off, Home(3) at 0.28 sets the line; a card takes a footballer out of the
    // reckoning.
    Home(3).position.x = 0.28;
    EXPECT_EQ(Defensive::GetDefenseLineCoordinate(frame, 0), Fix(0.28));

    for (int slot = 0; slot < 11; slot++)
        EXPECT_EQ(Defensive::IsPartOfDefence(frame, Home(slot)), slot >= 1 && slot <= 4) << slot;
}

TEST_F(DefensiveSteeringBehaviourTest, NearestDefenderMarksFromGoalSide) {
    // Everybody steers before anybody is checked, so that two markers at once would be noticed.
    for (int slot = 0; slot < 11; slot++)
        Steer(Home(slot));
    for (int slot = 0; slot < 11; slot++)
        EXPECT_EQ(IsMarking(slot), slot == 3) << slot;

    // The striker is at 0.3, so the goal side is now behind this defender.
    Home(3).position = {0.4, 0.4};
    NextFrame();
    EXPECT_LT(Steer(Home(3)).x, 0) << "overtaken, he drops back";

    Home(3).playerData.redCard = 1;
    Steer(Home(2));
    EXPECT_TRUE(IsMarking(2)) << "for who was sent off";
}

TEST_F(DefensiveSteeringBehaviourTest, ClosesSpaceOnlyNearHisPlace) {
    Away(8).position = {0.6, 0.6};
    frame.ballController.SetPosition(Away(8).position, true);
    NextFrame();
    auto& steering = Home(6).steeringController.defensive;
    Steer(Home(6));
    EXPECT_EQ(steering.targetCachePoint, Home(6).position + SteeringBehaviour::openSpacePoints[0]);

    // Makes the point he found his target at once, without waiting for the behaviour to do so.
    steering.targetSpacePoint = steering.targetCachePoint;
    EXPECT_GT(Steer(Home(6)).x, 0);
    // Too far from his place, he no longer moves, though his target is still set.
    Home(6).position.x = 0.4;
    EXPECT_EQ(Steer(Home(6)), FixVec2());
    steering.SetActive(true);
    EXPECT_EQ(steering.targetCachePoint, FixVec2());
}

}
