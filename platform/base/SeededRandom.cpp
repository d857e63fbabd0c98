/*
 * Produces repeatable numbers from a ring of 55 integers: each draw subtracts two entries that lie
 * 21 places apart and stores the difference back in the ring. The constructor fills and stirs the
 * ring from the seed. Both Next overloads scale a draw from Sample to their range.
 */
#include "platform/base/SeededRandom.h"

#include "platform/base/Clock.h"

#include <atomic>
#include <cstdlib>
#include <stdexcept>

namespace {

// Wraps around on overflow. That happens with most seeds, and their numbers depend on it.
int32_t Subtract(int32_t inA, int32_t inB) {
    return static_cast<int32_t>(static_cast<uint32_t>(inA) - static_cast<uint32_t>(inB));
}

}

SeededRandom::SeededRandom(int32_t inSeed) {
    // INT32_MIN has no positive counterpart, so std::abs would overflow on it.
    int32_t last = Subtract(161'803'398, inSeed == INT32_MIN ? INT32_MAX : std::abs(inSeed));
    int32_t next = 1;
    mState[55] = last;
    for (int i = 1; i < 55; i++) {
        // 21 and 55 share no factor, so the indices 21, 42, 8 and so on reach each slot from 1 to
        // 54 once.
        int32_t& slot = mState[21 * i % 55];
        slot = next;
        next = Subtract(last, next);
        if (next < 0) next += INT32_MAX;
        last = slot;
    }
    for (int pass = 0; pass < 4; pass++) {
        for (int i = 1; i < 56; i++) {
            mState[i] = Subtract(mState[i], mState[1 + (i + 30) % 55]);
            if (mState[i] < 0) mState[i] += INT32_MAX;
        }
    }
}

SeededRandom SeededRandom::FromClock() {
    static std::atomic<uint32_t> made = 0;
    auto ticks = static_cast<uint64_t>(Clock::DeviceUtcNow().ticks);
    // The counter separates generators made within the same clock tick.
    return SeededRandom(static_cast<int32_t>(ticks ^ ticks >> 32) ^
                        static_cast<int32_t>(++made * 0x9E3779B9u));
}

int32_t SeededRandom::NextInternal() {
    if (++mFirst == 56) mFirst = 1;
    if (++mSecond == 56) mSecond = 1;
    int32_t result = Subtract(mState[mFirst], mState[mSecond]);
    // INT32_MAX itself would make Sample return 1.
    if (result == INT32_MAX) result--;
    if (result < 0) result += INT32_MAX;
    return mState[mFirst] = result;
}

int32_t SeededRandom::Next(int32_t inMax) {
    if (inMax < 0) throw std::out_of_range("A random number needs a maximum of 0 or more");
    return static_cast<int32_t>(Sample() * inMax);
}

int32_t SeededRandom::Next(int32_t inMin, int32_t inMax) {
    if (inMin > inMax) throw std::out_of_range("A random number's minimum is above its maximum");
    // The distance from INT32_MIN to INT32_MAX doesn't fit in 32 bits.
    int64_t range = static_cast<int64_t>(inMax) - inMin;
    return static_cast<int32_t>(static_cast<int64_t>(Sample() * static_cast<double>(range)) + inMin);
}
