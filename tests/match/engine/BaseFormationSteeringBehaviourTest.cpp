/*
 * Checks where a footballer's place in the formation draws him, for a ball in play or out of it,
 * at kick-off and along the touchlines. GetPlace asks Pitch for the place the tactics give him,
 * and PullTo turns it into the movement expected from Steer. The behaviour keeps its own
 * ballPosition, which may lag behind the ball or differ from it on purpose, so some tests read
 * that instead of the movement.
 */
#include "match/base/FormationPosition.h"
#include "tests/match/engine/SteeringFixture.h"

namespace {

class BaseFormationSteeringBehaviourTest : public SteeringTest {
protected:
    FixVec2 Steer(FootballerController& ioController) {
        return SteeringTest::Steer(ioController, &SteeringController::baseFormation);
    }
    FixVec2 GetPlace(const FootballerController& inController, FixVec2 inBall, bool inIsAttacking) {
        const SimulationTeamData& tactics = *frame.teamData[inController.team];
        return Pitch::GetFormationPositionOnField(
            inBall, inIsAttacking, inController.GetFootballerData(frame), inController.team == 1,
            tactics.GetMentalityID(), tactics.GetStrategies());
    }
};

TEST_F(BaseFormationSteeringBehaviourTest, GoesToHisPlace) {
    FootballerController& midfielder = Home(6);
    midfielder.position = {0.2, 0.2};
    PlaceBall({0.6, 0.5});
    EXPECT_EQ(Steer(midfielder), PullTo(GetPlace(midfielder, {0.6, 0.5}, false), midfielder, 1));

    // The other side has the ball now: for a moment he goes on as before.
    int64_t draws = CountDraws();
    frame.playState->team = 0;
    PlaceBall({0.3, 0.5});
    Steer(midfielder);
    EXPECT_EQ(CountDraws(), draws + 4) << "his offset and his reaction";
    EXPECT_EQ(midfielder.steeringController.baseFormation.ballPosition, FixVec2(0.6, 0.5));
    // The ball he knows changes only once his reaction time is over, here within 31 more calls.
    for (int i = 0; i < 31; i++)
        Steer(midfielder);
    EXPECT_EQ(midfielder.steeringController.baseFormation.ballPosition, FixVec2(0.3, 0.5));
}

TEST_F(BaseFormationSteeringBehaviourTest, KnowsWhereTheBallWillBe) {
    struct Case {
        const char* name;
        AnyPlayState state;
        bool isInHands;
        Fix height;
        FixVec2 ball;
    } cases[] = {
        {"high ball", LiveMatchState(), false, 2.1, {0.9, 0.1}},
        {"in the goalkeeper's hands", LiveMatchState(), true, 0, {0.5, 0.4}},
        {"goal kick", BallOutGoalKickState(0), false, 0, {0.5, 0.4}},
        {"own throw-in", ThrowInState(0), false, 0, {0.5, 0.4}},
        {"throw-in against him", ThrowInState(1), false, 0, {0.15, 0.4}},
    };
    for (const Case& test : cases) {
        frame.playState = test.state;
        PlaceBall({0.3, 0.4});
        // Far from the ball, so it shows which cases take the target: the high ball alone does,
        // the others shift x and keep y at 0.4.
        frame.ballController.targetPosition = {0.9, 0.1};
        frame.ballController.isInGoaliesHands = test.isInHands;
        frame.ballController.height = test.height;
        Steer(Home(6));
        FixVec2 ball = Home(6).steeringController.baseFormation.ballPosition;
        EXPECT_NEAR(ball.x.ToDouble(), test.ball.x.ToDouble(), 0.0001) << test.name;
        EXPECT_EQ(ball.y, test.ball.y) << test.name;
    }
}

TEST_F(BaseFormationSteeringBehaviourTest, KeepsHisHalfAtKickOff) {
    frame.playState = FirstHalfStartState(0);
    PlaceBall(Pitch::centerPoint);
    for (int team = 0; team < 2; team++) {
        // Slot 0, the goalkeeper, is left out.
        for (int slot = 1; slot < 11; slot++) {
            // From the halfway line he is drawn back, from his own goal line forwards.
            FootballerController& controller = frame.footballers[team][slot];
            // Home has its own goal at x = 0 and away at x = 1, so this is the sign of the way
            // back; for the same reason team serves as x below to put him on his own goal line.
            Fix back = team == 0 ? -1 : 1;
            controller.position = {0.5, 0.9};
            EXPECT_GT(Steer(controller).x * back, 0) << controller.playerData.footballerDatabaseID;
            controller.position = {team, 0.5};
            EXPECT_LT(Steer(controller).x * back, 0) << controller.playerData.footballerDatabaseID;
        }
    }
    Away(9).position = {0.55, 0.5};
    Away(9).steeringController.baseFormation.offset = {-0.2, 0}; // as if his place were just there
    EXPECT_GT(Steer(Away(9)).x, 0) << "out of the centre circle";
}

TEST_F(BaseFormationSteeringBehaviourTest, MindsTouchlines) {
    // What the touchlines add to the pull towards his position.
    auto getPush = [&](FixVec2 inPosition) {
        Home(6).position = inPosition;
        frame.playState = LiveMatchState();
        FixVec2 movement = Steer(Home(6));
        // A penalty leaves out the touchlines but not the pull to his place, so the difference is
        // the touchlines' share alone.
        frame.playState = PenaltyState(1);
        return movement - Steer(Home(6));
    };
    // Without this the offset could be drawn anew between the two calls of Steer and end up in the
    // difference.
    Home(6).steeringController.baseFormation.offsetRecalculationTimer = 100;
    EXPECT_EQ(getPush({0.5, 0.5}), FixVec2());
    EXPECT_NEAR(getPush({0.5, 0}).y.ToDouble(), Pull(90, 0.5).y.ToDouble(), 0.01);
    EXPECT_NEAR(getPush({0.5, 1}).y.ToDouble(), 0, 0.01);
    EXPECT_NEAR(getPush({0.5, 0.9701}).y.ToDouble(), Pull(270, 0.5).y.ToDouble(), 0.03);
}

}
