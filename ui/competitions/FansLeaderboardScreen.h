#pragma once

#include "platform/kits/backend/BackendTypes.h"
#include "ui/framework/UIScreen.h"

class GridList;
class Toggle;
class UILeaderBoardEntry;

// All clubs by their fans, or by how many like their grounds.
class FansLeaderboardScreen : public UIScreen {
public:
    COMPONENT(FansLeaderboardScreen, UIScreen, fansToggle, stadiumLikesToggle, grid, stadiumLikesGrid, playerEntry,
              stadiumLikesPlayerEntry, loadingContainer)

    Required<Toggle> fansToggle, stadiumLikesToggle;
    Required<GridList> grid, stadiumLikesGrid;
    Ref<UILeaderBoardEntry> playerEntry, stadiumLikesPlayerEntry; // the user's own
    Ref<Object> loadingContainer;

    void OnEnter() override;
    void SetupScreenForLikes(); // before it is shown

private:
    void SetupTables();
};
