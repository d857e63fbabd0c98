#pragma once
// The competitions that a club plays in, and what it has won.

#include "competitions/CompetitionData.h"
#include "competitions/LeaguesDatabase.h"

struct SaveData;

struct CareerLeagueData : PlayfabData {
    int32_t leagueID = 0;
    std::shared_ptr<LeagueData> leagueData;     // the season's fixtures
    std::shared_ptr<KnockoutData> playOffsData; // if the season has them
    LeaguesDatabase::PointZone seasonResult = LeaguesDatabase::PointZone::Count;
    std::shared_ptr<ScoutingData> scoutingData;
    std::vector<bool> matchesBuffed; // by round: the user's footballers are stronger than usual
    int32_t competitionID = 0;
    std::vector<std::string> teamsIgnored;
    std::vector<std::string> teamsToCarryOn;
    std::string rivalID;
    int64_t startTimeUTC = 0;
    DERIVED_RECORD(CareerLeagueData, PlayfabData, leagueID, leagueData, playOffsData, seasonResult,
                   scoutingData, matchesBuffed, competitionID, teamsIgnored, teamsToCarryOn, rivalID,
                   startTimeUTC)

    using LeagueEntry = LeaguesDatabase::LeagueDatabaseEntry;

    // The place in the table, counting the rounds up to `inRoundLimit` if that is given. From 0; -1 for a
    // club that isn't in it.
    int32_t GetPlayerPosition(std::string_view inClub, std::optional<int32_t> inRoundLimit = {}) const;
    // Null if there is none.
    const MatchData* GetPreviousPlayOff(std::string_view inClub) const;
    const MatchData* GetPreviousMatch(std::string_view inClub) const; // last play-off, or else league match
    // Whether the club is promoted whatever the results of the remaining matches. `inStandings` comes from
    // BuildStandingsData; false without a league entry.
    bool IsPromotionGuaranteed(std::string_view inClub, const std::vector<LeagueStandingsEntry>& inStandings,
                               const LeagueEntry* inLeague) const;
};

// How far a club has come towards a competition that it has to enter.
ENUM(PreCompetitionState, NotEntered, CollectEntryReward, Entered, Count)

struct NextCompetitionStates {
    PreCompetitionState superCupState = PreCompetitionState::NotEntered;
    PreCompetitionState championsCupState = PreCompetitionState::NotEntered;
    PreCompetitionState vipLeagueState = PreCompetitionState::NotEntered;
    RECORD(NextCompetitionStates, superCupState, championsCupState, vipLeagueState)
};

struct LeagueWinData {
    int32_t id = 0; // of the league
    RECORD(LeagueWinData, id)
};

struct LeagueUserData : PlayfabData {
    std::shared_ptr<CareerLeagueData> careerLeagueData;
    std::shared_ptr<CareerCupData> careerCupData;
    std::shared_ptr<SuperCupData> superCupData;
    std::shared_ptr<ChampionsCupData> championsCupData;
    std::shared_ptr<EliteLeagueData> eliteLeagueData;
    int64_t leaguePromotionTimeUTC = 0;
    std::shared_ptr<KnockoutData> previousSeasonPlayOffsData;
    bool previousSeasonBeatRival = false;
    int32_t timesInSameLeague = 0;
    int32_t previousSeasonPlayerPosition = 0;
    LeaguesDatabase::PointZone previousSeasonResult = LeaguesDatabase::PointZone::Count;
    int32_t previousSeasonMatchesLost = 0;
    int32_t previousSeasonUniqueCupsWins = 0;
    int32_t previousSeasonPoints = 0;
    int32_t previousLeagueID = -1;
    std::shared_ptr<MatchData> previousSeasonLastMatchData;
    bool isSeasonEndReviewPending = false;
    bool hasStartedLeague = false;
    int32_t qualificationsPointsForSuperCup = 0;
    int32_t winsForChampionsCup = 0;
    std::shared_ptr<NextCompetitionStates> nextCompetitionStates = std::make_shared<NextCompetitionStates>();
    std::vector<LeagueWinData> leagueWinsList;
    int32_t leaguesPlayed = 0;
    int32_t highestLeagueReached = 0;
    int32_t leagueWins = 0;
    int32_t cupWins = 0;
    int32_t superCupWins = 0;
    int32_t championsCupWins = 0;
    int32_t vipLeagueWins = 0;
    int32_t eliteLeagueWins = 0;
    bool isMidSeasonReviewDone = false;
    int32_t seasonCupWins = 0;
    int32_t seasonSuperCupWins = 0;
    int32_t seasonChampionsCupWins = 0;
    int32_t seasonEliteLeagueWins = 0;
    int32_t competitionIndex = 0;
    int64_t starLeagueStartTimeUTC = 0;
    DERIVED_RECORD(LeagueUserData, PlayfabData, careerLeagueData, careerCupData, superCupData,
                   championsCupData, eliteLeagueData, leaguePromotionTimeUTC, previousSeasonPlayOffsData,
                   previousSeasonBeatRival, timesInSameLeague, previousSeasonPlayerPosition,
                   previousSeasonResult, previousSeasonMatchesLost, previousSeasonUniqueCupsWins,
                   previousSeasonPoints, previousLeagueID, previousSeasonLastMatchData,
                   isSeasonEndReviewPending, hasStartedLeague, qualificationsPointsForSuperCup,
                   winsForChampionsCup, nextCompetitionStates, leagueWinsList, leaguesPlayed,
                   highestLeagueReached, leagueWins, cupWins, superCupWins, championsCupWins, vipLeagueWins,
                   eliteLeagueWins, isMidSeasonReviewDone, seasonCupWins, seasonSuperCupWins,
                   seasonChampionsCupWins, seasonEliteLeagueWins, competitionIndex, starLeagueStartTimeUTC)

    static void Validate(SaveData& ioData);

    // Call once the record has been read: puts the clubs' ids into the fixtures.
    void OnParse(const std::string& inPlayerID);

    // In the running season, as the table is now.
    LeaguesDatabase::PointZone GetCurrentPointsZone(std::string_view inClub,
                                                    const LeaguesDatabase& inLeagues) const;

    // Of the last season
    bool HasPromoted(std::string_view inClub) const;
    // Unlike HasPromoted, false for the champion of the highest league, who has no league to move up to.
    bool HasMovedUp() const { return careerLeagueData->leagueID > previousLeagueID; }
    bool HasRelegated() const { return previousSeasonResult == LeaguesDatabase::PointZone::Relegation; }
    int32_t GetCompetitionsWon() const; // each competition counts once
};

struct SuperLeagueCupUserData : PlayfabData {
    std::shared_ptr<SuperLeagueCupData> cupData;
    PreCompetitionState preCompetitionState = PreCompetitionState::NotEntered;
    int32_t wins = 0;
    DERIVED_RECORD(SuperLeagueCupUserData, PlayfabData, cupData, preCompetitionState, wins)

    void OnParse(const std::string& inPlayerID);
    int32_t GetCompetitionsWon() const { return wins; }
};

struct VIPLeagueUserData : PlayfabData {
    std::shared_ptr<VIPLeagueData> vipLeagueData;
    DERIVED_RECORD(VIPLeagueUserData, PlayfabData, vipLeagueData)

    void OnParse(const std::string& inPlayerID);
};
