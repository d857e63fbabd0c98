#pragma once
// A small match to test with: two clubs of 18 that play a 4-4-2, with neutral tactics.

#include "match/engine/HighlightFrameData.h"
#include "match/engine/MatchHighlightSaveData.h"

#include <gtest/gtest.h>

inline void PrintTo(Fix inValue, std::ostream* outStream) { *outStream << inValue.ToText(); }

namespace MatchFixture {

// Ids are 1 to 18 at home and 101 to 118 away; starters stand in the slots in that order, with the goalkeeper
// first. Each footballer is a little better than the one before him.
std::shared_ptr<MatchInputs> MakeInputs(int inSeed = 1);

}

// Provides a frame that is being simulated, in live play.
class FrameTest : public testing::Test {
protected:
    explicit FrameTest(std::shared_ptr<MatchInputs> inInputs = MatchFixture::MakeInputs());

    FootballerController& Home(int inSlot) { return frame.footballers[0][inSlot]; }
    FootballerController& Away(int inSlot) { return frame.footballers[1][inSlot]; }
    // Simulates the next frame from the current one.
    void NextFrame();

    std::shared_ptr<MatchInputs> inputs;
    MatchHighlightSaveData match;
    HighlightFrameData frame;
};
