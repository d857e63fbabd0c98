#pragma once
// A month among the stars that is over. The backend forgets it as it pays for it, so it is kept on the device
// until the user has seen what it has brought, also after a restart.

#include "platform/base/Record.h"

#include <memory>
#include <optional>
#include <string>

struct PlayerStats;

struct EndedStarSeason {
    std::string playfabID;
    int32_t leagueID = 0; // the highest one of the month
    std::shared_ptr<PlayerStats> stats;
    RECORD(EndedStarSeason, playfabID, leagueID, stats)

    // Of the user who is logged in. None if there is nothing to see.
    static std::optional<EndedStarSeason> Load();
    void Keep() const;
    static void Forget();
};
