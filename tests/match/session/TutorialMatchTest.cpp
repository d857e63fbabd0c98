/*
 * Plays the shipped tutorial match minute by minute and checks who leads at two moments: one goal
 * behind at FirstMatch::startTime, ahead once all events count.
 */
#include "data/FirstMatch.h"
#include "match/engine/HighlightFrameData.h"
#include "match/session/HighlightFileManager.h"
#include "match/simulation/SimulationManager.h"

#include <gtest/gtest.h>

namespace {

// If this test fails: `tools/matchreport 1500 1 --first` looks for another rival, and records the match.
TEST(TutorialMatchTest, TheShippedMatchIsStillWonAfterHavingBeenBehind) {
    HighlightFileManager files;
    auto match = files.GetHighlight(HighlightFileManager::tutorialMatchID);
    ASSERT_TRUE(match);
    SimulationManager manager(match->saveData.MakeSaveData());
    // Above zero when team 0 leads. A goal at exactly this time isn't counted yet.
    auto getLead = [&](Fix time) {
        const SimulatedMatch& played = manager.GetMatch();
        return played.GetMatchEventCount(0, time, MatchEvent::Goal) -
               played.GetMatchEventCount(1, time, MatchEvent::Goal);
    };
    // Calculate works only a few minutes past the current time, so the clock has to move on with
    // it.
    for (float time = 0; time < 115; time++) {
        manager.Calculate();
        manager.SetCurrentTime(time);
    }
    EXPECT_EQ(getLead(Fix::FromFloat(FirstMatch::startTime)), -1);
    EXPECT_GT(getLead(Fix::MaxValue), 0);
}

}
