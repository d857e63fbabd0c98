/*
 * Checks the kick-off: who takes it, when it may begin and what happens when the taker is
 * disturbed. OnEnter selects the taker, gives him the ball and sends him to the centre. After
 * that, updates wait until everybody has slowed down at least once or the time is up. The tests
 * set the movement directly instead of letting the footballers run.
 */
#include "tests/match/MatchFixture.h"

namespace {

class MatchStartStateTest : public FrameTest {
protected:
    void SetMovement(FixVec2 inMovement) {
        for (FootballerController* controller : frame.allFootballers)
            controller->steeringController.targetMovement = inMovement;
    }
    // Updates the state before asking it, so one call stands for one frame.
    bool IsReady() {
        state.OnUpdate(frame);
        return state.GoToNextState(frame);
    }

    FirstHalfStartState state{0};
};

TEST_F(MatchStartStateTest, TheNearestFootballerInHisHalfKicksOff) {
    state.OnEnter(frame);
    EXPECT_EQ(state.selectedIndex, 9) << "the first of two strikers at the same distance";
    EXPECT_TRUE(frame.ballController.IsInPossession(Home(9)));
    // The taker's place is 0.02 past the halfway line, mirrored for the away team: 0.52 and 0.48.
    EXPECT_EQ(Home(9).steeringController.target.targetPosition, FixVec2(0.52, 0.5));

    Away(9).playerData.redCard = 1;
    MatchStartState next(1);
    next.OnEnter(frame);
    EXPECT_EQ(next.selectedIndex, 10);
    EXPECT_EQ(Away(10).steeringController.target.targetPosition, FixVec2(0.48, 0.5));
}

TEST_F(MatchStartStateTest, WaitsUntilEverybodyHasSettledOnce) {
    state.OnEnter(frame);
    SetMovement({0.8, 0});
    EXPECT_FALSE(IsReady());
    SetMovement({});
    // Everybody but this one settles now, and the state has to remember it, because the others
    // move again before he slows down. A movement of 0.7 counts as settled, 0.8 does not.
    Away(3).steeringController.targetMovement = {0.8, 0};
    EXPECT_FALSE(IsReady());
    SetMovement({0.8, 0});
    Away(3).steeringController.targetMovement = {0.7, 0};
    EXPECT_TRUE(IsReady()) << "the others had settled before";
}

TEST_F(MatchStartStateTest, WaitsForSixteenSecondsAtMost) {
    state.OnEnter(frame);
    SetMovement({1, 0});
    // Starts at 1 because the first call already updates the state. At 30 updates a second, 480
    // are the sixteen seconds.
    int frames = 1;
    while (!IsReady())
        ASSERT_LT(frames++, 1000);
    EXPECT_EQ(frames, 480);
}

TEST_F(MatchStartStateTest, NobodyKicksOffOffside) {
    // He is the one who will be given the ball, so a flag left over from earlier play would be
    // whistled at once if it were not cleared.
    Home(9).isOffside = true; // from before the break
    state.OnEnter(frame);
    EXPECT_TRUE(frame.queuedFouls.empty());
}

TEST_F(MatchStartStateTest, TheTakerStartsAnewWhenHeWasDrawnAway) {
    state.OnEnter(frame);
    EXPECT_TRUE(IsReady());
    // Losing his target means he no longer heads for the ball; the next update has to give it back
    // to him.
    Home(9).steeringController.target.SetActive(false);
    SetMovement({1, 0});
    EXPECT_FALSE(IsReady()) << "and all are waited for again";
    EXPECT_TRUE(Home(9).steeringController.target.isActive);
}

}
