#include "backend/TeamCacheManager.h"

#include "club/Team.h"

std::shared_ptr<Team> TeamCacheManager::GetCachedTeam(std::string_view inPlayfabID) const {
    for (const std::shared_ptr<Team>& team : teamCache)
        if (team->GetPlayfabID() == inPlayfabID) return team;
    return nullptr;
}
