/*
 * Cuts seeded draws down to thousandths and counts them, so that a match can return to the same
 * place in its sequence.
 */
#include "match/base/MatchRandom.h"

#include <cmath>
#include <stdexcept>

double MatchRandom::Sample() {
    if (mIsLocked) throw std::logic_error("Trying to sample while locked");
    mSampleCount++;
    // A thousand different numbers are enough for football.
    auto thousandths = static_cast<int32_t>(SeededRandom::Sample() * 1000);
    return static_cast<float>(thousandths) / 1000.0f;
}

int MatchRandom::GetRandomIndex(int inCount) {
    // For 4 entries a draw of 0.9 gives 2.7, which rounds to index 3.
    float place = static_cast<float>(NextDouble()) * static_cast<float>(inCount - 1);
    return static_cast<int>(std::nearbyint(place));
}

void MatchRandom::UpdateSamples(int64_t inSampleCount) {
    for (int64_t i = 0; i < inSampleCount; i++)
        Sample();
}
