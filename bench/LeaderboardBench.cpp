/*
 * Fills a store on disk with a month of scores and times two reads through Leaderboard::Get: ten
 * rows around one user, and the first 64. The date is fixed, and both the stored month and the
 * reads derive from it, so they speak of the same version of the board. Store and files live only
 * as long as the benchmark.
 */
#include "bench/Bench.h"
#include "bench/Frames.h"

#include "platform/base/SeededRandom.h"
#include "server/Bots.h"
#include "server/Leaderboard.h"
#include "server/Rules.h"
#include "server/Store.h"

#include <filesystem>

// The page around a user among a million players.
BENCH(leaderboard) {
    std::string path = std::filesystem::temp_directory_path() / fmt::format("leaderboard-{}.db", getpid());
    Rules rules;
    Bots bots(rules);
    std::string user;
    const DateTime now(2026, 3, 20);
    {
        Store store(path);
        store.Open();
        SeededRandom random(1);
        // All rows are written inside one Change instead of a million separate ones. The filling
        // is not part of any figure.
        store.Change([&] {
            constexpr int players = 1'000'000;
            int32_t month = Leaderboard::GetVersion("XPMonthly", now);
            for (int i = 0; i < players; i++) {
                // Multiplying by an odd number modulo 2^64 never gives two players the same id,
                // and it scatters the ids instead of adding them in rising order. After the loop,
                // user holds the last id, which both requests then use.
                user = fmt::format("{:016X}", static_cast<uint64_t>(i) * 0x9E3779B97F4A7C15);
                // A million players share about 6000 different scores, roughly 167 for each, so
                // ties are common.
                store.SetStatistic(user, "XPMonthly", month, random.Next(6000));
            }
        });
        GetLeaderboardRequest request{
            .statisticName = "XPMonthly", .maxResultsCount = 10, .aroundPlayfabID = user};
        Bench::Print("leaderboard.around_ms",
                     Frames::BestMilliseconds(20,
                                              [&] {
                                                  store.Read([&] {
                                                      return Leaderboard::Get(request, user, store, bots,
                                                                              rules, now);
                                                  });
                                              }),
                     "ms");
        request.aroundPlayfabID = {};
        request.maxResultsCount = 64;
        Bench::Print("leaderboard.top_ms",
                     Frames::BestMilliseconds(20,
                                              [&] {
                                                  store.Read([&] {
                                                      return Leaderboard::Get(request, user, store, bots,
                                                                              rules, now);
                                                  });
                                              }),
                     "ms");
    }
    // Comes after the store's block, so that the database is no longer open when its files are
    // removed.
    for (const char* ending : {"", "-wal", "-shm"})
        std::filesystem::remove(path + ending);
}
