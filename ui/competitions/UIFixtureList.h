#pragma once

#include "platform/scene/Component.h"

class GridList;
class Rectangle;

// The matches of the user's club in its career league, in their order.
class UIFixtureList : public Component {
public:
    COMPONENT(UIFixtureList, Component, entries, shownCount)

    Required<GridList> entries; // of UIFixtureEntry
    int32_t shownCount = 0;     // only so many: the next ones, or else the last; 0: the whole season

    void Setup();
    bool IsEmpty() const;
    const Rectangle* FindLastPlayed() const; // its row; null before the first match

private:
    int32_t mPlayedCount = 0; // of those in the list
};
