/*
 * Plays free kicks from OnEnter up to Complete and checks who forms the barrier, where it stands
 * and that the kick waits for it. Nobody really runs here: UpdateUntil marks the selected
 * footballer as arrived, and the tests do the same for the barrier. Distances are mirrored for the
 * away team, which attacks the goal at x = 0.
 */
#include "tests/match/MatchFixture.h"

namespace {

class FreeKickStateTest : public FrameTest {
protected:
    using State = SetPieceState::State;

    static void Arrive(FootballerController& ioController) {
        ioController.steeringController.target.hasReachedTargetPosition = true;
    }
    // Gives up after 1000 updates. The selected footballer is marked as arrived after the update,
    // so the state notices it in the next one.
    void UpdateUntil(FreeKickState& ioState, State inState) {
        for (int frames = 0; ioState.state != inState; frames++) {
            ASSERT_LT(frames, 1000);
            ioState.OnUpdate(frame);
            if (ioState.state == State::SetBallAtPosition || ioState.state == State::RunToKickBall)
                Arrive(frame.footballers[ioState.team][ioState.selectedFootballerIndex]);
        }
    }
};

TEST_F(FreeKickStateTest, Barrier) {
    // Shots become direct between 0.7 and 0.71, or 0.3 and 0.29 for the away team. The barrier
    // then grows from three to five and six as the ball comes nearer, filled from the highest slot
    // down: 111 is away slot 10.
    struct Case {
        const char* name;
        int team;
        FixVec2 ball;
        bool isDirect;
        std::vector<int> barrier;
    } cases[] = {
        {"far away", 0, {0.7, 0.5}, false, {}},
        {"in range", 0, {0.71, 0.5}, true, {111, 110, 109}},
        {"near the box", 0, {0.85, 0.5}, true, {111, 110, 109, 108, 107}},
        {"in front of the goal", 0, {0.92, 0.5}, true, {111, 110, 109, 108, 107, 106}},
        {"at the other end", 1, {0.3, 0.5}, false, {}},
        {"home barrier", 1, {0.29, 0.5}, true, {11, 10, 9}},
    };
    for (const Case& test : cases) {
        FreeKickState state(test.team, test.ball);
        state.OnEnter(frame);
        EXPECT_EQ(state.isDirectFreeKick, test.isDirect) << test.name;
        UpdateUntil(state, State::SetBallAtPosition);
        EXPECT_EQ(std::vector<int>(state.footballersForBarrier.begin(), state.footballersForBarrier.end()),
                  test.barrier)
            << test.name;
    }
}

TEST_F(FreeKickStateTest, DefendersNearTheBallFillTheBarrier) {
    // Without slots 7 to 10 the five places of a kick from 0.85 can't all be filled. Slots 6 and 5
    // come first, then slot 3, who was put 0.05 from the ball.
    for (int slot : {7, 8, 9, 10})
        Away(slot).playerData.redCard = 1;
    Away(3).position = {0.8, 0.5};
    FreeKickState state(0, {0.85, 0.5});
    state.OnEnter(frame);
    UpdateUntil(state, State::SetBallAtPosition);
    // Midfielders at first, then whoever is near; the others stay where they are.
    EXPECT_EQ(std::vector<int>(state.footballersForBarrier.begin(), state.footballersForBarrier.end()),
              (std::vector<int>{107, 106, 104}));

    // 9.15 metres in front of the ball, side by side.
    Fix x = 0.85 + Pitch::setPieceDistance;
    // Neighbours in the barrier stand 0.02 apart, in the order of the list.
    EXPECT_EQ(Away(6).steeringController.target.targetPosition, FixVec2(x, 0.55));
    EXPECT_EQ(Away(5).steeringController.target.targetPosition, FixVec2(x, 0.53));
}

TEST_F(FreeKickStateTest, WaitsForTheBarrier) {
    FreeKickState state(0, {0.75, 0.5});
    state.OnEnter(frame);
    UpdateUntil(state, State::WaitABit);
    // The timer must stand still for all 30 updates, as the three footballers of the barrier have
    // not arrived.
    Fix wait = state.timer;
    for (int i = 0; i < 30; i++)
        state.OnUpdate(frame);
    EXPECT_EQ(state.timer, wait) << "only now his run-up comes nearer";
    for (int slot : {8, 9, 10})
        Arrive(Away(slot));
    state.OnUpdate(frame);
    EXPECT_LT(state.timer, wait);

    UpdateUntil(state, State::Complete);
    // Once the kick is complete the barrier has to be released, or its footballers would stay
    // bound to their places.
    EXPECT_FALSE(Away(9).steeringController.target.isActive);
    EXPECT_EQ(Away(9).state, FootballerController::State::Defense);
}

}
