#pragma once
// Gives the same numbers for the same seed, on every device and in every build: matches, faces, bots and
// landscapes depend on that. For numbers that may differ from run to run see RandomUtility.h.

#include <array>
#include <cstdint>

class SeededRandom {
public:
    // A seed and its negative give the same numbers.
    explicit SeededRandom(int32_t inSeed);
    // Seeded from the clock, and different each time.
    static SeededRandom FromClock();
    virtual ~SeededRandom() = default;

    double NextDouble() { return Sample(); } // 0 to below 1
    int32_t Next(int32_t inMax);             // 0 to below the maximum
    int32_t Next(int32_t inMin, int32_t inMax);

protected:
    // All of the operations above draw from this one.
    virtual double Sample() { return NextInternal() * (1.0 / INT32_MAX); }

private:
    int32_t NextInternal();

    std::array<int32_t, 56> mState{}; // used from index 1 on
    int32_t mFirst = 0;
    int32_t mSecond = 21;
};
