/*
 * Simulates a finished match once to its end, then again around wherever the clock is set. Prepare
 * is called until it returns false; it then saves the frames, events and order executions as they
 * were at the end. After that, Calculate either simulates on from the frames it has or lets GoBack
 * restore the saved state first. Until the end is known, Calculate does nothing.
 */
#include "match/simulation/ReplaySimulationManager.h"

#include "match/engine/HighlightFrameData.h"

namespace {

constexpr Fix longestMatch = 120;
constexpr Fix lead = 0.3; // minutes that are ready in front of the clock

}

bool ReplaySimulationManager::Prepare(Fix inMinutes) {
    if (mEnd > 0) return false;
    MatchHighlightData& match = GetFrames();
    Fix made = match.GetMaxTimeStep();
    // The newest frame serves as the clock, so older frames are released while the match is
    // prepared.
    match.Generate(made, made + inMinutes);
    SetMatch(std::make_shared<SimulatedMatch>(match.GetMatch()), Fix::MaxValue);
    Fix end = match.GetFrames().Last().data->halfTimeStamps.secondHalfEnd;
    // The end stays at MaxValue until the second half is over. A match that reaches 120 minutes
    // without one is cut off there.
    if (end == Fix::MaxValue && match.GetMaxTimeStep() < longestMatch) return true;
    mEnd = FixMath::Min(end, match.GetMaxTimeStep());
    // Has to come before Calculate, which publishes the saved events and may go back to the saved
    // frames.
    Keep();
    Calculate();
    return false;
}

float ReplaySimulationManager::GetPrepared01() const {
    constexpr float usualMatch = 95;
    if (mEnd > 0) return 1;
    const auto& frames = GetMatch().frames;
    return frames.IsEmpty()
               ? 0
               : std::min(1.0f, SimulatedMatch::GetTimeStamp(frames.Size() - 1).ToFloat() / usualMatch);
}

void ReplaySimulationManager::Keep() {
    mFrames = GetFrames().GetFrames();
    mEvents = GetSaveData().highlightData;
    // The executions are copied, because the orders themselves are shared and change when the
    // match is simulated again.
    for (const auto& order : *GetSaveData().strategyOrderController.GetOrders())
        mOrders.emplace_back(order, order->GetExecution());
}

void ReplaySimulationManager::Calculate() {
    if (mEnd <= 0) return;
    MatchHighlightData& match = GetFrames();
    Fix now = FixMath::Clamp(Fix::FromFloat(GetCurrentTime()), 0, mEnd);
    const auto& frames = match.GetFrames();
    int shown = SimulatedMatch::GetIndexBefore(now + Fix::Epsilon);
    // If the clock is less than a minute past the newest frame, simulating on is enough and
    // nothing has to be restored.
    bool isThere = shown < frames.Size() ? static_cast<bool>(frames[std::max(0, shown)].data)
                                         : match.GetMaxTimeStep() + 1 > now; // a little further on
    if (!isThere) GoBack(now);
    match.Generate(now, now + lead);
    // Uses the saved events, because those in the save data end at the simulated time after going
    // back.
    SetMatch(std::make_shared<SimulatedMatch>(SimulatedMatch{match.GetFrames(), mEvents.GetList()}),
             Fix::MaxValue);
}

// Goes to the last frame before this time that was kept, which may also mean forwards.
void ReplaySimulationManager::GoBack(Fix inTime) {
    // Events and executions are restored in full first, as the steps below cut them back to the
    // frame that was found.
    GetSaveData().highlightData = mEvents;
    for (const auto& [order, execution] : mOrders)
        order->SetExecution(execution);
    Fix kept = GetFrames().RestoreFrames(mFrames, inTime);
    GetSaveData().strategyOrderController.OnRecalculate(kept.ToFloat());
}
