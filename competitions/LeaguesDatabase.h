#pragma once
// The leagues, the lowest first. The one above league n is n + 1; star leagues come last.

#include "competitions/CompetitionsDatabase.h"

// Each pair meets once or twice.
ENUM(LeagueFormat, SingleMatch, TwoLegs)

struct LeaguesDatabase : DatabaseScriptableObject {
    // A place's zone in the table. Count: there is no result yet.
    CLASS_ENUM(PointZone, None, Relegation, Playoffs, Promotion, Champion, Count)

    // How many weak, equal and strong opponents a new league gets.
    struct MatchMakingData {
        int32_t lowTeamCount = 0;
        int32_t lowOVR = 0;
        int32_t normalTeamCount = 0;
        int32_t normalOVR = 0;
        int32_t highTeamCount = 0;
        int32_t highOVR = 0;
        RECORD(MatchMakingData, lowTeamCount, lowOVR, normalTeamCount, normalOVR, highTeamCount, highOVR)
    };

    struct LeagueDatabaseEntry {
        int32_t ID = 0;
        std::string nameID;
        std::string subNameID;
        std::string descriptionID;
        int32_t teamCount = 8; // the user's club among them
        std::vector<float> teamsWinRate;
        LeagueFormat leagueFormat = LeagueFormat::TwoLegs;
        std::string icon;
        std::string largeIcon;
        std::string trophyIcon;
        std::string trophy;
        std::string trophySilhouette;
        int32_t resetCount = 0;
        int32_t promotionCount = 0; // from the top, including the champion
        int32_t playoffCount = 0;   // below those
        int32_t relegationCount = 0;
        float seasonsMatchesBuffed01 = 0;
        std::vector<CompetitionsDatabase::CompetitionReward> rewards;
        CompetitionsDatabase::CompetitionReward rivalReward; // for beating the season's rival
        MatchMakingData matchMakingData;
        bool isSuperStarLeague = false;

        // The scenes of its trophy in 3D, and of what is shown until it is won.
        std::string GetTrophyGameObject() const;
        std::string GetTrophySilhouetteGameObject() const;
        std::string GetName() const; // in the user's language, like the next two
        std::string GetSubName() const;
        std::string GetDescription() const;
        PointZone GetPointZone(int32_t inPosition) const; // which counts from 0
        int32_t GetMatchCountPerTeam() const;

        RECORD(LeagueDatabaseEntry, ID, nameID, subNameID, descriptionID, teamCount, teamsWinRate,
               leagueFormat, icon, largeIcon, trophyIcon, trophy, trophySilhouette, resetCount,
               promotionCount, playoffCount, relegationCount, seasonsMatchesBuffed01, rewards, rivalReward,
               matchMakingData, isSuperStarLeague)
    };

    std::vector<LeagueDatabaseEntry> data;
    DERIVED_RECORD(LeaguesDatabase, DatabaseScriptableObject, data)

    // Null, with a warning in the log, for an unknown id.
    const LeagueDatabaseEntry* GetLeague(int32_t inID) const;
    // These throw if there is no such league.
    const LeagueDatabaseEntry& GetTopBasicLeague() const;
    const LeagueDatabaseEntry& GetPenultimateBasicLeague() const;
    const LeagueDatabaseEntry& GetTopStarLeague() const;
    std::vector<const LeagueDatabaseEntry*> GetStarLeagues() const;
};
