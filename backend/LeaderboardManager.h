#pragma once

#include "app/BaseGameManager.h"
#include "platform/kits/backend/BackendTypes.h"

#include <functional>

struct LeaderboardTables {
    using Entries = std::vector<PlayerLeaderboardEntry>;
    using OwnEntry = std::optional<PlayerLeaderboardEntry>; // the user's, wherever he stands

    Entries reputationEntries;
    Entries reputationWeeklyEntries;
    Entries reputationHOFEntries;
    Entries friendsReputationEntries;
    Entries fansEntries;
    Entries friendsFansEntries;
    Entries stadiumLikesEntries;
    OwnEntry playerFansEntry, playerStadiumLikesEntries;

    // From the first of the tables that has one; null if none has.
    const PlayerProfileModel* GetProfileForUser(std::string_view inPlayfabID) const;
};

class LeaderboardManager : public BaseGameManager {
public:
    void OnStart() override {
        BaseGameManager::OnStart();
        SetReady(true);
    }

    // The clubs with the most fans, and those whose grounds are liked most. While it runs a second call fails at
    // once.
    void GetLeaderboardsAsync(std::function<void(bool isDone)> inHandler);
    bool IsRunning() const { return mOutstanding > 0; }

    LeaderboardTables leaderboardTables;

private:
    struct Board;
    void Ask(const Board& inBoard, bool inForUser);
    void OnAnswer(bool inIsDone);

    std::function<void(bool isDone)> mResultHandler;
    int32_t mOutstanding = 0; // requests
    bool mHasFailed = false;
};
