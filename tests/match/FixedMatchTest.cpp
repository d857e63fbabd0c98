#include "tests/match/FixedMatch.h"

#include "match/session/HighlightFileManager.h"
#include "platform/base/Log.h"

#include <cstdio>
#include <gtest/gtest.h>

namespace {

// If this value changes, all matches saved on phones become worthless.
const uint32_t hash = MatchHighlightSaveData::version;

// Situations that once went wrong, and don't occur in every match.
class RareMoments {
public:
    void See(const HighlightFrameData& inFrame) {
        auto isBeyondBoth = [](FixVec2 inPlace) {
            return (inPlace.x < 0 || inPlace.x > 1) && (inPlace.y < 0 || inPlace.y > 1);
        };
        const BallController& ball = inFrame.ballController;
        bool isLive = inFrame.playState->playType == MatchEvent::LiveMatch;
        isPastCorner |= std::exchange(mWasLive, isLive) && !isLive &&
                        (isBeyondBoth(ball.position) || isBeyondBoth(ball.previousPosition));
        auto* setPiece = dynamic_cast<const SetPieceState*>(&*inFrame.playState);
        int taker = setPiece ? setPiece->selectedFootballerIndex : -1;
        int before = std::exchange(mTaker, taker);
        hasSecondTaker |= before >= 0 && taker >= 0 && taker != before && !setPiece->subPlayers.empty();
    }

    bool isPastCorner = false;   // the ball went out over both lines at once
    bool hasSecondTaker = false; // after a substitution at a set piece, another footballer took it

private:
    bool mWasLive = false;
    int mTaker = -1;
};

uint32_t GetHash(const MatchRecord& inRecord) {
    SimulationManager replay(inRecord.MakeSaveData());
    while (!FixedMatch::IsOver(replay.GetMatch()))
        FixedMatch::MoveClock(replay);
    return FixedMatch::GetHash(replay.GetMatch());
}

class FixedMatchTest : public testing::Test {
protected:
    static void SetUpTestSuite() {
        Log::SetFilter([](Log::Kind inKind) { return inKind != Log::Kind::Information; });
    }
    static void TearDownTestSuite() { Log::SetFilter(nullptr); }
};

TEST_F(FixedMatchTest, ComesOutTheSame) {
    RareMoments moments;
    SimulatedMatch match = FixedMatch::Play(FixedMatch::Way::InOneGo, FixedMatch::ReadInputs(),
                                            [&](const HighlightFrameData& inFrame) { moments.See(inFrame); });
    EXPECT_EQ(FixedMatch::GetHash(match), hash);
    // These have to occur, so that the hash covers them.
    EXPECT_TRUE(moments.isPastCorner);
    EXPECT_TRUE(moments.hasSecondTaker);
    for (MatchEvent event : {MatchEvent::Goal, MatchEvent::RedCard, MatchEvent::MinorInjury})
        EXPECT_GT(match.GetMatchEventCount(0, Fix::MaxValue, event) +
                      match.GetMatchEventCount(1, Fix::MaxValue, event),
                  0)
            << NameOf(event);
    EXPECT_EQ(match.GetMatchEventCount(1, Fix::MaxValue, MatchEvent::Substitution), 2);
}

TEST_F(FixedMatchTest, ComesOutTheSameWithLateOrders) {
    EXPECT_EQ(FixedMatch::GetHash(FixedMatch::Play(FixedMatch::Way::Rewound)), hash);
}

// An order that arrives late can't change the frame of its own moment any more, so an order that is known
// from the start must not count there either.
TEST_F(FixedMatchTest, AnOrderComesAfterTheFrameOfItsMoment) {
    auto inputs = FixedMatch::ReadInputs();
    auto play = [&](int inFrame, bool inIsLate) {
        SimulationManager manager(std::make_shared<MatchHighlightSaveData>(inputs));
        auto change = FixedMatch::MakeOrder<SubstitutionOrder>(0, SimulatedMatch::GetTimeStamp(inFrame));
        change->targetDatabaseID = 8;
        change->newDatabaseID = 19;
        for (bool isAdded : {!inIsLate, true}) {
            if (isAdded && !manager.GetSaveData().strategyOrderController.GetOrderCount<SubstitutionOrder>(0))
                manager.AddOrder(change, false);
            while (manager.GetMatch().frames.Size() < inFrame + 200)
                FixedMatch::MoveClock(manager);
        }
        return manager.GetMatch();
    };
    // Substitutes come on when a set piece goes from one step to the next.
    int tried = 0, step = -1;
    SimulatedMatch match = play(2500, true);
    for (int frame = 1; frame < 2500; frame++) {
        const FramePtr& data = match.frames[frame].data;
        auto* setPiece = data ? dynamic_cast<const SetPieceState*>(&*data->playState) : nullptr;
        if (int before = std::exchange(step, setPiece ? Number(setPiece->state) : -1); step == before)
            continue;
        SimulatedMatch early = play(frame, false), late = play(frame, true);
        ASSERT_EQ(early.frames[frame + 199].randomSampleAmount, late.frames[frame + 199].randomSampleAmount)
            << frame;
        tried++;
    }
    EXPECT_GT(tried, 5);
}

TEST_F(FixedMatchTest, ComesOutTheSameFromItsHighlightFile) {
    Files::SetDataFolder("build/test-data/FixedMatch");
    MatchRecord record;
    record.inputs = FixedMatch::ReadInputs();
    StrategyOrderController orders;
    for (const auto& order : FixedMatch::MakeOrders())
        orders.AddOrder(order, true);
    record.SetOrders(orders);
    HighlightFileManager().Save("match.sav", std::move(record)); // its destructor waits for the file

    auto file = HighlightFileManager().GetHighlight("match.sav");
    ASSERT_TRUE(file);
    EXPECT_EQ(GetHash(file->saveData), hash);
}

// Recorded before the rules had version numbers, with situations that later rules forbid: a ball that leaves
// the ground, one that lies beside the goal after it has gone in, free kicks without their takers, offside
// from a throw-in.
TEST_F(FixedMatchTest, OldRecordingsKeepTheirRules) {
    struct Case {
        const char* name;
        uint32_t hash;
    } cases[] = {{"Ground", 0xd87a52d3}, {"Post", 0x2a33b189}, {"ThrowIn", 0xcf1638ed}};
    for (const Case& test : cases) {
        auto file = Files::Read(fmt::format("tests/match/recordings/{}.sav", test.name));
        EXPECT_EQ(GetHash(MatchRecord::FromBytes(file.value())), test.hash) << test.name;
    }
}

TEST_F(FixedMatchTest, ComesOutTheSameInTheOptimisedBuild) {
    const char* folder = std::getenv("RELEASE");
    ASSERT_TRUE(folder) << "started without ./test";
    FILE* output = popen((std::string(folder) + "/bench match_hash").c_str(), "r");
    uint32_t other = 0;
    ASSERT_EQ(std::fscanf(output, "%u", &other), 1);
    EXPECT_EQ(pclose(output), 0);
    EXPECT_EQ(other, hash);
}

}
