#pragma once
// The records of the clubs that the user meets in competitions, which the backend keeps in one file.

#include "backend/SaveData.h"

struct CompetitionTeamData : PlayfabData {
    std::shared_ptr<SaveData> saveData;
    std::string playfabID;
    std::string entityID;
    DERIVED_RECORD(CompetitionTeamData, PlayfabData, saveData, playfabID, entityID)
};

struct LeagueTeamData : PlayfabData {
    std::vector<CompetitionTeamData> leagueTeamsData;
    std::vector<CompetitionTeamData> cupTeamsData;
    std::vector<CompetitionTeamData> superLeagueCupTeamsData;
    DERIVED_RECORD(LeagueTeamData, PlayfabData, leagueTeamsData, cupTeamsData, superLeagueCupTeamsData)
};
