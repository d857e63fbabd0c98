#pragma once

#include "ui/competitions/leaderboards/UILeaderBoardEntry.h"

class GridList;
class ScrollView;

// One table: its rows, and the user's own at the lower edge while that in the list is out of sight.
class UILeaderboardPanel : public Component {
public:
    COMPONENT(UILeaderboardPanel, Component, scroll, grid, playerEntry, playerContainer, emptyContainer)
    Required<ScrollView> scroll;
    Required<GridList> grid; // of UILeaderBoardEntry
    Required<UILeaderBoardEntry> playerEntry;
    Required<Object> playerContainer;
    Ref<Object> emptyContainer;

    void Setup(const LeaderboardTables::Entries& inEntries, const LeaderboardTables::Entry& inOwn,
               LeaderboardManager::LeaderboardType inType);

protected:
    void LateStep() override;

private:
    Ref<UILeaderBoardEntry> mOwnRow;
    bool mHasOwn = false;
};
