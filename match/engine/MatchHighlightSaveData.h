#pragma once
// One match while it is simulated: its inputs, its orders, its random numbers and its events. The inputs and
// orders are enough to play it again.

#include "match/base/MatchClub.h"
#include "match/base/MatchRandom.h"
#include "match/engine/MatchEvents.h"
#include "match/engine/StrategyOrderController.h"

class MatchHighlightSaveData {
public:
    // The hash of one fixed match. Matches are saved as inputs and orders only: once the simulation gives
    // another hash, those saved before would not come out as they were played.
    static const uint32_t version;

    explicit MatchHighlightSaveData(std::shared_ptr<const MatchInputs> inInputs);

    const std::shared_ptr<const MatchInputs> inputs;
    StrategyOrderController strategyOrderController;
    MatchRandom random;
    MatchEvents highlightData;

    // Among the footballers of both clubs. Those without an overall don't count.
    Fix GetHighestOverall() const { return mHighestOverall; }
    Fix GetLowestOverall() const { return mLowestOverall; }
    Fix GetAverageOverall() const { return mAverageOverall; }

private:
    Fix mHighestOverall, mLowestOverall, mAverageOverall;
};
