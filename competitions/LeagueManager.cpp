#include "competitions/LeagueManager.h"

#include "platform/base/Log.h"

RECORD_TYPE(CompetitionTeamData)
RECORD_TYPE(LeagueTeamData)

const CompetitionTeamData* LeagueManager::IsPlayerInLeague(std::string_view inPlayfabID) const {
    if (!leagueTeamData) {
        Log::Error("League Team Data not loaded.");
        return nullptr;
    }
    for (auto* teams : {&leagueTeamData->leagueTeamsData, &leagueTeamData->cupTeamsData,
                        &leagueTeamData->superLeagueCupTeamsData})
        for (const CompetitionTeamData& team : *teams)
            if (team.playfabID == inPlayfabID) return &team;
    return nullptr;
}
