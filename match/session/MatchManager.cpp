#include "match/session/MatchManager.h"

#include "club/Team.h"

int MatchManager::GetTeamID(const Team& inTeam) const {
    for (size_t i = 0; i < teams.size(); i++)
        if (teams[i].get() == &inTeam) return static_cast<int>(i);
    return -1;
}
