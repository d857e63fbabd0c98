/*
 * Fills two leaderboards, one by fans and one by stadium likes, from the tables that
 * LeaderboardManager keeps. Entering shows what is there at once; if the user's own fans entry is
 * missing and no request is running, it asks for the tables and fills both lists again.
 */
#include "ui/competitions/FansLeaderboardScreen.h"

#include "app/Game.h"
#include "app/UISetters.h"
#include "backend/LeaderboardManager.h"
#include "ui/competitions/UILeaderBoardEntry.h"
#include "ui/framework/GridList.h"

COMPONENT_TYPE(FansLeaderboardScreen)

namespace {

// Reuses the rows of the list. The user's own row is hidden while there is no entry for it.
void Fill(GridList& outList, const Ref<UILeaderBoardEntry>& outOwn, const LeaderboardTables::Entries& inEntries,
          const LeaderboardTables::OwnEntry& inOwn) {
    outList.HideAllEntries();
    for (const PlayerLeaderboardEntry& entry : inEntries) {
        auto* row = outList.GetOrCreateNextItem<UILeaderBoardEntry>();
        row->GetObject().SetActive(true);
        row->Setup(entry);
    }
    GameUtility::SetActive(outOwn, inOwn.has_value());
    if (outOwn && inOwn) outOwn->Setup(*inOwn);
}

}

// Its group doesn't see to it before it is shown.
void FansLeaderboardScreen::SetupScreenForLikes() {
    fansToggle->SetValue(false);
    stadiumLikesToggle->SetValue(true);
}

void FansLeaderboardScreen::OnEnter() {
    UIScreen::OnEnter();
    SetupTables();
    LeaderboardManager& manager = *Game::instance->leaderboardManager;
    // The user's fans entry stands for both tables: if it is there, nothing is requested.
    bool isMissing = !manager.leaderboardTables.playerFansEntry;
    GameUtility::SetActive(loadingContainer, isMissing);
    if (!isMissing || manager.IsRunning()) return;
    manager.GetLeaderboardsAsync([self = Ref(*this)](bool) {
        // The screen may be gone when the answer comes. The result flag is ignored, so the loading
        // sign goes after a failure too.
        if (!self) return;
        GameUtility::SetActive(self->loadingContainer, false);
        self->SetupTables();
    });
}

void FansLeaderboardScreen::SetupTables() {
    const LeaderboardTables& tables = Game::instance->leaderboardManager->leaderboardTables;
    Fill(*grid, playerEntry, tables.fansEntries, tables.playerFansEntry);
    Fill(*stadiumLikesGrid, stadiumLikesPlayerEntry, tables.stadiumLikesEntries, tables.playerStadiumLikesEntries);
}
