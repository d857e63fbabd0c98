#include "competitions/LeagueManager.h"

#include "app/Game.h"
#include "platform/base/Log.h"
#include "ui/shell/tutorial/TutorialManager.h"

RECORD_TYPE(CompetitionTeamData)
RECORD_TYPE(LeagueTeamData)

bool LeagueManager::AreOnStartDependenciesReady() const { return Game::instance->tutorialManager->IsReady(); }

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
