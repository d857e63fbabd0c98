#pragma once
// A match from the kick-off to the final whistle, and what a football person asks about it.

#include "match/simulation/SimulationManager.h"

struct PlayedMatch {
    // The same ones in the same order for each match. Of both teams together, if it doesn't say otherwise.
    struct Figure {
        const char* name;
        double value;
    };

    std::vector<Figure> figures;
    std::vector<Figure> faults; // how often it happened what never may
    std::array<int, 2> goals{};
    std::vector<SimulationData> events;
    std::vector<FramePtr> frames; // all of them, if they were to be kept
};

// With the cards and injuries that a match brings, and three changes a side, but without managers: what one
// would ask for are the orders.
PlayedMatch PlayMatch(std::shared_ptr<const MatchInputs> inInputs, bool inKeepFrames = false,
                      const SimulationManager::Orders& inOrders = {});

// Does the work for 0 to inCount - 1, on all cores.
void ForEachMatch(size_t inCount, const std::function<void(size_t)>& inWork);
