#pragma once
// A match from the kick-off to the final whistle, with the figures that a football expert would ask for.

#include "match/simulation/SimulationManager.h"

struct PlayedMatch {
    // The same figures in the same order for each match; for both teams, unless the name says otherwise.
    struct Figure {
        const char* name;
        double value;
    };

    std::vector<Figure> figures;
    std::vector<Figure> faults; // how often something happened that never may
    std::array<int, 2> goals{};
    std::vector<SimulationData> events;
    std::vector<FramePtr> frames; // all of them, if they were to be kept
};

// With cards, injuries and three substitutions a side, but without managers: `inOrders` can stand for them.
PlayedMatch PlayMatch(std::shared_ptr<const MatchInputs> inInputs, bool inKeepFrames = false,
                      const SimulationManager::Orders& inOrders = {});

// Does the work for 0 to inCount - 1, on all cores.
void ForEachMatch(size_t inCount, const std::function<void(size_t)>& inWork);
