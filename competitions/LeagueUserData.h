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

    // In the table, with the rounds up to the limit if there is one. From 0 on; -1 for who is not in it.
    int32_t GetPlayerPosition(std::string_view inClub, std::optional<int32_t> inRoundLimit = {}) const;
    // Null if there is none.
    const MatchData* GetPreviousPlayOff(std::string_view inClub) const;
    const MatchData*
    GetPreviousMatch(std::string_view inClub) const; // that one, or else the last in the league
    // Whether the club goes up however its last matches end. The table is BuildStandingsData's; without a
    // league entry the answer is no.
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

    // Once it has been read: puts the clubs into the fixtures.
    void OnParse(const std::string& inPlayerID);

    // Of the running season, as the table stands.
    LeaguesDatabase::PointZone GetCurrentPointsZone(std::string_view inClub,
                                                    const LeaguesDatabase& inLeagues) const;

    // Of the last season
    bool HasPromoted(std::string_view inClub) const;
    // The champion of the highest league has promoted, and stays where he is.
    bool HasMovedUp() const { return careerLeagueData->leagueID > previousLeagueID; }
    bool HasRelegated() const { return previousSeasonResult == LeaguesDatabase::PointZone::Relegation; }
    int32_t GetCompetitionsWon() const; // kinds, not titles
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
