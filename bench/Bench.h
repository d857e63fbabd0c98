#pragma once
// Speed figures. Each subject is one file that registers itself:
//
//     BENCH(base) {
//         Bench::Time("hash", [] { return Text::Hash("John Smith"); });
//     }
//
// `bench base` then prints one line for each figure: its name, the value and the unit.

#include <algorithm>
#include <benchmark/benchmark.h>
#include <chrono>
#include <limits>
#include <string_view>

namespace Bench {

bool Enter(std::string_view inSubject, void (*inMeasure)());

void Print(std::string_view inFigure, double inValue, std::string_view inUnit);

// Nanoseconds that one call takes: the quickest of several rounds, since other programs can only slow it
// down.
template <class Work> double Measure(Work inWork) {
    using Clock = std::chrono::steady_clock;
    constexpr std::chrono::duration<double, std::nano> leastRound = std::chrono::milliseconds(20);
    auto takenBy = [&](int64_t calls) {
        auto start = Clock::now();
        for (int64_t i = 0; i < calls; i++)
            benchmark::DoNotOptimize(inWork());
        return std::chrono::duration<double, std::nano>(Clock::now() - start);
    };
    int64_t calls = 1;
    while (takenBy(calls) < leastRound)
        calls *= 2;
    double best = std::numeric_limits<double>::max();
    for (int round = 0; round < 10; round++)
        best = std::min(best, takenBy(calls).count() / static_cast<double>(calls));
    return best;
}
template <class Work> void Time(std::string_view inFigure, Work inWork) {
    Print(inFigure, Measure(inWork), "ns");
}

}

#define BENCH(Subject)                                                                                       \
    static void Measure_##Subject();                                                                         \
    [[maybe_unused]] static const bool entered_##Subject = Bench::Enter(#Subject, Measure_##Subject);        \
    static void Measure_##Subject()
