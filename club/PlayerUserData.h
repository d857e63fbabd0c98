#pragma once

#include "backend/PlayfabData.h"
#include "competitions/LeaguesDatabase.h"

struct SaveData;

// What a manager has achieved in one period.
struct PlayerStats {
    int32_t wins = 0;
    int32_t draws = 0;
    int32_t losses = 0;
    int32_t gamesPlayed = 0;
    int32_t winsAtHome = 0;
    int32_t gamesPlayedAtHome = 0;
    int32_t goalsScored = 0;
    int32_t goalsAgainst = 0;
    int32_t averageAttendance = 0; // at home
    int32_t winningStreak = 0;
    int32_t noWinningStreak = 0;
    int32_t losingStreak = 0;
    int32_t unbeatenStreak = 0;
    int32_t longestWinningStreak = 0;
    int32_t longestUnbeatenStreak = 0;
    int32_t cleanSheets = 0;
    int32_t bestGoalDelta = 0; // in one match
    int32_t worstGoalDelta = 0;
    int32_t yellowCards = 0;
    int32_t redCards = 0;
    int32_t hcSpent = 0; // influence
    int32_t scSpent = 0; // money
    int32_t highestLeagueReached = 0;
    int32_t adsWatched = 0;
    float moneySpent = 0; // real money
    int32_t friendsAdded = 0;
    RECORD(PlayerStats, wins, draws, losses, gamesPlayed, winsAtHome, gamesPlayedAtHome, goalsScored,
           goalsAgainst, averageAttendance, winningStreak, noWinningStreak, losingStreak, unbeatenStreak,
           longestWinningStreak, longestUnbeatenStreak, cleanSheets, bestGoalDelta, worstGoalDelta,
           yellowCards, redCards, hcSpent, scSpent, highestLeagueReached, adsWatched, moneySpent,
           friendsAdded)
};

// A finished season.
struct SeasonStatistics : PlayfabData {
    int32_t leagueId = 0;
    int32_t points = 0;
    LeaguesDatabase::PointZone pointsPosition = LeaguesDatabase::PointZone::None;
    std::vector<int32_t> squad; // footballers
    DERIVED_RECORD(SeasonStatistics, PlayfabData, leagueId, points, pointsPosition, squad)
};

// The career of a manager. The backend stores none for the clubs of bots.
struct PlayerUserData : PlayfabData {
    CLASS_ENUM(StatType, CurrentSeason, AllTime, Weekly, Season, Daily)
    CLASS_ENUM(FanApproval, Low, Good, High, Count)

    std::shared_ptr<PlayerStats> currentSeasonStats;
    std::shared_ptr<PlayerStats> allTimeStats;
    std::shared_ptr<PlayerStats> weeklyObjectiveStats;
    std::shared_ptr<PlayerStats> dailyObjectiveStats;
    std::shared_ptr<PlayerStats> monthlySeasonStats;
    bool validatedAccountMigration = false;
    bool facebookBonusGained = false;
    std::vector<SeasonStatistics> leagueStats;
    int32_t totalFans = 0;
    int32_t leagueTargetPosition = 0;
    std::vector<int32_t> leaguePositions; // at the end of each season
    std::vector<int32_t> cupPositions;    // 0 for a cup won
    int32_t lastHomeMatchFans = 0;
    int32_t cumulativeStadiumLevel = -1; // over all regions; -1 before the first
    DERIVED_RECORD(PlayerUserData, PlayfabData, currentSeasonStats, allTimeStats, weeklyObjectiveStats,
                   dailyObjectiveStats, monthlySeasonStats, validatedAccountMigration, facebookBonusGained,
                   leagueStats, totalFans, leagueTargetPosition, leaguePositions, cupPositions,
                   lastHomeMatchFans, cumulativeStadiumLevel)

    const std::shared_ptr<PlayerStats>& GetStats(StatType inType) const; // may be missing
    // Whether the all-time stats include matches from before this season.
    bool HasAllTimeStatsData() const;
    int32_t GetWinRate(StatType inType) const; // in percent
    int32_t GetNumberOfCups() const;           // leagues won
    FanApproval GetFanApproval() const;

    void Validate(); // creates the periods that are missing
    void AddSpending(int32_t inMoney, int32_t inInfluence);
    static void Validate(SaveData& ioData);

private:
    std::array<std::shared_ptr<PlayerStats>*, 5> GetPeriods();
    FanApproval GetLeagueApproval() const;
    FanApproval GetCupApproval() const;
};
