/*
 * Checks the pull that single steering behaviours give a footballer at set pieces: away from a
 * free kick, towards a throw, out of the penalty area, onto the goal line and to the spots for a
 * corner. A test sets the play state or the ball, places the footballers it is about and asks
 * Steer for one member of SteeringController. Three of the tests call NextFrame after placing
 * them, so that data cached for the frame, such as the distance to the ball, fits the new
 * positions.
 */
#include "match/engine/SimDesignData.h"
#include "tests/match/engine/SteeringFixture.h"

namespace {

// How a set piece steers defenders and attackers. The home team attacks x = 1.
class SetPieceSteeringBehaviourTest : public SteeringTest {
protected:
    SetPieceSteeringBehaviourTest() { ClearPitch(); }
};

TEST_F(SetPieceSteeringBehaviourTest, DefendersKeepTheirDistance) {
    frame.playState = FreeKickState(0, {0.6, 0.5});
    PlaceBall({0.6, 0.5});
    // Both stand on one spot, 0.05 from the ball, so only their team makes the difference: the
    // defender is pushed away, the attacker isn't. Away(6), at 0.09, is far enough and gets no
    // pull.
    Home(5).position = Away(5).position = {0.65, 0.5};
    Away(6).position = {0.69, 0.5};
    NextFrame();
    // Danger on the near side leaves only the pull away from the ball.
    EXPECT_NEAR(Steer(Away(5), &SteeringController::setPiece).x.ToDouble(), Pull(0, 2 * 0.4815).x.ToDouble(),
                0.01);
    EXPECT_EQ(Steer(Away(6), &SteeringController::setPiece), FixVec2());
    EXPECT_EQ(Steer(Home(5), &SteeringController::setPiece), FixVec2());
}

TEST_F(SetPieceSteeringBehaviourTest, NearestTeamMateComesForThrow) {
    ThrowInState throwIn(0);
    throwIn.selectedFootballerIndex = 4;
    frame.playState = throwIn;
    PlaceBall({0.5, 0});
    // The goalkeeper and the taker are put nearer to the throw than slot 5, so the test shows that
    // both are passed over. Slot 6 is free to come but farther away.
    Home(0).position = Home(4).position = {0.5, 0.01};
    Home(5).position = {0.5, 0.1};
    Home(6).position = {0.5, 0.2};
    NextFrame();
    for (int slot = 0; slot < 11; slot++)
        EXPECT_EQ(Steer(Home(slot), &SteeringController::setPiece).y < 0, slot == 5) << slot;
}

// Away(5) is a defender in the cases of team 0 and the taker's teammate in those of team 1. An
// angle of 180 leads to lower x and 0 to higher x, out of the area both times. The pull is 5 well
// inside and fades towards the edge: 1.6667 at 0.8128571, nothing at 0.80. The two edges aren't
// mirrored: 0.18 is already free, while 0.8128571, which is 0.1871429 seen from the other end,
// still pulls.
TEST_F(SetPieceSteeringBehaviourTest, PenaltyAreaIsCleared) {
    struct Case {
        int team;
        Fix x, angle, amount;
    } cases[] = {
        {0, 0.95, 180, 5}, {0, 0.83, 180, 5}, {0, 0.8128571, 180, 1.6667},
        {0, 0.80, 180, 0}, {1, 0.10, 0, 5},   {1, 0.16, 0, 2.8571},
        {1, 0.18, 0, 0},
    };
    for (const Case& test : cases) {
        frame.playState = PenaltyState(test.team);
        Away(5).position.x = test.x;
        EXPECT_NEAR(Steer(Away(5), &SteeringController::penalty).x.ToDouble(),
                    Pull(test.angle, test.amount).x.ToDouble(), 0.01)
            << test.x.ToText();
    }
}

TEST_F(SetPieceSteeringBehaviourTest, KeeperStandsOnHisLine) {
    Away(0).position = {0.9, 0.5};
    PlaceBall({0.8, 0.7});
    NextFrame();
    Fix distance = frame.GetDataCache(Away(0)).distanceToBall;
    // The goal line gives the x, the ball gives the y of 0.7, and the strength is half the
    // distance to the ball. With the ball at the halfway line, as below, there is no pull.
    EXPECT_EQ(Steer(Away(0), &SteeringController::goalkeeper), PullTo({1, 0.7}, Away(0), distance * 0.5));
    PlaceBall({0.5, 0.7});
    NextFrame();
    EXPECT_EQ(Steer(Away(0), &SteeringController::goalkeeper), FixVec2());
}

TEST_F(SetPieceSteeringBehaviourTest, CornersFillTheBox) {
    using CornerType = BallOutCornerState::CornerType;
    // Slots of the fixture: 2 is a centre back, 4 a right back, 6 a midfielder, 9 a striker. Mentality 2.
    BallOutCornerState corner(0);
    corner.ballOutPosition = {1, 0.1};
    corner.shortCornerFootballerIndex = 6;
    corner.cornerType = CornerType::Short;
    frame.playState = corner;
    PlaceBall({1, 0});
    struct Case {
        int team, slot;
        // Empty for a footballer who stays back: he gets no target and costs no random draw, while
        // a target costs two.
        std::optional<PitchArea> area;
    } cases[] = {
        {0, 2, {}},
        {0, 4, Pitch::otherCornerPositioningOutOfBoxArea},
        {0, 6, PitchArea(0.85f, 0.05f, 0.11f, 0.11f)},
        {0, 9, Pitch::otherCornerPositioningArea},
        {1, 2, Pitch::otherCornerPositioningArea},
        {1, 9, Pitch::otherCornerPositioningOutOfBoxArea},
    };
    for (const Case& test : cases) {
        FootballerController& controller = frame.footballers[test.team][test.slot];
        int64_t draws = CountDraws();
        Steer(controller, &SteeringController::corner);
        FixVec2 target = controller.steeringController.corner.targetPosition;
        EXPECT_EQ(CountDraws(), draws + (test.area ? 2 : 0)) << test.team << " " << test.slot;
        EXPECT_TRUE(test.area ? test.area->Contains(target) : target == FixVec2())
            << test.team << " " << test.slot;
    }

    // For a second after a short corner everybody keeps moving, with new spots every one and a half seconds.
    CornerSteeringBehaviour& striker = Home(9).steeringController.corner;
    // Home(9) was already steered during the short corner in the table above. From here on the
    // first 29 calls have to give a pull, the 30th is on the limit and isn't checked, and the 31st
    // has to give none and leave the target cleared.
    frame.playState = LiveMatchState();
    for (int i = 0; i < 29; i++)
        EXPECT_NE(Steer(Home(9), &SteeringController::corner), FixVec2()) << i;
    Steer(Home(9), &SteeringController::corner);
    EXPECT_EQ(Steer(Home(9), &SteeringController::corner), FixVec2());
    EXPECT_EQ(striker.targetPosition, FixVec2());
}

}
