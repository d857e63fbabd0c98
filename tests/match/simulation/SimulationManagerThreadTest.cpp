/*
 * Runs the simulation on a background thread while this one moves the clock, reads frames and adds
 * orders, as a session does. The main check plays the same match twice, once waiting for the
 * worker before each step and once not, and expects the same result. The others cover a start in
 * the middle of a match and an error on the worker, which has to reach the caller.
 */
#include "match/simulation/SimulationManagerThreaded.h"
#include "tests/match/MatchFixture.h"

namespace {

std::shared_ptr<MatchHighlightSaveData> MakeMatch() {
    return std::make_shared<MatchHighlightSaveData>(MatchFixture::MakeInputs(3));
}

// Asks about background work as a whole, not that of one manager.
void WaitForWorker() {
    while (BackgroundWork::IsUnderWay())
        std::this_thread::yield();
}

std::shared_ptr<BaseStrategyOrder> MakeOrder(int inMentality, Fix inTime) {
    auto order = std::make_shared<TacticsChangeOrder>();
    order->id = inMentality;
    order->SetTimeStamp(inTime);
    return order;
}

// Plays 15 minutes with orders that come late, reading frames all the time as screens do.
int64_t PlayAndRead(bool inWaits) {
    SimulationManagerThreaded manager(MakeMatch());
    while (!manager.IsReadyToContinue())
        std::this_thread::yield();
    // Each order is added when the clock comes within 1.5 minutes of it, so the one for minute 4
    // comes just after 2.5. That is ahead of the clock, but the simulation may have passed it
    // already.
    std::shared_ptr<BaseStrategyOrder> late[] = {MakeOrder(1, 4), MakeOrder(3, 5), MakeOrder(2, 11)};
    size_t added = 0;
    for (float time = 0; time < 15;) {
        if (inWaits) WaitForWorker();
        manager.UpdatePreviousTime();
        // The clock waits while the newest frame is no more than 0.1 minutes ahead, so the number
        // of rounds depends on the worker but the steps of the clock don't.
        if (manager.GetMatch().GetFrame(Fix::MaxValue)->timeStamp.ToFloat() > time + 0.1f) time += 0.02f;
        manager.SetCurrentTime(time);
        manager.Calculate();
        const SimulatedMatch& match = manager.GetMatch();
        // Released frames are empty. The others have to keep their own number, even while the
        // worker adds more.
        for (int i = 0; i < match.frames.Size(); i += 10)
            EXPECT_TRUE(!match.frames[i].data || match.frames[i].data->frameCount == i);
        EXPECT_GE(match.GetMatchEventCount(0, Fix::FromFloat(time), MatchEvent::Pass), 0);
        if (added < std::size(late) && late[added]->GetTimeStamp().ToFloat() < time + 1.5f)
            manager.AddOrder(late[added++], true);
    }
    // Up to the same minute, whichever thread was faster.
    while (manager.GetMatch().GetFrame(Fix::MaxValue)->timeStamp < 18)
        manager.Calculate();
    // One number for the whole run: it would differ if the match had taken another course before
    // this frame. Like the old frames that keep their data, 2400 is a multiple of 300.
    return manager.GetMatch().frames[2400].data->randomSampleAmount;
}

TEST(SimulationManagerThreadTest, ComesOutTheSameHoweverFastItIs) {
    EXPECT_EQ(PlayAndRead(true), PlayAndRead(false));
    EXPECT_FALSE(BackgroundWork::IsUnderWay());
}

TEST(SimulationManagerThreadTest, CatchesUp) {
    SimulationManagerThreaded manager(MakeMatch(), 7.5f);
    while (!manager.IsReadyToContinue())
        std::this_thread::yield();
    EXPECT_EQ(manager.GetCurrentTime(), 7.5f);
    WaitForWorker();
    manager.Calculate();
    // The start at 7.5 plus the five minutes that the simulation stays ahead.
    EXPECT_NEAR(manager.GetMatch().GetFrame(Fix::MaxValue)->timeStamp.ToDouble(), 12.5, 0.01);
}

TEST(SimulationManagerThreadTest, FailureReachesTheSession) {
    auto inputs = MatchFixture::MakeInputs();
    // There is no such formation, so the simulation throws on the worker.
    inputs->clubs[1].formationID = 99;
    SimulationManagerThreaded manager(std::make_shared<MatchHighlightSaveData>(inputs));
    WaitForWorker();
    // The exception is kept until the session asks, and is thrown on the session's thread.
    EXPECT_THROW(manager.IsReadyToContinue(), std::out_of_range);
    manager.Calculate();
    EXPECT_FALSE(BackgroundWork::IsUnderWay()) << "nobody waits for it";
}

}
