/*
 * Exercises the frame, which holds the whole state of the match at one moment: footballers, team
 * data, possession, timers and the play state. NextFrame() moves on by one step, and that is when
 * due orders run and cached values such as pressure and the offside line are worked out again.
 * Tests that change positions or cards therefore need it before they read those values. Team data
 * is shared between frames and is replaced, not altered, when a team's settings change.
 */
#include "match/engine/SimDesignData.h"
#include "tests/match/MatchFixture.h"

namespace {

using HighlightFrameDataTest = FrameTest;

// Counts how often it is executed, and in which frame last.
class CountedOrder : public BaseStrategyOrder {
public:
    int count = 0;

    OrderType GetOrderType() const override { return OrderType::TacticsChangeOrder; }
    void Execute(SimulationTeamData& ioTeamData, HighlightFrameData& ioFrame) override {
        BaseStrategyOrder::Execute(ioTeamData, ioFrame);
        // Changes something visible, so the test can tell the new frame's team data from that of
        // the older one.
        ioTeamData.SetMentality(ioFrame, 4);
        count++;
    }
};

TEST_F(HighlightFrameDataTest, FirstFrame) {
    // The home team fills 0 to 10 and the away team follows, so 13 is away slot 2 with ID 101 + 2.
    EXPECT_EQ(frame.allFootballers[13], &Away(2));
    EXPECT_EQ(Away(2).GetHandle(), (FootballerHandle{1, 103}));
    EXPECT_EQ(Away(2).position, Pitch::benches[1]);
    EXPECT_TRUE(Home(0).IsGoalKeeper());
    EXPECT_EQ(frame.GetDistance(Home(3), Away(3)),
              FixVec2::PitchDistance(Pitch::benches[0], Pitch::benches[1]));
}

TEST_F(HighlightFrameDataTest, OrdersComeInTheFrameAfterTheirTime) {
    auto order = std::make_shared<CountedOrder>();
    order->teamID = 1;
    // The order is set for two steps ahead. It hasn't run after two frames, and after two more it
    // has run exactly once.
    order->SetTimeStamp(2 * SimDesignData::perUpdateMinutePlayed);
    match.strategyOrderController.AddOrder(order, true);
    // Holds on to the present team data. The order has to work on a copy, so this one still says 2
    // when the new frame says 4.
    auto before = frame.teamData[1];
    NextFrame();
    NextFrame();
    EXPECT_EQ(order->count, 0);
    NextFrame();
    NextFrame();
    EXPECT_EQ(order->count, 1);
    EXPECT_EQ(frame.teamData[1]->GetMentalityID(), 4);
    EXPECT_EQ(before->GetMentalityID(), 2) << "older frames keep theirs";

    // Going back to minute 0 makes the order due again, so the next frame runs it a second time.
    match.strategyOrderController.OnRecalculate(0);
    NextFrame();
    EXPECT_EQ(order->count, 2) << "rewound";
}

TEST_F(HighlightFrameDataTest, WhoRisksMorePressesLess) {
    Home(9).position = {0.5, 0.5};
    Away(4).position = {0.52, 0.5};
    Fix last;
    // The opponent stays 0.02 away; only his team's mentality changes, and the pressure must grow
    // strictly from 0 to 3.
    for (int mentality : {0, 1, 2, 3}) {
        frame.ChangeTeamData(1).SetMentality(frame, mentality);
        NextFrame();
        Fix pressure = frame.GetDataCache(Home(9)).opponentPressure01;
        EXPECT_GT(pressure, last) << mentality;
        last = pressure;
    }
}

TEST_F(HighlightFrameDataTest, OffsideLine) {
    // Puts the home team on one line but keeps the goalkeeper on his goal line, where he would
    // pull the offside line to 0 if he counted.
    auto place = [&](Fix inX) {
        for (FootballerController& controller : frame.footballers[0])
            controller.position = {inX, 0.5};
        Home(0).position = {0, 0.5};
    };
    place(0.8);
    NextFrame();
    // With the defence at 0.8 the line stops at halfway; it only follows a footballer who is
    // deeper than that.
    EXPECT_EQ(frame.GetOffsideLine(0), Fix(0.5)) << "the goalkeeper doesn't count";
    Home(5).position.x = 0.3;
    NextFrame();
    EXPECT_EQ(frame.GetOffsideLine(0), Fix(0.3));
    Home(5).playerData.redCard = 1;
    NextFrame();
    EXPECT_EQ(frame.GetOffsideLine(0), Fix(0.5)) << "nor does who was sent off";
}

TEST_F(HighlightFrameDataTest, GoalDelta) {
    // Not a plain difference: a level score gives -2147483647 and a lead of one adds 1 to it,
    // while two goals behind gives the largest positive value.
    EXPECT_EQ(frame.GetGoalDelta(0), -INT32_MAX);
    Home(9).playerData.goalsScored = 1;
    EXPECT_EQ(frame.GetGoalDelta(0), -2147483646);
    Away(9).playerData.goalsScored = 3;
    EXPECT_EQ(frame.GetGoalDelta(0), INT32_MAX) << "two behind";
}

TEST_F(HighlightFrameDataTest, BuffedUserHasToWin) {
    // A draw is not enough for a buffed club, so the answer is true at 0:0 and turns false with
    // the lead.
    EXPECT_FALSE(frame.PlayerRequiresWin());
    inputs->clubs[0].isMatchBuffed = true;
    EXPECT_TRUE(frame.PlayerRequiresWin());
    Home(9).playerData.goalsScored = 1;
    EXPECT_FALSE(frame.PlayerRequiresWin());
}

TEST_F(HighlightFrameDataTest, Possession) {
    // Before anybody has had the ball the share is 1, which avoids dividing by a total of zero.
    EXPECT_EQ(frame.GetPossession01ForTeam(0), 1);
    frame.possession = {3, 0};
    EXPECT_EQ(frame.GetPossession01ForTeam(0), 1);
    EXPECT_EQ(frame.GetPossession01ForTeam(1), 0);
}

TEST_F(HighlightFrameDataTest, MentalitiesRunOut) {
    frame.ChangeTeamData(0).SetMentality(frame, 4);
    frame.OnSimUpdate();
    // Only the mentality in use loses time, and only for the team that uses it; the arguments are
    // mentality, then team.
    EXPECT_EQ(frame.GetMentalityTimer(4, 0).timeRemaining, 15 - SimDesignData::perUpdateMinutePlayed);
    EXPECT_EQ(frame.GetMentalityTimer(0, 0).timeRemaining, 15);
    EXPECT_EQ(frame.GetMentalityTimer(4, 1).timeRemaining, 15);

    frame.ChangeTeamData(0).SetHalfTimeTactic(frame, 0);
    EXPECT_EQ(frame.GetMentalityTimer(4, 0).maxTime, 20);
    for (int i = 0; i < 3000; i++)
        frame.OnSimUpdate();
    // However many updates follow, the timer stops at 0 and doesn't turn negative.
    EXPECT_EQ(frame.GetMentalityTimer(4, 0).timeRemaining, 0);
}

TEST_F(HighlightFrameDataTest, Substitution) {
    FootballerHandle leaving = Home(9).GetHandle();
    Home(9).playerData.goalsScored = 2;
    frame.Substitute(0, 9, 17, {0.5, 1});
    EXPECT_EQ(Home(9).GetHandle(), (FootballerHandle{0, 17}));
    EXPECT_EQ(Home(9).playerData.formationPosition, 9);
    EXPECT_EQ(frame.GetGoals(), 2) << "in this frame he is still one of them";
    NextFrame();
    EXPECT_EQ(frame.GetGoals(), 0);
    // The man who left can still be found by his handle, though slot 9 now belongs to the
    // newcomer.
    ASSERT_TRUE(frame.GetFootballer(leaving));
    EXPECT_TRUE(frame.GetFootballer(leaving)->playerData.IsOutOfTheMatch());
}

TEST_F(HighlightFrameDataTest, SuggestedSubstitute) {
    // The substitutes 12 to 18 play in the positions of slots 0 to 6, so 12 is a goalkeeper.
    EXPECT_EQ(frame.GetSuggestedSub(0, 3, {}), -1);
    // 14 and 15 play in the positions of slots 2 and 3, which both suit a footballer from slot 3;
    // 12 and 16 do not. An empty list gives -1.
    EXPECT_EQ(frame.GetSuggestedSub(0, 3, std::array{12, 14, 16}), 14);
    EXPECT_EQ(frame.GetSuggestedSub(0, 3, std::array{14, 15, 16}), 15) << "the later of two who fit";
    EXPECT_EQ(frame.GetSuggestedSub(0, 3, std::array{12, 16}), 16) << "nobody fits";
}

TEST_F(HighlightFrameDataTest, OnlyEarlierOrdersMarkForSubstitution) {
    auto order = std::make_shared<SubstitutionOrder>();
    order->targetDatabaseID = 4;
    order->SetTimeStamp(10);
    match.strategyOrderController.AddOrder(order, true);
    // The comparison is strict: an order for minute 10 doesn't mark him at 10, only after it. The
    // team counts too, since ID 4 of the other team is somebody else.
    frame.timeStamp = 10;
    EXPECT_FALSE(frame.IsMarkedForSubstitution({0, 4}));
    frame.timeStamp = 10.1;
    EXPECT_TRUE(frame.IsMarkedForSubstitution({0, 4}));
    EXPECT_FALSE(frame.IsMarkedForSubstitution({1, 4}));
}

TEST_F(HighlightFrameDataTest, NothingHappensInAFinishedFrame) {
    // After OnExit() the frame is closed, and random draws or new events throw instead of changing
    // it.
    frame.OnExit();
    EXPECT_THROW(frame.GetRandom01(), std::logic_error);
    EXPECT_THROW(frame.RecordEvent(MatchEvent::Goal), std::logic_error);
}

}
