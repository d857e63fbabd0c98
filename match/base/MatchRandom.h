#pragma once
// The only source of chance in a match. Draws are counted, so that a rewound match goes on with the same
// numbers as before; a match played again from its seed and orders also draws the same ones.

#include "match/base/Fix.h"
#include "platform/base/SeededRandom.h"

class MatchRandom : public SeededRandom {
public:
    explicit MatchRandom(int32_t inSeed) : SeededRandom(inSeed) {}

    // Each of these draws one number.
    Fix GetRandom01() { return Fix::FromFloat(NextDouble()); } // below 1
    bool GetCoinFlip() { return GetRandom01() <= 0.5; }
    int GetRandomNegativeOrPositive() { return GetCoinFlip() ? 1 : -1; }
    // 0 to `inCount` - 1; the first and the last come up half as often as the others.
    int GetRandomIndex(int inCount);

    int64_t SampleCount() const { return mSampleCount; }
    // Skips this many numbers.
    void UpdateSamples(int64_t inSampleCount);

    // While locked, a draw throws: a frame that is only being copied must not use chance.
    void SetLocked(bool inLocked) { mIsLocked = inLocked; }

protected:
    double Sample() override;

private:
    int64_t mSampleCount = 0;
    bool mIsLocked = false;
};
