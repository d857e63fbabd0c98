#pragma once

#include "app/BaseGameManager.h"
#include "app/SaveData.h"

struct CompetitionTeamData : PlayfabData {
    std::shared_ptr<SaveData> saveData;
    std::string playfabID;
    std::string entityID;
    DERIVED_RECORD(CompetitionTeamData, PlayfabData, saveData, playfabID, entityID)
};

// The records of the clubs that the user meets in his competitions.
struct LeagueTeamData : PlayfabData {
    std::vector<CompetitionTeamData> leagueTeamsData;
    std::vector<CompetitionTeamData> cupTeamsData;
    std::vector<CompetitionTeamData> superLeagueCupTeamsData;
    DERIVED_RECORD(LeagueTeamData, PlayfabData, leagueTeamsData, cupTeamsData, superLeagueCupTeamsData)
};

class LeagueManager : public BaseGameManager {
public:
    void OnStart() override {
        BaseGameManager::OnStart();
        SetReady(true);
    }
    bool AreOnStartDependenciesReady() const override;

    // No matches are played yet, and so no season ends.
    bool IsReadyToEndSeason() const { return false; }
    bool IsInPlayoffs() const { return false; }
    int32_t MatchesPlayedInCareerLeague() const { return 0; }

    // Null if the club is in none of the competitions.
    const CompetitionTeamData* IsPlayerInLeague(std::string_view inPlayfabID) const;

    std::shared_ptr<LeagueTeamData> leagueTeamData;
};
