/*
 * Appends events and supports rewinding: a change first saves a copy of the event, and a rewind
 * puts it back.
 */
#include "match/engine/MatchEvents.h"

SimulationData& MatchEvents::Add(SimulationData inEvent) {
    inEvent.index = mEvents.Size();
    return mEvents.Add(std::move(inEvent));
}

SimulationData& MatchEvents::Change(int inIndex, Fix inTimeStamp) {
    mChanged.push_back({inTimeStamp, mEvents[inIndex]});
    return mEvents.Change(inIndex);
}

void MatchEvents::RemoveNewerThan(Fix inTimeStamp) {
    // Newest first, so an event changed twice regains its oldest undone copy. Cutting first could
    // remove an index still needed here.
    for (; !mChanged.empty() && mChanged.back().changedTimeStamp > inTimeStamp; mChanged.pop_back())
        mEvents.Change(mChanged.back().event.index) = std::move(mChanged.back().event);
    int size = mEvents.Size();
    while (size > 0 && mEvents[size - 1].timeStamp > inTimeStamp)
        size--;
    mEvents.Cut(size);
}
