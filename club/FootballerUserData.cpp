/*
 * Averages the latest match ratings; the check for none avoids dividing by zero.
 */
#include "club/FootballerUserData.h"

#include <numeric>

RECORD_TYPE(FootballerUserData)

float FootballerUserData::GetAverageRating() const {
    if (rHist.empty()) return 0;
    return std::accumulate(rHist.begin(), rHist.end(), 0.0f) / static_cast<float>(rHist.size());
}
