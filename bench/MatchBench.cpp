#include "bench/Bench.h"

#include "match/simulation/ReplaySimulationManager.h"
#include "platform/base/Log.h"
#include "tests/match/FixedMatch.h"

#include <cstring>
#include <fmt/format.h>
#include <malloc.h>

namespace {

double GetMegabytes() {
    auto info = mallinfo2(); // of this thread's memory and of large blocks
    return static_cast<double>(info.uordblks + info.hblkhd) / (1024 * 1024);
}

// How many frames a second there would be if each only copied the last one.
double GetCopiesPerSecond() {
    struct Bytes {
        char bytes[sizeof(HighlightFrameData)];
    };
    std::vector<Bytes> frames(1000);
    size_t next = 0;
    return 1e9 / Bench::Measure([&] {
               const Bytes& previous = frames[next];
               next = (next + 1) % frames.size();
               std::memcpy(&frames[next], &previous, sizeof(Bytes));
               return &frames[next];
           });
}

// From a tap on a past match to its kick-off: first the whole match is simulated, a piece in each frame.
double GetReplayMilliseconds(const std::shared_ptr<const MatchInputs>& inInputs) {
    constexpr double picture = 1000.0 / 60;
    double milliseconds = 0;
    ReplaySimulationManager replay(std::make_shared<MatchHighlightSaveData>(inInputs));
    for (bool isUnderWay = true; isUnderWay;) {
        auto start = std::chrono::steady_clock::now();
        isUnderWay = replay.Prepare(ReplaySimulationManager::minutesEachPicture);
        std::chrono::duration<double, std::milli> passed = std::chrono::steady_clock::now() - start;
        milliseconds += std::max(picture, passed.count());
    }
    return milliseconds;
}

}

// Whole matches, simulated as in the game: always five minutes ahead of the clock.
BENCH(match) {
    auto inputs = FixedMatch::ReadInputs();
    double best = 0, memory = 0;
    for (int round = 0; round < 10; round++) {
        inputs->randomSeed = round;
        double before = GetMegabytes();
        auto start = std::chrono::steady_clock::now();
        SimulationManager manager(std::make_shared<MatchHighlightSaveData>(inputs));
        while (!FixedMatch::IsOver(manager.GetMatch()))
            FixedMatch::MoveClock(manager);
        std::chrono::duration<double> seconds = std::chrono::steady_clock::now() - start;
        best = std::max(best, manager.GetMatch().frames.Size() / seconds.count());
        memory = std::max(memory, GetMegabytes() - before);
    }
    Bench::Print("match.frames_per_second", best, "");
    Bench::Print("match.replay_ready_ms", GetReplayMilliseconds(inputs), "ms");
    Bench::Print("match.copy_per_second", GetCopiesPerSecond(), "");
    Bench::Print("match.memory_mb", memory, "");
}

BENCH(match_hash) {
    Log::SetFilter([](Log::Kind inKind) { return inKind != Log::Kind::Information; });
    fmt::print("{}\n", FixedMatch::GetHash(FixedMatch::Play(FixedMatch::Way::InOneGo)));
}
