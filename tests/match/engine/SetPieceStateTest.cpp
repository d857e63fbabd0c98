/*
 * Drives throw-ins, goal kicks, corners, free kicks and penalties through their states and checks
 * who takes them, where ball and taker go, how long they wait and how substitutions fit in. A test
 * calls OnEnter and then UpdateUntil, which repeats OnUpdate until the wanted state is reached.
 * UpdateUntil moves nobody: a footballer counts as being at his target because Arrive sets the
 * flag for it, so a test decides who has come and who keeps the others waiting. Substitution
 * orders lie in the match's order controller and are carried out in ExecuteAnySubstituitions,
 * before the ball is put in place.
 */
#include "tests/LogLines.h"
#include "tests/match/MatchFixture.h"

namespace {

class SetPieceStateTest : public FrameTest {
protected:
    using State = SetPieceState::State;

    static void Arrive(FootballerController& ioController) {
        ioController.steeringController.target.hasReachedTargetPosition = true;
    }
    FootballerController& Taker(const SetPieceState& inState) {
        return frame.footballers[inState.team][inState.selectedFootballerIndex];
    }
    // Returns how many frames it took.
    int UpdateUntil(SetPieceState& ioState, State inState) {
        // A state that is already reached gives 0, and the update that reaches it is counted. The
        // limit of 2000 turns a set piece that hangs into a failed expectation instead of an
        // endless loop. It has to stay above the longest wait tested here, which is about 1350
        // frames.
        int frames = 0;
        for (; ioState.state != inState && frames < 2000; frames++) {
            ioState.OnUpdate(frame);
            // Only the taker is brought to his target, and only after the update, so the next
            // update is the first to see him there. Whoever goes off for a substitute or stands in
            // the wall has to be marked by the test itself.
            if (ioState.state == State::SetBallAtPosition || ioState.state == State::RunToKickBall)
                Arrive(Taker(ioState));
        }
        EXPECT_EQ(ioState.state, inState);
        return frames;
    }
    std::shared_ptr<SubstitutionOrder> AddSubstitution(int inLeaving, int inComing) {
        auto order = std::make_shared<SubstitutionOrder>();
        // The smallest step before the present frame, so that the order is already due when the
        // set piece looks for it.
        order->SetTimeStamp(frame.timeStamp - Fix::Epsilon);
        order->targetDatabaseID = inLeaving;
        order->newDatabaseID = inComing;
        match.strategyOrderController.AddOrder(order, true);
        return order;
    }
};

// The taker's target is 0.05 from the ball. At a free kick he stands behind it as seen in his
// direction of play: 0.35 for a ball at 0.4 when the home team plays to x = 1, and 0.276 for a
// ball at 0.226 when the away team plays to x = 0. At throw-ins and corners he stands beyond the
// touchline. A ball that went out at y = 0.7 gives the corner at y = 1, one at 0.2 the corner at y
// = 0.
TEST_F(SetPieceStateTest, BallAndTaker) {
    struct Case {
        const char* name;
        AnyPlayState state;
        FixVec2 ballOut;
        FixVec2 ball, taker;
        // None means here that the forced action isn't checked, not that the taker must have none.
        ActionType action;
    } cases[] = {
        {"throw-in", ThrowInState(0), {0.3, -0.01}, {0.3, 0}, {0.3, -0.05}, ActionType::AnyShortPass},
        {"throw-in, other side",
         ThrowInState(1),
         {0.3, 1.01},
         {0.3, 1},
         {0.3, 1.05},
         ActionType::AnyShortPass},
        {"home goal kick",
         BallOutGoalKickState(0),
         {-0.01, 0.3},
         {0.052380953, 0.36529413},
         {0.002380953, 0.36529413},
         ActionType::None},
        {"away goal kick",
         BallOutGoalKickState(1),
         {1.01, 0.7},
         {0.947619, 0.63470587},
         {0.997619, 0.63470587},
         ActionType::None},
        {"home corner", BallOutCornerState(0), {1.01, 0.7}, {1, 1}, {1, 1.05}, ActionType::None},
        {"away corner", BallOutCornerState(1), {-0.01, 0.2}, {0, 0}, {0, -0.05}, ActionType::None},
        {"free kick in the own half",
         FreeKickState(0, {0.4, 0.3}),
         {0.5, 0.5},
         {0.4, 0.3},
         {0.35, 0.3},
         ActionType::AnyPass},
        {"shot at the left goal",
         FreeKickState(1, {0.2261905, 0.5}),
         {0.5, 0.5},
         {0.2261905, 0.5},
         {0.2761905, 0.5},
         ActionType::FreeKick},
    };
    for (Case& test : cases) {
        frame.ballController.SetPosition(test.ballOut, true);
        auto& state = static_cast<SetPieceState&>(*test.state.operator->());
        state.OnEnter(frame);
        UpdateUntil(state, State::SetBallAtPosition);
        EXPECT_EQ(frame.ballController.position, test.ball) << test.name;
        const FootballerController& taker = Taker(state);
        EXPECT_TRUE(frame.ballController.IsInPossession(taker)) << test.name;
        FixVec2 target = taker.steeringController.target.targetPosition;
        // The taker's spot may be off by a rounding error, whereas the ball has to be exactly in
        // place.
        EXPECT_LT(FixVec2::Distance(target, test.taker), Fix(0.0001)) << test.name;
        if (test.action != ActionType::None) {
            EXPECT_EQ(taker.aiController.possession.forcedActionType, test.action) << test.name;
        }
    }
}

TEST_F(SetPieceStateTest, NobodyTakesAFreeKickOffside) {
    // The flags are set by hand for the whole team, so whoever is chosen as the taker is offside
    // when he kicks.
    for (FootballerController& controller : frame.footballers[0])
        controller.isOffside = true;
    FreeKickState state(0, {0.75, 0.3});
    state.OnEnter(frame);
    UpdateUntil(state, State::Complete);
    EXPECT_TRUE(frame.queuedFouls.empty());
}

TEST_F(SetPieceStateTest, WaitsAndDraws) {
    struct Case {
        const char* name;
        AnyPlayState state;
        // Updates until the ball can be put in place, or 0 where the number isn't checked.
        int framesForBall;
        Fix minWait, maxWait;
        int draws; // random draws from the moment the ball is in place
    } cases[] = {
        {"throw-in", ThrowInState(0), 61, 1.2, 2.2, 12},
        {"goal kick", BallOutGoalKickState(0), 61, 0.2, 1.2, 12},
        {"penalty", PenaltyState(0), 76, 4, 5, 13},
        {"pass in the own half", FreeKickState(0, {0.4, 0.3}), 0, 0.2, 1.2, 12},
        {"shot", FreeKickState(0, {0.75, 0.3}), 106, 3.5, 3.5, 12},
    };
    for (Case& test : cases) {
        auto& state = static_cast<SetPieceState&>(*test.state.operator->());
        state.OnEnter(frame);
        int frames = UpdateUntil(state, State::SetBallAtPosition);
        if (test.framesForBall) {
            EXPECT_EQ(frames, test.framesForBall) << test.name;
        }
        // Taken before the update that starts the wait, so that the draws of this update count
        // too. One draw more or less would shift the random numbers for what comes later in the
        // match.
        int64_t draws = match.random.SampleCount();
        state.OnUpdate(frame);
        ASSERT_EQ(state.state, State::WaitABit) << test.name;
        EXPECT_GE(state.timer, test.minWait) << test.name;
        EXPECT_LE(state.timer, test.maxWait) << test.name;
        // The wall is there as well.
        for (FootballerController& controller : frame.footballers[1])
            Arrive(controller);
        UpdateUntil(state, State::Complete);
        EXPECT_EQ(match.random.SampleCount(), draws + test.draws) << test.name;
        EXPECT_TRUE(state.GoToNextState(frame));
    }
}

TEST_F(SetPieceStateTest, ThrowsAtOnceToAFreeTeammate) {
    ThrowInState state(0);
    state.OnEnter(frame);
    UpdateUntil(state, State::WaitABit);
    FootballerController& thrower = Taker(state);
    // With his teammates gathered far away the thrower has nobody to throw to, so the next update
    // has to leave him waiting.
    for (FootballerController& controller : frame.footballers[0])
        controller.position = {0.9, 0.9};
    thrower.position = {0.5, 0};
    state.OnUpdate(frame);
    EXPECT_EQ(state.state, State::WaitABit);
    EXPECT_EQ(frame.ballController.height, 2) << "he holds it above his head";
    Home(9).position = {0.5, 0.1};
    NextFrame(); // nobody marks him
    state.OnUpdate(frame);
    EXPECT_EQ(state.state, State::RunToKickBall);
}

// Ids are the slot plus one, and 100 more for the away team. Which of the two roles goes depends
// on the side of the pitch and on the direction of play: at y = 0.9 it is the right one, 5, for
// the home team, but the left one, 107, for the away team. Id 1 is the goalkeeper, who is passed
// over even with the role; Home(2), moved up to x = 0.9 beforehand, goes instead and has id 3.
TEST_F(SetPieceStateTest, CornerRoles) {
    struct Case {
        const char* name;
        int right, left;
        Fix ballY;
        int taker;
        int team = 0;
    } cases[] = {
        {"at the top the right one", 5, 7, 0.9, 5},
        {"at the bottom the left one", 5, 7, 0.1, 7},
        {"the other way round for who plays to x = 0", 105, 107, 0.9, 107, 1},
        {"one for both", 5, 5, 0.9, 5},
        {"the goalkeeper doesn't go", 1, 7, 0.9, 3},
    };
    for (FootballerController& controller : frame.footballers[0])
        controller.position = {0.5, 0.5};
    Home(2).position = {0.9, 0.1};
    for (const Case& test : cases) {
        SimulationTeamData& teamData = frame.ChangeTeamData(test.team);
        teamData.SetTeamRole(frame, TeamRole::CornerR, test.right);
        teamData.SetTeamRole(frame, TeamRole::CornerL, test.left);
        frame.ballController.SetPosition({test.team ? Fix(-0.01) : 1.01, test.ballY}, true);
        BallOutCornerState state(test.team);
        state.OnEnter(frame);
        EXPECT_EQ(Taker(state).GetHandle().id, test.taker) << test.name;
        // This has to hold even where one footballer has both roles: the partner for a short
        // corner is someone else than the taker.
        EXPECT_NE(state.shortCornerFootballerIndex, state.selectedFootballerIndex) << test.name;
    }
}

TEST_F(SetPieceStateTest, Substitution) {
    frame.ChangeTeamData(0).SetTeamRole(frame, TeamRole::Captain, 8);
    NextFrame();
    // Id 8 is Home(7). The goal kick below belongs to the other team, which makes no difference: a
    // substitution needs a stoppage, not the ball.
    auto order = AddSubstitution(8, 17);
    BallOutGoalKickState state(1);
    state.OnEnter(frame);
    UpdateUntil(state, State::ExecuteAnySubstituitions);
    EXPECT_EQ(Home(7).steeringController.target.targetPosition, Pitch::benches[0]);
    state.OnUpdate(frame);
    EXPECT_EQ(Home(7).GetHandle().id, 8) << "he is still on his way";

    Arrive(Home(7));
    state.OnUpdate(frame);
    // The substitute takes over the slot: index 7 stays, the id turns from 8 to 17, and he starts
    // from the bench. The captain's role passes to him as well, so it doesn't stay with someone
    // who has left.
    EXPECT_EQ(Home(7).GetHandle().id, 17);
    EXPECT_EQ(Home(7).position, Pitch::benches[0]);
    EXPECT_TRUE(order->IsExecutedInSim());
    EXPECT_EQ(frame.teamData[0]->GetFootballerFromTeamRole(TeamRole::Captain, frame), 17);

    UpdateUntil(state, State::WaitABit);
    NextFrame();
    // He is kept running, so the wait can't end early because he has come to a stop. Then the time
    // limit decides: seven seconds at 30 frames a second are 210 updates, with up to 40 more for
    // the rest of the wait.
    Home(7).steeringController.targetMovement = {1, 0};
    int frames = UpdateUntil(state, State::RunToKickBall);
    EXPECT_GE(frames, 210) << "seven seconds for the substitute, who runs all the time";
    EXPECT_LE(frames, 250);
}

TEST_F(SetPieceStateTest, SubstitutionsThatCannotBe) {
    LogLines warnings;
    // Home(6) has id 7, the one whom the second case wants to take off.
    Home(6).playerData.redCard = 1;
    struct Case {
        const char* name;
        int leaving, coming;
    } cases[] = {
        {"he isn't on the pitch", 99, 17}, {"he was sent off", 7, 17}, {"the other one plays already", 8, 9}};
    for (const Case& test : cases) {
        auto order = AddSubstitution(test.leaving, test.coming);
        BallOutGoalKickState state(1);
        state.OnEnter(frame);
        UpdateUntil(state, State::Complete);
        // An order that can't be carried out is marked as executed all the same, so that it
        // doesn't stay open for later set pieces. What it leaves is one warning, three for the
        // three cases.
        EXPECT_TRUE(order->IsExecutedInSim()) << test.name;
        EXPECT_FALSE(frame.HasMatchEvent(MatchEvent::Substitution)) << test.name;
    }
    EXPECT_EQ(warnings.size(), 3u);
}

TEST_F(SetPieceStateTest, TwoForTheSameSubstitute) {
    LogLines warnings;
    // Taken alone, either order could be carried out. Once the first has put 17 into Home(5), the
    // second asks for someone who is already on the pitch.
    AddSubstitution(6, 17);
    AddSubstitution(7, 17);
    BallOutGoalKickState state(1);
    state.OnEnter(frame);
    UpdateUntil(state, State::ExecuteAnySubstituitions);
    Arrive(Home(5));
    UpdateUntil(state, State::Complete);
    EXPECT_EQ(Home(5).GetHandle().id, 17);
    EXPECT_EQ(Home(6).GetHandle().id, 7);
    // Home(6) was to go off too. With his order dropped, his formation steering has to be on, or
    // he would have no place to hold.
    EXPECT_TRUE(Home(6).steeringController.baseFormation.isActive) << "he plays on";
}

TEST_F(SetPieceStateTest, WhoIsCalledOffComesThoughHeWasTackled) {
    AddSubstitution(8, 17);
    ThrowInState state(1);
    state.OnEnter(frame);
    UpdateUntil(state, State::ExecuteAnySubstituitions);
    Home(7).SetState(FootballerController::State::None); // he gets up
    state.OnUpdate(frame);
    // Though his state was reset, set-piece steering has to be off after the next update, or it
    // would draw him away from the bench.
    EXPECT_FALSE(Home(7).steeringController.setPiece.isActive);
    // The set piece doesn't wait for him for ever.
    int frames = UpdateUntil(state, State::SetBallAtPosition);
    // Home(7) is never marked as arrived: the test doesn't do it, and UpdateUntil only does it for
    // the taker, who is an away footballer. So the time limit alone brings the exchange, after 45
    // seconds at 30 frames a second, which is 1350 updates, give or take 300.
    EXPECT_NEAR(frames, 45 * 30, 300);
    EXPECT_EQ(Home(7).GetHandle().id, 17);
}

TEST_F(SetPieceStateTest, OnlyOneTakesIt) {
    AddSubstitution(10, 17);
    // He is close to the throw and is to be substituted as well, so the first choice of a taker
    // falls on someone who is about to leave.
    Home(9).position = {0.3, 0.05};
    ThrowInState state(0);
    frame.ballController.SetPosition({0.3, -0.01}, true);
    state.OnEnter(frame);
    UpdateUntil(state, State::ExecuteAnySubstituitions);
    EXPECT_EQ(state.selectedFootballerIndex, 9);
    Home(4).position = {0.3, 0.02}; // nearer by now
    Arrive(Home(9));
    UpdateUntil(state, State::WaitABit);
    EXPECT_EQ(state.selectedFootballerIndex, 4);
    // Choosing again must not leave a forced action with the first taker's slot, or two
    // footballers would try to take the throw.
    EXPECT_EQ(std::ranges::count_if(frame.footballers[0],
                                    [](const FootballerController& inController) {
                                        return inController.aiController.possession.forcedActionType !=
                                               ActionType::None;
                                    }),
              1);
}

TEST_F(SetPieceStateTest, OnlyHisTargetMovesThePenaltyTaker) {
    frame.ChangeTeamData(0).SetTeamRole(frame, TeamRole::Penalty, 4);
    PenaltyState state(0);
    state.OnEnter(frame);
    UpdateUntil(state, State::SetBallAtPosition);
    EXPECT_EQ(frame.ballController.position, Pitch::otherPenaltySpot);
    const SteeringController& steering = Home(3).steeringController;
    // During the penalty the target is on and the formation steering off, so that the two can't
    // pull against each other. After OnExit it is the other way round, which gives the taker back
    // to normal play.
    EXPECT_TRUE(steering.target.isActive);
    EXPECT_FALSE(steering.baseFormation.isActive);
    UpdateUntil(state, State::Complete);
    state.OnExit(frame);
    EXPECT_TRUE(steering.baseFormation.isActive);
    EXPECT_FALSE(steering.target.isActive);
}

}
