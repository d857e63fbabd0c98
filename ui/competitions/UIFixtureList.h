#pragma once

#include "platform/scene/Component.h"

class GridList;

// The matches of the user's club in its career league, in their order.
class UIFixtureList : public Component {
public:
    COMPONENT(UIFixtureList, Component, entries, upcomingCount)

    Required<GridList> entries; // of UIFixtureEntry
    int32_t upcomingCount = 0;  // only so many, from the next one on; 0: the whole season

    void Setup();
    int32_t ShownCount() const { return mShownCount; }
    int32_t NextIndex() const { return mNextIndex; } // in the list; its length when all are played

private:
    int32_t mShownCount = 0;
    int32_t mNextIndex = 0;
};
