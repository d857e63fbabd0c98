#include "backend/LeaderboardManager.h"

#include "platform/base/Log.h"
#include "platform/kits/backend/BackendKit.h"

const PlayerProfileModel* LeaderboardTables::GetProfileForUser(std::string_view inPlayfabID) const {
    for (const Entries* table :
         {&reputationEntries, &reputationWeeklyEntries, &reputationHOFEntries, &friendsReputationEntries,
          &fansEntries, &friendsFansEntries, &stadiumLikesEntries})
        for (const PlayerLeaderboardEntry& entry : *table)
            if (entry.playfabID == inPlayfabID && entry.profile) return &*entry.profile;
    return nullptr;
}

struct LeaderboardManager::Board {
    const char* statistic;
    LeaderboardTables::Entries LeaderboardTables::*entries;
    LeaderboardTables::OwnEntry LeaderboardTables::*own;
};

void LeaderboardManager::GetLeaderboardsAsync(std::function<void(bool isDone)> inHandler) {
    static constexpr Board boards[] = {
        {"Fans", &LeaderboardTables::fansEntries, &LeaderboardTables::playerFansEntry},
        {"StadiumLikes", &LeaderboardTables::stadiumLikesEntries, &LeaderboardTables::playerStadiumLikesEntries},
    };
    if (IsRunning()) {
        Log::Warning("The leaderboards are being fetched already");
        return inHandler(false);
    }
    mResultHandler = std::move(inHandler);
    mHasFailed = false;
    mOutstanding = 2 * static_cast<int32_t>(std::size(boards));
    for (const Board& board : boards) {
        Ask(board, false);
        Ask(board, true);
    }
}

void LeaderboardManager::Ask(const Board& inBoard, bool inForUser) {
    constexpr int32_t mostResults = 50;
    GetLeaderboardRequest request{.statisticName = inBoard.statistic,
                                  .maxResultsCount = inForUser ? 1 : mostResults,
                                  .profileConstraints = {.avatarUrl = true, .displayName = true, .locations = true,
                                                         .tags = true}};
    if (inForUser) request.aroundPlayfabID = "";
    BackendKit::Get().GetLeaderboard(
        request,
        [self = Ref(*this), board = &inBoard, inForUser](const GetLeaderboardResult& result) {
            if (!self) return;
            if (!inForUser)
                self->leaderboardTables.*board->entries = result.leaderboard;
            else if (!result.leaderboard.empty())
                self->leaderboardTables.*board->own = result.leaderboard.front();
            self->OnAnswer(true);
        },
        [self = Ref(*this)](const PlayFabError&) {
            if (self) self->OnAnswer(false);
        });
}

void LeaderboardManager::OnAnswer(bool inIsDone) {
    mHasFailed |= !inIsDone;
    if (--mOutstanding > 0) return;
    if (auto handler = std::exchange(mResultHandler, nullptr)) handler(!mHasFailed);
}
