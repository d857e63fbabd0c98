#pragma once
// The generator whose numbers follow from a seed, on every device and in every build: matches, faces, bots
// and landscapes hang on them. What may differ from run to run draws from the sources in RandomUtility.h
// instead.

#include <array>
#include <cstdint>

class SeededRandom {
public:
    // A seed and its negative give the same numbers.
    explicit SeededRandom(int32_t inSeed);
    // Seeded from the clock, and different for each that is made.
    static SeededRandom FromClock();
    virtual ~SeededRandom() = default;

    double NextDouble() { return Sample(); } // 0 to below 1
    int32_t Next(int32_t inMax);             // 0 to below the maximum
    int32_t Next(int32_t inMin, int32_t inMax);

protected:
    // The one draw behind each of the operations above.
    virtual double Sample() { return NextInternal() * (1.0 / INT32_MAX); }

private:
    int32_t NextInternal();

    std::array<int32_t, 56> mState{}; // from 1
    int32_t mFirst = 0;
    int32_t mSecond = 21;
};
