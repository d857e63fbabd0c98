#pragma once

#include "ui/competitions/leaderboards/UILeaderBoardEntry.h"

class SearchScrollController;
class Toggle;

// Long leaderboards that the manager doesn't keep: by money, goals and badges. Each is fetched when it is
// shown, and has no more rows than fit.
class UILeaderboardTableWidget : public Component {
public:
    COMPONENT(UILeaderboardTableWidget, Component, toggles, scrollController, loadingContainer,
              playerLeaderBoardEntry)
    std::vector<Ref<Toggle>> toggles;                  // for each of them
    Required<SearchScrollController> scrollController; // of UILeaderBoardEntry
    Ref<Object> loadingContainer;
    Required<UILeaderBoardEntry> playerLeaderBoardEntry; // the user's own, while that in the list isn't seen

    void SetupLeaderboard();

protected:
    void Created() override;
    void Enabled() override { SetupLeaderboard(); }
    void LateStep() override;

private:
    void OnLeaderboardRetrieved(const GetLeaderboardResult& inResult);
    void OnPlayerLeaderBoardEntryRetrieved(const GetLeaderboardResult& inResult);

    LeaderboardManager::LeaderboardType mType = LeaderboardManager::LeaderboardType::PlayersCash;
    std::vector<PlayerLeaderboardEntry> mResults;
    bool mHasOwn = false;
};
