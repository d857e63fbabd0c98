/*
 * Checks the game's notion of server time with a fake backend and a clock that moves only by hand.
 * Setup sends a request whose answer arrives in a later frame; Frame lets time pass and steps the
 * world, so even long retry delays take no real time. From the answer on, the time follows the
 * clock's progress and not the device's date. The last test needs no server and judges a timed job
 * at chosen moments.
 */
#include "backend/TimeManager.h"

#include "backend/TimedJob.h"
#include "platform/base/Clock.h"
#include "platform/scene/World.h"
#include "tests/FakeBackend.h"

#include <gtest/gtest.h>

namespace {

const DateTime start(2026, 1, 1, 12);

class TimeManagerTest : public testing::Test {
protected:
    TimeManagerTest() { Clock::StepByHand(start); }
    // The backend and the clock are shared by the whole program, so they are put back for the
    // tests that follow.
    ~TimeManagerTest() override {
        BackendKit::Set(nullptr);
        Clock::Reset();
    }
    void Frame(double inSeconds) {
        Clock::Pass(inSeconds);
        world.Step();
    }

    // The order matters, as members are initialised from top to bottom: the host needs the world,
    // and the time manager needs the host.
    World world;
    Component& host = world.LoadNow("Test").AddRoot("App").Add<Component>();
    FakeBackend& backend = FakeBackend::Install();
    std::vector<PlayFabError> shown;
    TimeManager time{host, [this](const PlayFabError& inError) { shown.push_back(inError); }};
};

}

TEST_F(TimeManagerTest, GoesByTheServersClock) {
    // The server is two hours ahead of the device, which is the offset in the expectations below.
    backend.onGetTime = [] { return start + TimeSpan::Hours(2); };
    time.Setup();
    EXPECT_FALSE(TimeManager::IsReady());
    // A frame in which no time passes is enough to deliver the answer.
    Frame(0);
    EXPECT_TRUE(TimeManager::IsReady());
    Clock::Pass(5);
    EXPECT_EQ(TimeManager::UTCNow(), start + TimeSpan::Hours(2) + TimeSpan::Seconds(5));
    EXPECT_EQ(TimeManager::ServerTimeToLocalUTC(TimeManager::UTCNow()), Clock::DeviceUtcNow());
    // Noon by the device's clock becomes 14:00 by the server's.
    EXPECT_EQ(TimeUtility::ParseToServerUTC(start.UnixMilliseconds()), start + TimeSpan::Hours(2));

    // The old time stays valid until the next answer.
    time.Setup();
    EXPECT_FALSE(TimeManager::IsReady());
    EXPECT_EQ(TimeManager::UTCNow(), start + TimeSpan::Hours(2) + TimeSpan::Seconds(5));

    // It doesn't jump either when the player changes the device's clock.
    Clock::SetDeviceClock(start + TimeSpan::Days(400));
    EXPECT_EQ(TimeManager::UTCNow(), start + TimeSpan::Hours(2) + TimeSpan::Seconds(5));
}

TEST_F(TimeManagerTest, AsksAgainAfterFailuresEachTimeLater) {
    std::vector<double> asked;
    backend.onGetTime = [&]() -> DateTime {
        asked.push_back(Clock::GameSeconds());
        // Five calls fail and the sixth is answered.
        if (asked.size() <= 5) throw PlayFabError{PlayFabErrorCode::ServiceUnavailable};
        return start;
    };
    time.Setup();
    // 80 frames make 20 seconds, enough for the sixth call at 16.5. The wait grows by a second
    // with each failure, and the answer takes a frame of 0.25: 0.25 + 1 + 0.25 = 1.5, then 1.5 + 2
    // + 0.25 = 3.75.
    for (int i = 0; i < 80; i++)
        Frame(0.25);
    // Includes a frame for each answer.
    EXPECT_EQ(asked, (std::vector{0.25, 1.5, 3.75, 7.0, 11.25, 16.5}));
    EXPECT_EQ(shown.size(), 2u); // from the fourth and fifth failure
    EXPECT_TRUE(TimeManager::IsReady());
}

TEST_F(TimeManagerTest, JobsProgressWithTime) {
    TimedJob job;
    job.timeToCompleteInHours = 2;
    job.timeStarted = start.ticks;
    job.timeCompleted = (start + TimeSpan::Hours(2)).ticks;
    job.originalRushCost = 5;
    // The cost follows the share of time left, rounded up: after one of two hours it is 2.5 of 5,
    // so 3. Before the start, progress stays at 0. At exactly two hours progress is 1 and the cost
    // 0, but the job isn't complete yet.
    struct {
        double hours;
        bool isComplete;
        float progress;
        int rushCost;
    } cases[] = {
        {-1, false, 0, 5}, {0, false, 0, 5}, {1, false, 0.5f, 3}, {2, false, 1, 0}, {3, true, 1, 0},
    };
    for (auto& [hours, isComplete, progress, rushCost] : cases) {
        DateTime now = start + TimeSpan::Hours(hours);
        EXPECT_EQ(job.IsComplete(now), isComplete) << hours;
        EXPECT_EQ(job.GetProgress01(now), progress) << hours;
        EXPECT_EQ(job.GetRushCost(now), rushCost) << hours;
    }
    // A single tick past the end completes it.
    EXPECT_TRUE(job.IsComplete(start + TimeSpan::Hours(2) + TimeSpan(1)));

    job.Skip();
    // Without Skip, just one of the job's 120 minutes would have passed.
    DateTime now = start + TimeSpan::Minutes(1);
    EXPECT_TRUE(job.IsComplete(now));
    EXPECT_EQ(job.GetProgress01(now), 1);
    EXPECT_EQ(job.GetRushCost(now), 0);

    // The upper bits of a stored start may hold the kind of time, such as UTC.
    job.timeStarted |= int64_t(1) << 62;
    EXPECT_EQ(job.GetTimeStarted(), start);
}
