#pragma once
// All events of a match, in the order in which they happened.

#include "match/base/SharedList.h"
#include "match/engine/SimulationData.h"

class MatchEvents {
public:
    const SharedList<SimulationData>& GetList() const { return mEvents; }
    const SimulationData& operator[](int inIndex) const { return mEvents[inIndex]; }

    SimulationData& Add(SimulationData inEvent);
    // For what turns out later, such as whether a pass arrived. A rewound match gets back the event as it
    // was.
    SimulationData& Change(int inIndex, Fix inTimeStamp);
    void RemoveNewerThan(Fix inTimeStamp);

private:
    struct Earlier {
        Fix changedTimeStamp;
        SimulationData event;
    };

    SharedList<SimulationData> mEvents;
    std::vector<Earlier> mChanged;
};
