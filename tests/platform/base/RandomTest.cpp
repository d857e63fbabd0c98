/*
 * Pins the exact numbers of the seeded generator, and the ranges, odds and shuffles built on it.
 * Tests that count draws run two generators from the same seed and compare their next number. Code
 * that takes one draw more or fewer would shift what follows, so the count matters as much as the
 * result.
 */
#include "platform/base/RandomUtility.h"

#include <gtest/gtest.h>
#include <map>

namespace {

// The values are out of order and have gaps, so a random pick has to go by the entries and not by
// a range of numbers.
ENUM(Side, Left = 3, Right = -1, Centre = 0)

std::vector<double> Draws(int32_t inSeed, int inCount) {
    SeededRandom generator(inSeed);
    std::vector<double> draws;
    for (int i = 0; i < inCount; i++)
        draws.push_back(generator.NextDouble());
    return draws;
}

}

// Matches, faces and bots of every player depend on these numbers.
TEST(RandomTest, ASeedGivesItsNumbersForGood) {
    struct Case {
        int32_t seed;
        std::vector<int32_t> first; // out of 2147483647
    };
    const Case cases[] = {
        {0, {1559595546, 1755192844, 1649316166}},
        {42, {1434747710, 302596119, 269548474}},
        {INT32_MAX, {1559595546, 1755192844, 1649316172}},
    };
    for (const Case& row : cases) {
        auto draws = Draws(row.seed, 3);
        // Compared exactly: multiplying by the reciprocal can differ from a division in the last
        // bit.
        for (size_t i = 0; i < 3; i++)
            EXPECT_EQ(draws[i], row.first[i] * (1.0 / INT32_MAX)) << row.seed;
    }
    EXPECT_EQ(Draws(0, 1)[0], 0.7262432699679598);
    EXPECT_EQ(Draws(1, 1)[0], 0.24866858415709278);
    EXPECT_EQ(Draws(58, 1)[0], 0.02691149293766892);
    // The sign of a seed is ignored. INT32_MIN has no positive counterpart and counts as
    // INT32_MAX.
    EXPECT_EQ(Draws(-5, 60), Draws(5, 60));
    EXPECT_EQ(Draws(INT32_MIN, 60), Draws(INT32_MAX, 60));

    const double accounts[] = {.7262, .2487, .7711, .2935, .8159, .3384, .8608, .3832,
                               .9056, .4281, .9505, .4729, .9953, .5178, .0402};
    // The table has four decimals, hence a tolerance of half the last one.
    for (int seed = 0; seed < 15; seed++)
        EXPECT_NEAR(Draws(seed, 1)[0], accounts[seed], 0.00005);

    // In thousandths, as matches draw them.
    const int thousandths[] = {66, 70, 774, 511, 797, 827};
    auto draws = Draws(12345, 6);
    for (size_t i = 0; i < 6; i++)
        EXPECT_EQ(static_cast<int>(draws[i] * 1000), thousandths[i]);
}

TEST(RandomTest, WholeNumbersStayInTheirRange) {
    SeededRandom generator(7);
    EXPECT_EQ(generator.Next(0), 0);
    // An empty range gives its lower end; a reversed one throws.
    EXPECT_EQ(generator.Next(4, 4), 4);
    EXPECT_THROW(generator.Next(-1), std::out_of_range);
    EXPECT_THROW(generator.Next(5, 4), std::out_of_range);
    for (int i = 0; i < 100; i++) {
        // The width of this range, 4,294,967,295, doesn't fit in int32_t, so it must be computed
        // in a wider type.
        int32_t any = generator.Next(INT32_MIN, INT32_MAX);
        EXPECT_LT(any, INT32_MAX);
    }
}

TEST(RandomTest, RangesHaveTheirOwnOdds) {
    SeededRandom generator(1);
    // This generator is shared, so it is seeded here to make the counts repeatable.
    EngineRandom::Seed(1);
    std::map<int32_t, int> halfEnds, uniform;
    std::map<Side, int> sides;
    for (int i = 0; i < 30'000; i++) {
        halfEnds[RandomUtility::GetRandomRange(0, 2, generator)]++;
        uniform[EngineRandom::Range(0, 3)]++;
        sides[RandomUtility::GetRandomEnum<Side>(generator)]++;
    }
    EXPECT_EQ(halfEnds.size(), 3u);
    // Both ends of GetRandomRange can come up, but with half the share of the values between:
    // about 7,500, 15,000 and 7,500 of 30,000. EngineRandom::Range leaves out its upper end and
    // gives each value the same share.
    EXPECT_NEAR(halfEnds[0], 7'500, 400);
    EXPECT_NEAR(halfEnds[1], 15'000, 400);
    EXPECT_EQ(uniform.size(), 3u);
    for (auto [value, count] : uniform)
        EXPECT_NEAR(count, 10'000, 400) << value;
    EXPECT_EQ(sides.size(), 3u);
    for (auto [value, count] : sides)
        EXPECT_NEAR(count, 10'000, 400) << NameOf(value);

    EXPECT_EQ(RandomUtility::GetRandomRange(5, 5), 5);
    // Adding one to the upper end to include it would overflow here.
    EXPECT_EQ(RandomUtility::GetRandomRange(INT32_MAX, INT32_MAX), INT32_MAX);
    EXPECT_EQ(RandomUtility::GetRandomRange(2.0f, 2.0f), 2);
    // With the upper end left out, nothing remains to choose from, unlike in the ranges above.
    EXPECT_THROW(EngineRandom::Range(3, 3), std::out_of_range);
    EXPECT_THROW(GameUtility::GetRandomElement(std::vector<int>()), std::out_of_range);
}

TEST(RandomTest, AListIsShuffledWithOneDrawAnElement) {
    std::vector<int> list = {1, 2, 3, 4, 5, 6, 7};
    SeededRandom generator(3), counted(3);
    GameUtility::RandomiseList(list, generator);
    EXPECT_NE(list, (std::vector{1, 2, 3, 4, 5, 6, 7}));
    // Seven draws for seven elements, the last one included. ExtensionMethodsUtility's Shuffle
    // takes one fewer.
    for (size_t i = 0; i < list.size(); i++)
        counted.NextDouble();
    EXPECT_EQ(generator.NextDouble(), counted.NextDouble());

    // The same seed and starting order must give the same result again.
    std::vector<int> again = {1, 2, 3, 4, 5, 6, 7};
    SeededRandom same(3);
    GameUtility::RandomiseList(again, same);
    EXPECT_EQ(again, list);
}
