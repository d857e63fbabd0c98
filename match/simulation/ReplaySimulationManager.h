#pragma once
// A match that is over, simulated once more from what was saved of it. First to its end, so that all that
// happened is known. From then on the clock may be put anywhere: only the frames around it are there, and
// they are made anew where they are missing.

#include "match/simulation/SimulationManager.h"

class ReplaySimulationManager final : public SimulationManager {
public:
    using SimulationManager::SimulationManager;

    static constexpr Fix minutesEachPicture = 2; // that even a slow phone makes between two pictures

    // Makes so many more minutes of the match. False once it is whole.
    bool Prepare(Fix inMinutes);
    float GetPrepared01() const;
    float GetEnd() const { return mEnd.ToFloat(); } // in match minutes, as the clock; 0 until it is known

    // The frames at the clock. All events are there in any case.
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
