/*
 * Checks how the simulation runs ahead of the match clock and what makes it go back. Calculate
 * adds a little at each call until it is five minutes ahead, and catches up in one call when the
 * clock has jumped past it. An order whose time was already simulated takes the match back to that
 * time, and later orders are executed again. The other tests cover skipping, pausing at events and
 * the random cards and injuries.
 */
#include "match/simulation/SimulationManager.h"

#include "tests/match/MatchFixture.h"

namespace {

class SimulationManagerTest : public testing::Test {
protected:
    // The id doubles as the mentality that the tests read back from the team. The manager shares
    // the order that is returned, so a test can watch whether it counts as executed.
    std::shared_ptr<BaseStrategyOrder> AddMentality(int inMentality, Fix inTime) {
        auto order = std::make_shared<TacticsChangeOrder>();
        order->id = inMentality;
        order->SetTimeStamp(inTime);
        manager.AddOrder(order, true);
        return order;
    }
    // Needs a frame to be there, so each test that uses it calls Calculate first.
    Fix Newest() { return manager.GetMatch().GetFrame(Fix::MaxValue)->timeStamp; }
    // The target must be less than five minutes past the current time. Beyond that Calculate adds
    // nothing more and the loop would never end.
    void CalculateTo(Fix inTime) {
        while (Newest() < inTime)
            manager.Calculate();
    }

    SimulationManager manager{std::make_shared<MatchHighlightSaveData>(MatchFixture::MakeInputs(3))};
};

TEST_F(SimulationManagerTest, StaysAFewMinutesAhead) {
    manager.Calculate();
    EXPECT_NEAR(Newest().ToDouble(), 0.1, 0.01);
    for (int i = 0; i < 60; i++)
        manager.Calculate();
    // 61 calls of 0.1 minutes would make 6.1, but it stops at five minutes past the clock, which
    // is still at 0.
    EXPECT_NEAR(Newest().ToDouble(), 5, 0.01);
    manager.SetCurrentTime(20);
    manager.Calculate();
    // A single call goes from 5 to 20.1, as the clock had overtaken the simulation.
    EXPECT_NEAR(Newest().ToDouble(), 20.1, 0.01);
}

TEST_F(SimulationManagerTest, SkippedMatchIsOverAtOnce) {
    manager.SkipMatch();
    manager.Calculate();
    EXPECT_EQ(manager.GetMatch().GetMatchEventCount(-1, Fix::MaxValue, MatchEvent::SecondHalfEnd), 1);
}

TEST_F(SimulationManagerTest, LateOrdersChangeWhatCameAfterThem) {
    manager.Calculate();
    CalculateTo(4);
    // The match is simulated up to 4 already, so this order for minute 3 comes too late and a part
    // has to be played again.
    auto first = AddMentality(1, 3);
    CalculateTo(4);
    EXPECT_TRUE(first->IsExecutedInSim());

    // An order with an earlier time arrives: both have to be executed again.
    auto second = AddMentality(3, 2);
    EXPECT_NEAR(Newest().ToDouble(), 2, 0.01);
    EXPECT_FALSE(first->IsExecutedInSim());
    // At 2.5 only the order of minute 2 has been executed, which gives mentality 3. At 4 the one
    // of minute 3 has replaced it with 1.
    CalculateTo(2.5);
    EXPECT_EQ(manager.GetMatch().GetFrame(Fix::MaxValue)->teamData[0]->GetMentalityID(), 3);
    CalculateTo(4);
    EXPECT_EQ(manager.GetMatch().GetFrame(Fix::MaxValue)->teamData[0]->GetMentalityID(), 1);
}

TEST_F(SimulationManagerTest, PausesOnceForEachEvent) {
    manager.Calculate();
    CalculateTo(3);
    // Marks where the span to search begins; SetCurrentTime then marks its end.
    manager.UpdatePreviousTime();
    manager.SetCurrentTime(3);
    std::vector<SimulationData> triggered;
    while (auto event = manager.HasPausableEvent(triggered)) {
        // HasPausableEvent puts the clock back to the event. It is set to 3 again below, and the
        // list of triggered events keeps the same one from coming twice.
        EXPECT_EQ(manager.GetCurrentTime(), event->timeStamp.ToFloat());
        triggered.push_back(*event);
        manager.SetCurrentTime(3);
    }
    ASSERT_EQ(triggered.size(), 1u);
    EXPECT_EQ(triggered[0].matchEvent, MatchEvent::FirstHalfStart);
    EXPECT_FALSE(manager.CancelSkip());
}

TEST_F(SimulationManagerTest, DrawsCardsAndInjuriesForFootballersInTheField) {
    size_t cards = 0, injuries = 0;
    for (int i = 0; i < 200; i++) {
        std::set<int> booked, injured;
        for (const auto& order : manager.CalculateMatchCards(1)) {
            // The cast to a reference throws if an order of another kind is among them.
            booked.insert(dynamic_cast<AddCardOrder&>(*order).targetFootballerPosition);
            EXPECT_EQ(order->teamID, 1);
        }
        auto orders = manager.CalculateMatchInjuries(0);
        for (const auto& order : orders)
            injured.insert(dynamic_cast<AddInjuryOrder&>(*order).targetFootballerPosition);
        EXPECT_LE(booked.size(), 3u);
        EXPECT_EQ(injured.size(), orders.size()) << "nobody twice";
        EXPECT_FALSE(booked.contains(0) || injured.contains(0));
        cards += !booked.empty();
        injuries += !injured.empty();
    }
    // The bounds are wide because the draws are random: cards in 30 to 70 percent of 200 rounds,
    // injuries in about 13 to 50 percent.
    EXPECT_TRUE(cards > 60 && cards < 140) << cards;
    EXPECT_TRUE(injuries > 25 && injuries < 100) << injuries;
    // With `true` there is an injury each time, not just by chance.
    EXPECT_FALSE(manager.CalculateMatchInjuries(0, true).empty());
}

}
