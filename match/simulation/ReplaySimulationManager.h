#pragma once
// A match that is over, simulated again from what was saved of it. First it is simulated to its end, so that
// all events are known. From then on the clock may be set to any time: only the frames around it are kept,
// and missing ones are made again.

#include "match/simulation/SimulationManager.h"

class ReplaySimulationManager final : public SimulationManager {
public:
    using SimulationManager::SimulationManager;

    static constexpr Fix minutesEachPicture = 2; // to prepare for each picture; slow phones manage it, too

    // Simulates this many more minutes of the match. False once it is complete.
    bool Prepare(Fix inMinutes);
    float GetPrepared01() const;
    float GetEnd() const { return mEnd.ToFloat(); } // in match minutes, as the clock; 0 until it is known

    // Provides the frames at the clock's time. The events are always complete.
    void Calculate() override;

private:
    void Keep();
    void GoBack(Fix inTime);

    Fix mEnd;
    // As it was at its end
    MatchHighlightData::FrameList mFrames;
    MatchEvents mEvents;
    std::vector<std::pair<std::shared_ptr<BaseStrategyOrder>, BaseStrategyOrder::Execution>> mOrders;
};
