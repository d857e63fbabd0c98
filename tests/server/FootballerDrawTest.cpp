/*
 * Simulates 20,000 footballer draws and compares their shares with those worked out from the
 * footballer tables. Expected and drawn footballers pass through the same counting function, so
 * both results use the same keys.
 */
#include "server/FootballerDraw.h"

#include "club/FootballerDatabase.h"
#include "data/FootballersDesignData.h"
#include "server/Rules.h"

#include <gtest/gtest.h>

#include <map>

// Drawn footballers follow the shares in the tables: by tier, position and look.
TEST(FootballerDrawTest, TwentyThousandFootballersAreAsTheTablesSay) {
    Rules rules;
    const FootballerDraw::Rates rates{{PackTier::Common, 0.7f}, {PackTier::Rare_1, 0.3f}};
    constexpr int draws = 20'000;
    std::map<std::string, float> wanted, seen;
    auto count = [](std::map<std::string, float>& outShares, const FootballerDatabaseEntry& footballer,
                    float share) {
        outShares["tier " + NameOf(footballer.packTier)] += share;
        outShares["position " + NameOf(footballer.preferedPosition.front())] += share;
        outShares["drawn look " + std::to_string(footballer.visualID < 0)] += share;
    };
    for (const auto& [tier, rate] : rates) {
        // A tier's rate is split evenly among its footballers: in a Rare_1 pool of 50, each would
        // add 0.3 / 50 = 0.006.
        auto all = rules.databases.footballerDatabase->GetFootballerDataOfPackTier(tier, {});
        for (const auto* footballer : all)
            count(wanted, *footballer, rate / static_cast<float>(all.size()));
    }
    for (int i = 0; i < draws; i++)
        count(seen,
              *FootballerDraw::Draw(
                  rates, [](auto&) { return true; }, rules),
              1.0f / draws);
    // A key that was never drawn reads as 0 here, so it counts as a deviation of its whole share.
    for (const auto& [what, share] : wanted)
        EXPECT_NEAR(seen[what], share, 0.015f) << what;
}
