/*
 * Checks when the match clock runs and how far it moves in a frame. Any number of sources can hold
 * the timer, and it runs only when none does. The step is the frame's time multiplied by a factor
 * that depends on the chosen speed, the next event, and how far the match lags behind online.
 */
#include "match/session/GameTimer.h"

#include "data/TitleData.h"
#include "match/simulation/SimulatedMatch.h"
#include "platform/base/Clock.h"

#include <gtest/gtest.h>

namespace {

using Source = GameTimer::InputSource;
using Speed = GameTimer::Speed;

// Moves the clock by hand to a single frame of 0.02 seconds, which the expected steps are based
// on. The clock is shared by the whole process, so the destructor resets it.
class GameTimerTest : public testing::Test {
protected:
    GameTimerTest() {
        PlayFabInterfaces::TitleData::holder = nullptr;
        Clock::StepByHand(DateTime());
        Clock::Pass(0.02);
        Clock::BeginFrame();
    }
    ~GameTimerTest() override { Clock::Reset(); }

    GameTimer timer;
};

TEST_F(GameTimerTest, RunsOnceNobodyHoldsIt) {
    EXPECT_TRUE(timer.IsPaused()) << "until the match screen is there";
    EXPECT_FALSE(timer.IsPaused(Source::None));
    timer.Play(Source::None);
    EXPECT_FALSE(timer.IsPaused());
    timer.Pause(Source::SquadPanel);
    timer.Pause(Source::UIEvent);
    // Each source releases only its own hold, so the timer still waits for UIEvent.
    timer.Play(Source::SquadPanel);
    EXPECT_TRUE(timer.IsPaused());
    timer.Play(Source::UIEvent);
    EXPECT_FALSE(timer.IsPaused());
}

TEST_F(GameTimerTest, SpeedFollowsTheMatch) {
    struct Case {
        const char* name;
        Speed speed;
        float minutesToEvent;
        bool isSlowDown, isSkipToEnd;
        float lag, step;
    } cases[] = {
        {"nothing near", Speed::Normal, 1, false, false, 0, 0.02f * 1.2f},
        {"an event is near", Speed::Normal, 0.5f, false, false, 0, 0.02f * 0.95f},
        {"double", Speed::Double, 1, false, false, 0, 0.02f * 2.4f},
        {"after an event", Speed::Normal, 1, true, false, 0, 0.02f * 0.7f},
        {"skipping", Speed::Skip, 1, false, false, 0, 0.02f * 15},
        {"a highlight on the way", Speed::SkipHighlight, 1, false, false, 0, 0.02f * 1.2f},
        {"to the end", Speed::Skip, 1, false, true, 0, 0.02f * 15 * 5},
        {"a little behind online", Speed::Normal, 1, false, false, 0.5f, 0.02f * 1.2f},
        {"behind", Speed::Normal, 1, false, false, 2, 0.02f * 2.4f},
        {"far behind", Speed::Normal, 1, false, false, 5, 0.02f * 12},
    };
    for (const Case& test : cases) {
        SCOPED_TRACE(test.name);
        SimulatedMatch match;
        SimulationData event;
        // The only event is at minute 10, and the time passed below is counted back from it: 0.5
        // minutes to the event means 9.5.
        event.timeStamp = Fix::FromFloat(10);
        match.events.Add(event);
        // The cases share one timer, so each sets all the fields that affect the step.
        timer.speed = test.speed;
        timer.isTimeSlowDown = test.isSlowDown;
        timer.isSkipToEnd = test.isSkipToEnd;
        timer.onlineLag = test.lag;
        timer.OnUpdate(match, 10 - test.minutesToEvent);
        // At normal speed a step is 0.02 * 1.2 = 0.024. A lag of 0.5 leaves it so, 2 doubles it to
        // 0.048, and 5 makes it ten times as long, 0.24.
        EXPECT_NEAR(timer.GetDeltaTime(), test.step, 0.0001f);
    }
}

// If the clock caught up now, footballers would be back for kick-off while the goal is still announced.
TEST_F(GameTimerTest, CelebratesAsLongWhileOthersWait) {
    timer.speed = Speed::Normal;
    timer.isInSlowMotion = timer.isWatchedClosely = true;
    float step = timer.GetDeltaTime();
    timer.isWatchedClosely = false;
    timer.onlineLag = 5;
    // The lag of 5 has no effect while slow motion lasts, even if nobody watches closely.
    EXPECT_FLOAT_EQ(timer.GetDeltaTime(), step);
    timer.isInSlowMotion = false;
    // Once the slow motion is over, the timer catches up with far longer steps.
    EXPECT_GT(timer.GetDeltaTime(), 20 * step);
}

}
