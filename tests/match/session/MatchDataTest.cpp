/*
 * Plays shoot-outs with prepared numbers in place of random ones, and checks who wins a fixture by
 * its score or on penalties. Each shoot-out lists its numbers in the order in which they are
 * drawn, so a calculation that draws once too often or too rarely fails as well.
 */
#include "match/session/MatchData.h"

#include "platform/base/SeededRandom.h"

namespace {

using Shot = PenaltiesData::ShotResult;
using Result = MatchHistory::Result;

// Returns the given numbers instead of random ones.
class Draws : public SeededRandom {
public:
    explicit Draws(std::vector<double> inDraws) : SeededRandom(0), mDraws(std::move(inDraws)) {}
    size_t Left() const { return mDraws.size() - mNext; }

protected:
    // Throws std::out_of_range when the numbers run out, so a draw too many can't go unnoticed.
    double Sample() override { return mDraws.at(mNext++); }

private:
    std::vector<double> mDraws;
    size_t mNext = 0;
};

TEST(MatchDataTest, ShootOuts) {
    // A kick scores if its number is below the side's chance. Otherwise a second number decides
    // how it failed, so "in" stands alone and "out" is followed by another.
    constexpr double in = 0, save = 0.7, miss = 0.8, post = 0.95, out = 0.99;
    struct Case {
        const char* name;
        std::vector<double> draws;
        float awayChance;
        int home, away, kicks;
    } cases[] = {
        {"decided after three each", {in, out, save, in, out, miss, in, out, post}, 0.7f, 3, 0, 6},
        {"level with the last kick but one", {out, miss, in, in, in, in, in, in, in, in, in}, 0.7f, 4, 5, 10},
        {"level after five: one more each",
         {in, in, in, in, in, in, in, in, in, in, in, out, save, 0},
         0.7f,
         6,
         5,
         12},
        {"from the seventh on the better side scores",
         {in, in, in, in, in, in, in, in, in, in, in, in, in, out, save},
         0.6f,
         7,
         6,
         14},
        {"or who is drawn, if they are alike",
         {in, in, in, in, in, in, in, in, in, in, in, in, 0.6, out, save, in, 0},
         0.7f,
         6,
         7,
         14},
    };
    // In the first case 3 to 0 leaves the guests two kicks, so it ends after six. With equal
    // chances one more number is drawn after each round beyond the fifth, which is why those cases
    // end with a 0.
    for (Case& test : cases) {
        SCOPED_TRACE(test.name);
        Draws draws(test.draws);
        PenaltiesData result = PenaltiesData::Calculate(0.7f, test.awayChance, draws);
        EXPECT_EQ(result.GetGoals(true), test.home);
        EXPECT_EQ(result.GetGoals(false), test.away);
        EXPECT_EQ(result.homeShotScored.size() + result.awayShotScored.size(),
                  static_cast<size_t>(test.kicks));
        EXPECT_EQ(result.GetPoints(true), test.home > test.away ? 3 : 0);
        EXPECT_EQ(draws.Left(), 0u);
    }
    // The double lies below 0.73, the bound between a save and a miss, but becomes 0.73f when
    // narrowed.
    Draws justBelow({0.7299999999});
    EXPECT_EQ(PenaltiesData::GetMissedResult(justBelow, false), Shot::Miss) << "as a float it is no less";
}

TEST(MatchDataTest, FixturesAndResults) {
    MatchData match;
    match.x = "1";
    match.y = "7";
    match.ParseIDs({{"1", "ROVERS"}});
    EXPECT_EQ(match.x, "ROVERS");
    EXPECT_EQ(match.y, "7") << "unknown keys stay";
    EXPECT_EQ(match.GetOpponentID("ROVERS"), "7");
    EXPECT_THROW(match.GetResult("ROVERS"), std::logic_error);
    EXPECT_EQ(match.GetWinner(), "");

    match.h = std::make_shared<MatchHistory>();
    match.h->y = match.h->x = 2;
    EXPECT_EQ(match.GetWinner(), "");
    EXPECT_EQ(match.GetResult("ROVERS"), Result::Draw);
    match.h->d = std::make_shared<PenaltiesData>();
    match.h->d->homeShotScored = {Shot::Save, Shot::Goal};
    match.h->d->awayShotScored = {Shot::Goal, Shot::Goal};
    EXPECT_EQ(match.GetWinner(), "7");
    // The score now decides by 3 to 2, so the shoot-out that the guests won by 2 to 1 no longer
    // counts.
    match.h->y = 3;
    EXPECT_EQ(match.GetWinner(), "ROVERS");
    EXPECT_EQ(match.h->GetGoalDifference(false), -1);
}

}
