/*
 * Draws prizes for many accounts and compares how often each place on the wall is hit with the
 * chance that the wall gives it, for the free and the premium wall.
 */
#include "economy/PrizeShot.h"
#include "club/FootballerDatabase.h"
#include "economy/FreeRewardUserData.h"
#include "server/Rules.h"

#include <gtest/gtest.h>

#include <map>
#include <set>

// For any account, prizes come as often as the wall says. What exactly a prize holds is drawn independently.
TEST(PrizeShotTest, EachPrizeComesAsOftenAsTheWallSays) {
    // Enough for the tolerance below: the standard deviation of a share is at most 0.0036 here,
    // and 0.012 is more than three times that.
    constexpr int shots = 20'000;
    Rules rules;
    auto& databases = rules.databases;
    FreeRewardUserData data;
    for (bool isPremium : {false, true}) {
        std::map<size_t, int> hits; // by place on the wall
        std::map<size_t, std::set<int32_t>> prizes;
        std::set<int32_t> footballers;
        std::vector<const PrizeShot::Prize*> wall;
        for (int i = 0; i < shots; i++) {
            // Only the account changes from shot to shot, so it alone varies the draw. The product
            // is an int and would overflow once i went above 27,610.
            std::string account = fmt::format("{:016X}", i * 77'777);
            wall = PrizeShot::GetWall(*databases.prizeShotRewardDatabase, isPremium, 3, account, data);
            const PrizeShot::Prize* prize = PrizeShot::Draw(wall, account, data);
            // Draw returns one of the wall's own pointers, so its place is found by identity.
            auto place = static_cast<size_t>(std::ranges::find(wall, prize) - wall.begin());
            hits[place]++;
            prizes[place].insert(prize->ID);
            if (auto* footballer =
                    PrizeShot::GetFootballer(*prize, *databases.footballerDatabase, account, data))
                footballers.insert(footballer->id);
        }
        ASSERT_EQ(wall.size(), 6u);
        for (size_t i = 0; i < wall.size(); i++)
            EXPECT_NEAR(hits[i] / double(shots), PrizeShot::GetChance(wall, *wall[i]), 0.012) << i;
        EXPECT_EQ(prizes[4].size(), isPremium ? 2u : 1u) << "one of two kinds of packs";
        auto isOffered = [](auto& footballer) { return Number(footballer.packTier) == 7; };
        auto offered = std::ranges::count_if(databases.footballerDatabase->data, isOffered);
        // Each footballer of that tier must turn up at least once on the premium wall, and none on
        // the free one.
        EXPECT_EQ(static_cast<int64_t>(footballers.size()), isPremium ? offered : 0);
    }
}
