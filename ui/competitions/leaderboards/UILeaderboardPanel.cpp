/*
 * Fills the grid with one table and decides whether the user's separate row is needed. Setup
 * remembers which list row is the user's, and LateStep keeps checking that row against the scroll
 * view.
 */
#include "ui/competitions/leaderboards/UILeaderboardPanel.h"

#include "backend/PlayfabAccountManager.h"
#include "career/App.h"
#include "platform/ui/ScrollView.h"
#include "ui/framework/GridList.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UILeaderboardPanel)

void UILeaderboardPanel::Setup(const LeaderboardTables::Entries& inEntries,
                               const LeaderboardTables::Entry& inOwn,
                               LeaderboardManager::LeaderboardType inType) {
    // Rows are reused, so those beyond the end of a shorter table would otherwise stay visible.
    grid->HideAllEntries();
    mOwnRow = nullptr;
    for (size_t i = 0; inEntries && i < inEntries->size(); i++) {
        auto* row = grid->GetOrCreateItem<UILeaderBoardEntry>(static_cast<int>(i));
        row->Setup((*inEntries)[i], inType);
        if (row->GetPlayfabID() == App::instance->playfabAccountManager->clientPlayfabID) mOwnRow = row;
    }
    mHasOwn = inOwn.has_value();
    playerEntry->Setup(inOwn, inType);
    GameUtility::SetActive(emptyContainer, !inEntries || inEntries->empty());
}

void UILeaderboardPanel::LateStep() {
    // A user placed below the listed rows has an entry but no mOwnRow, so the separate row stays
    // up.
    playerContainer->SetActive(mHasOwn && !(mOwnRow && mOwnRow->IsInSight(*scroll)));
}
