/*
 * Checks how a match is generated frame by frame, how the data of old frames is released and how a
 * match is rewound. Generate adds frames up to its second argument; once the first one has moved
 * on, older entries stay in the list but lose their data. A few old frames keep theirs, and a
 * rewound match goes on from one of these.
 */
#include "match/simulation/MatchHighlightData.h"

#include "match/engine/SimDesignData.h"
#include "tests/match/MatchFixture.h"

namespace {

class MatchHighlightDataTest : public testing::Test {
protected:
    Fix Newest() const { return frames.GetMaxTimeStep(); }

    // Has to stand before `frames`, which is initialised from it. The tests also read the events
    // from here.
    std::shared_ptr<MatchHighlightSaveData> match =
        std::make_shared<MatchHighlightSaveData>(MatchFixture::MakeInputs(3));
    MatchHighlightData frames{match};
};

// Compares exactly, without a tolerance: a match that is simulated again must not differ in the
// last digit.
bool AreSame(const HighlightFrameData& inA, const HighlightFrameData& inB) {
    bool isSame = inA.ballController.position == inB.ballController.position &&
                  inA.randomSampleAmount == inB.randomSampleAmount;
    for (int team = 0; team < 2; team++)
        for (int i = 0; i < HighlightFrameData::teamSize; i++)
            isSame &= inA.footballers[team][i].position == inB.footballers[team][i].position;
    return isSame;
}

TEST_F(MatchHighlightDataTest, GeneratesUpToTheTarget) {
    frames.Generate(0, 1);
    EXPECT_GE(Newest(), 1);
    // The target may be passed by less than one step, since frames come at fixed intervals.
    EXPECT_LT(Newest(), 1 + SimDesignData::perUpdateMinutePlayed);
    int size = frames.GetFrames().Size();
    EXPECT_EQ(frames.GetFrames().Last().data->timeStamp, Newest());
    // A target that was already reached adds nothing and removes nothing.
    frames.Generate(0, 0.5);
    EXPECT_EQ(frames.GetFrames().Size(), size);
}

TEST_F(MatchHighlightDataTest, OldFramesAreReleasedButForSome) {
    frames.Generate(0, 8);
    // Held from before the release, which empties the list's entry but not this frame.
    FramePtr shown = frames.GetFrames()[299].data;
    frames.Generate(8, 8.1);
    EXPECT_TRUE(frames.GetFrames()[0].data);
    EXPECT_FALSE(frames.GetFrames()[299].data);
    EXPECT_TRUE(frames.GetFrames()[300].data);
    EXPECT_EQ(shown->frameCount, 299) << "who reads it keeps it";
    EXPECT_TRUE(frames.GetFrames().Last().data);
}

TEST_F(MatchHighlightDataTest, StatisticsFindThePlayOfReleasedFrames) {
    frames.Generate(0, 12);
    FramePtr shown;
    // Goes back from frame 899 to one of live play. This has to happen before the next Generate,
    // which releases the data it looks at.
    for (int i = 899; !shown || shown->playState->playType != MatchEvent::LiveMatch; i--)
        shown = frames.GetFrames()[i].data;
    frames.Generate(12, 12.1);
    // `i` is already one lower than the frame that was found, so the index comes from the frame
    // itself.
    const SimulatedMatch::Frame& released = frames.GetFrames()[shown->frameCount];
    EXPECT_FALSE(released.data);
    EXPECT_EQ(released.ball, shown->ballController.position.x);
    EXPECT_EQ(released.possession, shown->ballController.possessionTeam);
}

TEST_F(MatchHighlightDataTest, ARewoundMatchComesOutTheSame) {
    frames.Generate(0, 12);
    frames.Generate(12, 12.1);
    // Holding the frame keeps it for the comparison, although the rewinding takes it out of the
    // list.
    FramePtr before = frames.GetFrames().Last().data;
    int events = match->highlightData.GetList().Size();
    // Frames of this minute were released, so it goes on from an earlier one.
    Fix resumed = frames.RemoveFramesNewerThan(6);
    EXPECT_EQ(resumed, 600 * SimDesignData::perUpdateMinutePlayed);
    EXPECT_EQ(Newest(), resumed);
    frames.Generate(12, 12.1);
    EXPECT_TRUE(AreSame(*before, *frames.GetFrames().Last().data));
    EXPECT_EQ(match->highlightData.GetList().Size(), events);
}

}
