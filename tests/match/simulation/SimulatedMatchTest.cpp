/*
 * Checks the questions a SimulatedMatch answers about a given time: which frame to show, what the
 * clock says and which events have happened. The fixture generates one real minute, then puts a
 * copy with made-up half times in place of the last frame. Events are added by hand, so each test
 * knows exactly what should be counted.
 */
#include "match/simulation/SimulatedMatch.h"

#include "match/simulation/MatchHighlightData.h"
#include "tests/match/MatchFixture.h"

namespace {

using enum MatchEvent;

// Made-up events on top of a real beginning. The first half ran from minute 1 to 47, the second started
// at 50.
class SimulatedMatchTest : public testing::Test {
protected:
    SimulatedMatchTest() {
        MatchHighlightData frames(std::make_shared<MatchHighlightSaveData>(MatchFixture::MakeInputs()));
        frames.Generate(0, 1);
        match.frames = frames.GetFrames();

        // This pool ends with the constructor; the frame taken from it lives on through the
        // match's list.
        auto last = std::make_shared<FramePool>();
        HighlightFrameData* frame;
        FramePtr holder = last->Take(frame);
        *frame = *match.frames.Last().data;
        // Start and end of the first half, then of the second. Fix::MaxValue stands for an end
        // that hasn't come yet.
        frame->halfTimeStamps = {1, 47, 50, Fix::MaxValue};
        match.frames.Change(match.frames.Size() - 1).data = holder;
    }

    void Add(MatchEvent inEvent, FootballerHandle inFootballer, Fix inTime, bool inSuccess = false) {
        SimulationData event = {.matchEvent = inEvent, .team = inFootballer.team, .footballer = inFootballer};
        // The index is the event's place in the list, so it is read before the event is added.
        event.index = match.events.Size();
        event.timeStamp = inTime;
        event.intentSuccess = inSuccess;
        match.events.Add(event);
    }

    SimulatedMatch match;
    FootballerHandle striker = {0, 10}, keeper = {0, 1}, rival = {1, 10};
};

TEST_F(SimulatedMatchTest, FrameToShow) {
    int newest = match.frames.Size() - 1;
    Fix end = SimulatedMatch::GetTimeStamp(newest);
    EXPECT_EQ(match.GetFrame(end + 1)->frameCount, newest);
    EXPECT_EQ(match.GetFrame(Fix::MaxValue)->frameCount, newest);
    EXPECT_EQ(match.GetFrame(end)->frameCount, 0) << "the clock is about to move on";
    FramePtr frame = match.GetFrame(0.5);
    EXPECT_GT(frame->timeStamp, Fix(0.5));
    EXPECT_LT(frame->timeStamp, Fix(0.6));

    // The frame for the given time comes next, or a highlight before it.
    EXPECT_EQ(match.GetNextFrame(frame, 0.7).data->frameCount, SimulatedMatch::GetIndexBefore(0.7) + 1);
    // Frame 85 lies between the frame shown, just after 0.5, and the one for 0.7, so it comes
    // first. It no longer counts when the time asked for is earlier than the frame shown, or when
    // no frame was shown before.
    match.frames.Change(85).isHighlight = true;
    EXPECT_EQ(match.GetNextFrame(frame, 0.7).data->frameCount, 85);
    EXPECT_EQ(match.GetNextFrame(frame, 0.2).data->frameCount, SimulatedMatch::GetIndexBefore(0.2) + 1)
        << "the clock was called back";
    EXPECT_EQ(match.GetNextFrame({}, 0.8).data->frameCount, SimulatedMatch::GetIndexBefore(0.8) + 1)
        << "an interrupted match goes on";
    EXPECT_FALSE(SimulatedMatch().GetFrame(1));
}

TEST_F(SimulatedMatchTest, Clock) {
    struct Case {
        // Match time is turned into the time on the clock: 31 - 1 = 30 in the first half, 60 - 50
        // + 45 = 55 in the second. Before the start it stays at 0, and in the break at 45. Injury
        // time begins when a running half passes 45 or 90: 46.5 - 1 = 45.5.
        Fix time, shown;
        bool isInjuryTime;
    } cases[] = {{0.5, 0, false}, {31, 30, false}, {46.5, 45.5, true},
                 {48, 45, false}, {60, 55, false}, {95.5, 90.5, true}};
    for (const Case& test : cases) {
        EXPECT_EQ(match.GetTimeForUI(test.time), test.shown) << test.time.ToText();
        EXPECT_EQ(match.IsInInjuryTime(test.time), test.isInjuryTime) << test.time.ToText();
    }
    // 95.5 - 50 + 45 = 90.5, which is half a minute past 90.
    EXPECT_EQ(match.GetInjuryTime(95.5).time, Fix(0.5));
    EXPECT_EQ(match.GetInjuryTime(95.5).givenExtraTime, match.GetSecondHalfExtraTime());
}

TEST_F(SimulatedMatchTest, CountsEvents) {
    Add(Shot, striker, 3);
    Add(Shot, rival, 4);
    Add(ShotOnTarget, keeper, 5);
    Add(Goal, keeper, 5.25);
    Add(HalfTimePlayersReady, {}, 46);
    MatchEventSet shots = {Shot, ShotOnTarget};
    EXPECT_EQ(match.GetMatchEventCount(0, 5, shots), 1) << "the end is left out";
    // The start of a span is counted, unlike its end: the shot at 3 and the one on target at 5
    // make two. The rival's shot at 4 belongs to team 1.
    EXPECT_EQ(match.GetMatchEventCount(0, 3, 6, shots), 2);
    // Team -1 counts events whichever team they have.
    EXPECT_EQ(match.GetMatchEventCount(-1, Fix::MaxValue, HalfTimePlayersReady), 1);
    EXPECT_EQ(match.GetMatchEvents(0, 6, {Shot, Goal}).size(), 2u);

    // Finds an event that is just past, here by 0.05. At 4.9 the shot at 4 is too long ago and the
    // one at 5 hasn't come.
    EXPECT_EQ(match.GetSimulationData(5.05)->matchEvent, ShotOnTarget);
    EXPECT_FALSE(match.GetSimulationData(4.9));
}

}
