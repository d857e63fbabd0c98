#pragma once

#include <memory>
#include <string_view>
#include <vector>

class Team;

// The clubs of other users that have been looked at in this run.
class TeamCacheManager {
public:
    // Null for one that isn't there.
    std::shared_ptr<Team> GetCachedTeam(std::string_view inPlayfabID) const;

    std::vector<std::shared_ptr<Team>> teamCache;
};
