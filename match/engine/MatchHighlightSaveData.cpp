#include "match/engine/MatchHighlightSaveData.h"

#include <limits>

const uint32_t MatchHighlightSaveData::version = 1911864275;

// Members are set in order of declaration, so inputs must stay declared above random, which reads
// its seed.
MatchHighlightSaveData::MatchHighlightSaveData(std::shared_ptr<const MatchInputs> inInputs)
    : inputs(std::move(inInputs)), random(inputs->randomSeed) {
    float highest = 0, lowest = std::numeric_limits<float>::max(), sum = 0;
    int count = 0;
    for (const MatchClub& club : inputs->clubs) {
        for (const MatchFootballer& footballer : club.footballers) {
            highest = std::max(highest, footballer.overall);
            // Zeros may enter the maximum, where they change nothing, but not the rest: 60, 0 and
            // 80 give a lowest of 60 and an average of 70.
            if (footballer.overall == 0) continue;
            lowest = std::min(lowest, footballer.overall);
            sum += footballer.overall;
            count++;
        }
    }
    // Throws where nobody has an overall: such clubs cannot play.
    mHighestOverall = Fix::FromFloat(highest);
    mLowestOverall = Fix::FromFloat(lowest);
    mAverageOverall = Fix::FromFloat(sum / static_cast<float>(count));
}
