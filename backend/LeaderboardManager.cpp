#include "backend/LeaderboardManager.h"

const PlayerProfileModel* LeaderboardTables::GetProfileForUser(std::string_view inPlayfabID) const {
    for (const Entries* table :
         {&reputationEntries, &reputationWeeklyEntries, &reputationHOFEntries, &friendsReputationEntries,
          &fansEntries, &friendsFansEntries, &stadiumLikesEntries})
        for (const PlayerLeaderboardEntry& entry : *table)
            if (entry.playfabID == inPlayfabID && entry.profile) return &*entry.profile;
    return nullptr;
}
