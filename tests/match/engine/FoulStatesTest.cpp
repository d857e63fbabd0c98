/*
 * Steps foul states by hand, from OnEnter through OnUpdate until GoToNextState agrees, and checks
 * what they lead to. The set piece goes to the team that was fouled, at the place of the foul.
 * Cards come from orders planned beforehand in the match's order controller, so a used card shows
 * as one pending order fewer. A second yellow card adds a walk to the touchline before play can go
 * on.
 */
#include "tests/match/MatchFixture.h"

namespace {

class FoulStatesTest : public FrameTest {
protected:
    // Plays a foul by the away team's footballer in slot 3, up to the set piece or until he has to walk off.
    FoulState::State Whistle(TackleFoulState& ioState) {
        // The state is asked before it is updated, and after 40 updates the loop gives up. It also
        // stops at SendOffPlayer, because that state waits for the offender to arrive and nothing
        // in this loop moves him.
        frame.playState = ioState;
        ioState.OnEnter(frame);
        for (int i = 0;
             i < 40 && !ioState.GoToNextState(frame) && ioState.state != FoulState::State::SendOffPlayer; i++)
            ioState.OnUpdate(frame);
        return ioState.state;
    }
    // The card is meant for a slot of the away team, not for a footballer's ID.
    void PlanCard(int inSlot) {
        auto order = std::make_shared<AddCardOrder>();
        order->teamID = 1;
        order->targetFootballerPosition = inSlot;
        match.strategyOrderController.AddOrder(order, true);
    }
    int CountPendingCards() {
        return static_cast<int>(match.strategyOrderController.GetPendingOrders<AddCardOrder>().size());
    }

    // Away IDs begin at 101, so 104 is the footballer in slot 3.
    FootballerHandle offender{1, 104};
};

TEST_F(FoulStatesTest, PenaltyOrFreeKick) {
    // The offender's team defends the goal at x = 1. Its box begins at 0.85 inclusive, so 0.84 is
    // already a free kick, and a foul in the box at the other end is never a penalty for the home
    // team.
    struct Case {
        const char* name;
        FixVec2 position;
        MatchEvent next;
    } cases[] = {
        {"in the offender's box", {0.85, 0.5}, MatchEvent::Penalty},
        {"in front of it", {0.84, 0.5}, MatchEvent::FreeKick},
        {"in the other box", {0.1, 0.5}, MatchEvent::FreeKick},
    };
    for (const Case& test : cases) {
        TackleFoulState state(offender, test.position);
        ASSERT_EQ(Whistle(state), FoulState::State::GoToSetPiece) << test.name;
        AnyPlayState next = state.GetNextState(frame);
        EXPECT_EQ(next->playType, test.next) << test.name;
        EXPECT_EQ(next->team, 0) << test.name;
        const SimulationData& event = match.highlightData.GetList().Last();
        EXPECT_EQ(event.matchEvent, MatchEvent::Foul);
        EXPECT_EQ(event.footballer, offender);
    }
}

TEST_F(FoulStatesTest, OffsideIsFlaggedFromTheTouchline) {
    OffsideFoulState state(offender, {0.8, 0.3});
    state.OnEnter(frame);
    while (!state.GoToNextState(frame))
        state.OnUpdate(frame);
    // The event shows the offender at the touchline, y = 0, while the free kick keeps the real
    // place of the offside.
    EXPECT_EQ(match.highlightData.GetList().Last().footballerPosition, FixVec2(0.8, 0));
    EXPECT_EQ(state.GetNextState(frame).As<FreeKickState>()->foulPosition, FixVec2(0.8, 0.3));
}

TEST_F(FoulStatesTest, PlannedCards) {
    // The cases build on each other: the card used at 20 blocks the one at 29.9, and at 30.1 more
    // than ten minutes have gone by. Unused orders stay pending, which is why the count is
    // compared with the one just before the whistle.
    struct Case {
        const char* name;
        int slot;
        Fix time;
        bool isUsed;
    } cases[] = {
        {"of a team-mate", 4, 20, false},
        {"too early", 3, 9.9, false},
        {"his", 3, 20, true},
        {"soon after the last one", 3, 29.9, false},
        {"ten minutes after it", 3, 30.1, true},
    };
    for (const Case& test : cases) {
        frame.timeStamp = test.time;
        PlanCard(test.slot);
        int pending = CountPendingCards();
        TackleFoulState state(offender, {0.5, 0.5});
        Whistle(state);
        EXPECT_EQ(CountPendingCards(), pending - (test.isUsed ? 1 : 0)) << test.name;
    }
}

TEST_F(FoulStatesTest, TheSecondYellowCardSendsHimOff) {
    // Each planned card comes up with the chance of one half.
    TackleFoulState state(offender, {0.5, 0.5});
    // Steps of 11 minutes keep clear of the ten-minute gap between two cards, and starting at 11
    // clears the opening ten minutes.
    for (frame.timeStamp = 11; Away(3).playerData.yellowCards == 0; frame.timeStamp += 11) {
        ASSERT_LT(frame.timeStamp, Fix(1000));
        PlanCard(3);
        Whistle(state);
    }
    EXPECT_EQ(match.highlightData.GetList().Last().matchEvent, MatchEvent::YellowCard);
    do {
        frame.timeStamp += 11;
        ASSERT_LT(frame.timeStamp, Fix(1000));
        PlanCard(3);
    } while (Whistle(state) != FoulState::State::SendOffPlayer);

    TargetSteeringBehaviour& target = Away(3).steeringController.target;
    state.OnUpdate(frame);
    EXPECT_EQ(target.targetPosition, FixVec2(0.5, 1));
    EXPECT_FALSE(Away(3).playerData.IsSentOff()) << "not before he has left";
    // His arrival is set by hand; only the update after it marks him as sent off and lets the
    // state finish.
    target.hasReachedTargetPosition = true;
    state.OnUpdate(frame);
    EXPECT_TRUE(Away(3).playerData.IsSentOff());
    EXPECT_TRUE(state.GoToNextState(frame));
}

}
