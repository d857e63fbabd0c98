#pragma once

#include "app/BaseGameManager.h"
#include "platform/kits/backend/BackendTypes.h"

struct LeaderboardTables {
    using Entries = std::vector<PlayerLeaderboardEntry>;

    Entries reputationEntries;
    Entries reputationWeeklyEntries;
    Entries reputationHOFEntries;
    Entries friendsReputationEntries;
    Entries fansEntries;
    Entries friendsFansEntries;
    Entries stadiumLikesEntries;

    // From the first of the tables that has one; null if none has.
    const PlayerProfileModel* GetProfileForUser(std::string_view inPlayfabID) const;
};

class LeaderboardManager : public BaseGameManager {
public:
    void OnStart() override {
        BaseGameManager::OnStart();
        SetReady(true);
    }

    LeaderboardTables leaderboardTables;
};
