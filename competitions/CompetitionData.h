#pragma once
// The competitions of a club as the backend stores them. Times are server time in ticks, clubs account ids.

#include "match/session/MatchData.h"

#include <map>

ENUM(PositionChange, None, Up, Down)

struct PositionChangeData {
    std::string playfabID;
    PositionChange positionChange = PositionChange::None;
    RECORD(PositionChangeData, playfabID, positionChange)
};

// The opponent that has been scouted.
struct ScoutingData : PlayfabData {
    std::string teamID;
    int32_t round = 0;
    int64_t startTimeUTC = 0;
    DERIVED_RECORD(ScoutingData, PlayfabData, teamID, round, startTimeUTC)
};

// How a competition is played

struct CompetitionFormatData : PlayfabData {
    int64_t startTimeUTC = 0;
    DERIVED_RECORD(CompetitionFormatData, PlayfabData, startTimeUTC)
};

struct LeagueData : CompetitionFormatData {
    std::vector<MatchData> matchData;
    std::map<std::string, std::string> playfabIDs; // the clubs, by the short keys of the fixtures
    std::vector<PositionChangeData> playerPositionChanges;
    DERIVED_RECORD(LeagueData, CompetitionFormatData, matchData, playfabIDs, playerPositionChanges)
};

struct KnockoutData : CompetitionFormatData {
    std::vector<MatchData> matchData;
    std::map<std::string, std::string> playfabIDs;
    DERIVED_RECORD(KnockoutData, CompetitionFormatData, matchData, playfabIDs)
};

// Groups, then a knockout; either may be missing.
struct MixedCompetitionData : CompetitionFormatData {
    std::shared_ptr<KnockoutData> knockoutData;
    std::vector<std::shared_ptr<LeagueData>> groupStagesData;
    DERIVED_RECORD(MixedCompetitionData, CompetitionFormatData, knockoutData, groupStagesData)
};

// What all clubs of an online competition share, each in a shared group under the name of its class.
struct SuperCupSharedData : MixedCompetitionData {
    DERIVED_RECORD(SuperCupSharedData, MixedCompetitionData)
};
struct ChampionsCupSharedData : MixedCompetitionData {
    DERIVED_RECORD(ChampionsCupSharedData, MixedCompetitionData)
};
struct EliteLeagueSharedData : MixedCompetitionData {
    DERIVED_RECORD(EliteLeagueSharedData, MixedCompetitionData)
};
struct VIPLeagueSharedData : MixedCompetitionData {
    DERIVED_RECORD(VIPLeagueSharedData, MixedCompetitionData)
};

// A club's part in a competition

struct CompetitionDataBase : PlayfabData {
    int64_t startTimeUTC = 0;
    bool hasClaimedRewards = false;
    int32_t revealedKnockoutRound = -1; // up to which the user has seen results
    int32_t revealedGroupStageRound = -1;
    int32_t rewardedKnockoutRound = -1;
    int32_t rewardedGroupStageRound = -1;
    std::shared_ptr<ScoutingData> scoutingData;
    std::string groupID; // the shared group, if it is played online
    int32_t competitionID = 0;
    DERIVED_RECORD(CompetitionDataBase, PlayfabData, startTimeUTC, hasClaimedRewards, revealedKnockoutRound,
                   revealedGroupStageRound, rewardedKnockoutRound, rewardedGroupStageRound, scoutingData,
                   groupID, competitionID)
};

struct CareerCupData : CompetitionDataBase {
    std::shared_ptr<KnockoutData> knockoutData;
    DERIVED_RECORD(CareerCupData, CompetitionDataBase, knockoutData)
};

struct MixedCompetitionDataBase : CompetitionDataBase {
    std::shared_ptr<MixedCompetitionData> sharedData;
    DERIVED_RECORD(MixedCompetitionDataBase, CompetitionDataBase, sharedData)
};

struct SuperLeagueCupData : MixedCompetitionDataBase {
    DERIVED_RECORD(SuperLeagueCupData, MixedCompetitionDataBase)
};
struct SuperCupData : MixedCompetitionDataBase {
    DERIVED_RECORD(SuperCupData, MixedCompetitionDataBase)
};
struct ChampionsCupData : MixedCompetitionDataBase {
    DERIVED_RECORD(ChampionsCupData, MixedCompetitionDataBase)
};
struct EliteLeagueData : MixedCompetitionDataBase {
    DERIVED_RECORD(EliteLeagueData, MixedCompetitionDataBase)
};
struct VIPLeagueData : MixedCompetitionDataBase {
    DERIVED_RECORD(VIPLeagueData, MixedCompetitionDataBase)
};
