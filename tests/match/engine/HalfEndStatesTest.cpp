/*
 * Covers the end of the first half, from the walk to the benches to the handover to the second
 * half, which the away team starts. A team is ready when its footballers have reached their bench,
 * leaving aside those sent off, and play goes on once both are. Substitutions due by then are made
 * in OnExit.
 */
#include "tests/match/MatchFixture.h"

namespace {

class HalfEndStatesTest : public FrameTest {
protected:
    // Runs one update as well as counting. A ready team records its event again in each update, so
    // the result is the number of teams ready now.
    int CountReadyTeams() {
        int events = match.highlightData.GetList().Size();
        state.OnUpdate(frame);
        return match.highlightData.GetList().Size() - events;
    }

    FirstHalfEndState state;
};

TEST_F(HalfEndStatesTest, EverybodyWalksOff) {
    state.OnEnter(frame);
    // The fixture starts with the footballers at their benches, so both teams are ready at once.
    EXPECT_EQ(CountReadyTeams(), 2);
    EXPECT_EQ(Away(4).steeringController.target.targetPosition, Pitch::benches[1]);
    Away(4).position = {0.53, 0.9};
    EXPECT_EQ(CountReadyTeams(), 1);
    EXPECT_FALSE(state.GoToNextState(frame));
    EXPECT_TRUE(Away(4).playerData.isVisible);
    EXPECT_FALSE(Away(5).playerData.isVisible);
    Away(4).playerData.redCard = 1;
    EXPECT_EQ(CountReadyTeams(), 2) << "who was sent off is not waited for";
    EXPECT_TRUE(state.GoToNextState(frame));

    AnyPlayState next = state.GetNextState(frame);
    EXPECT_EQ(next->playType, MatchEvent::SecondHalfStart);
    EXPECT_EQ(next->team, 1);
}

TEST_F(HalfEndStatesTest, SubstitutionsLeftOverAreMadeInTheBreak) {
    auto add = [&](int inLeaving, int inComing, Fix inTimeStamp) {
        auto order = std::make_shared<SubstitutionOrder>();
        order->targetDatabaseID = inLeaving;
        order->newDatabaseID = inComing;
        order->SetTimeStamp(inTimeStamp);
        match.strategyOrderController.AddOrder(order, true);
    };
    add(8, 17, 45);
    add(9, 16, 50);
    // At 47 the order for 45 is due and the one for 50 is not. The newcomer takes over the slot
    // and the place of the man he replaces.
    frame.timeStamp = 47;
    state.OnEnter(frame);
    Home(7).position = {0.48, 0.99};
    state.OnExit(frame);
    EXPECT_EQ(Home(7).GetHandle().id, 17);
    EXPECT_EQ(Home(7).position, FixVec2(0.48, 0.99));
    EXPECT_EQ(Home(8).GetHandle().id, 9) << "that one is not due yet";
}

}
