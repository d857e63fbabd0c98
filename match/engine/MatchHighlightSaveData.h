#pragma once
// One match while it is simulated: what it started from, its orders, its chance and what has happened. From
// the first two alone it can be played again.

#include "match/base/MatchClub.h"
#include "match/base/MatchRandom.h"
#include "match/engine/MatchEvents.h"
#include "match/engine/StrategyOrderController.h"

class MatchHighlightSaveData {
public:
    // The hash of one fixed match. Matches are saved as what they started from: once the simulation gives
    // another hash, those saved before don't come out as they were played.
    static const uint32_t version;

    explicit MatchHighlightSaveData(std::shared_ptr<const MatchInputs> inInputs);

    const std::shared_ptr<const MatchInputs> inputs;
    StrategyOrderController strategyOrderController;
    MatchRandom random;
    MatchEvents highlightData;

    // Over the footballers of both clubs. Those without an overall don't count.
    Fix GetHighestOverall() const { return mHighestOverall; }
    Fix GetLowestOverall() const { return mLowestOverall; }
    Fix GetAverageOverall() const { return mAverageOverall; }

private:
    Fix mHighestOverall, mLowestOverall, mAverageOverall;
};
