#pragma once
// A finished season in a star league, which lasts a month. The backend forgets it when it pays the reward, so
// it is kept on the device until the user has seen the result, also after a restart.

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

    // For the user who is logged in. Empty if there is nothing to show.
    static std::optional<EndedStarSeason> Load();
    void Keep() const;
    static void Forget();
};
