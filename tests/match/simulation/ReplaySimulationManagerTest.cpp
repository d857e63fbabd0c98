#include "match/simulation/ReplaySimulationManager.h"

#include "tests/match/FixedMatch.h"

#include <gtest/gtest.h>

namespace {

// A match that is watched again is the one that was played, wherever its clock is put.
TEST(ReplaySimulationManagerTest, ShowsTheSameMatchInAnyOrder) {
    auto match = std::make_shared<MatchHighlightSaveData>(FixedMatch::ReadInputs());
    for (const auto& order : FixedMatch::MakeOrders())
        match->strategyOrderController.AddOrder(order, true);
    ReplaySimulationManager replay(match);
    std::map<int, FixVec2> balls; // the ball at each whole minute, while the match is simulated
    SimulatedMatch whole;
    do {
        whole = replay.GetMatch();
        if (!whole.frames.IsEmpty())
            balls[whole.frames.Size()] = whole.frames.Last().data->ballController.position;
    } while (replay.Prepare(1));
    EXPECT_GT(replay.GetEnd(), 90);

    SimulatedMatch played = FixedMatch::Play(FixedMatch::Way::InOneGo);
    SharedList<SimulationData> events = replay.GetMatch().events;
    ASSERT_GE(events.Size(), played.events.Size() - 50); // `played` goes on for a moment after the end
    for (int i = 0; i < std::min(events.Size(), played.events.Size()); i++)
        ASSERT_EQ(events[i].timeStamp, played.events[i].timeStamp) << i;

    ASSERT_GT(balls.size(), 90u);
    auto last = std::prev(balls.end(), 2);
    for (auto at :
         {std::next(balls.begin(), 70), std::next(balls.begin(), 10), last, std::next(balls.begin(), 40),
          std::next(balls.begin(), 41), balls.begin(), std::next(balls.begin(), 60)}) {
        Fix time = SimulatedMatch::GetTimeStamp(at->first - 1);
        replay.SetCurrentTime(time.ToFloat());
        replay.Calculate();
        const auto& frames = replay.GetMatch().frames;
        ASSERT_GE(frames.Size(), at->first) << time.ToText();
        ASSERT_TRUE(frames[at->first - 1].data) << time.ToText();
        EXPECT_EQ(frames[at->first - 1].data->ballController.position, at->second) << time.ToText();
        EXPECT_EQ(replay.GetMatch().events.Size(), events.Size());
    }
}

}
