#pragma once

#include "ui/competitions/leaderboards/UILeaderBoardEntry.h"

class SearchScrollController;

// A long leaderboard that the manager doesn't keep: fetched each time it is shown, and with no more rows than fit.
class UILeaderboardTableWidget : public Component {
public:
    COMPONENT(UILeaderboardTableWidget, Component, leaderboardType, scrollController, loadingContainer,
              playerLeaderBoardEntry)
    LeaderboardManager::LeaderboardType leaderboardType = LeaderboardManager::LeaderboardType::Count;
    Required<SearchScrollController> scrollController; // of UILeaderBoardEntry
    Ref<Object> loadingContainer;
    Required<UILeaderBoardEntry> playerLeaderBoardEntry; // the user's own row

    void SetupLeaderboard();

protected:
    void Enabled() override { SetupLeaderboard(); }

private:
    void OnLeaderboardRetrieved(const GetLeaderboardResult& inResult);
    void OnPlayerLeaderBoardEntryRetrieved(const GetLeaderboardResult& inResult);

    std::vector<PlayerLeaderboardEntry> mResults;
};
