#pragma once
// The rules of the competitions and the dates from which the next ones are scheduled.

#include "competitions/CompetitionsDatabase.h"
#include "data/TitleData.h"
#include "platform/base/DateTime.h"

struct EliteLeagueSharedData;

namespace PlayFabInterfaces {

struct CompetitionsDesignData : SharedTitleData<CompetitionsDesignData> {
    int32_t careerCupTeamCount = 64;
    int32_t pointsForSuperCupQuali = 15;
    int32_t winsForChampionsCupQuali = 10;
    float matchPlayWindowInDays = 1; // the time in which a round has to be played
    DayOfWeek competitionStartingDay = DayOfWeek::Monday;

    // Read by nothing
    float cupRound1StatBoost = 0.5f;
    float cupRound2StatBoost = 0.4f;
    float cupRound3StatBoost = 0.3f;
    float cupRound4StatBoost = 0.2f;

    DERIVED_RECORD(CompetitionsDesignData, TitleData, careerCupTeamCount, pointsForSuperCupQuali,
                   winsForChampionsCupQuali, matchPlayWindowInDays, competitionStartingDay,
                   cupRound1StatBoost, cupRound2StatBoost, cupRound3StatBoost, cupRound4StatBoost)
};

// The three lists belong together: a club whose highest league won is `rewardLeagueIndex` gets the reward of
// that row and starts the next season in its new league.
struct StarLeagueDesignData : SharedTitleData<StarLeagueDesignData> {
    StarLeagueDesignData();

    std::vector<int32_t> newLeagueOnSeasonEnd;
    std::vector<int32_t> rewardLeagueIndex;
    CompetitionsDatabase::CompetitionReward baseStarLeagueReward;
    std::vector<CompetitionsDatabase::CompetitionReward> rewardsForHighestLeagueWon;
    DERIVED_RECORD(StarLeagueDesignData, TitleData, newLeagueOnSeasonEnd, rewardLeagueIndex,
                   baseStarLeagueReward, rewardsForHighestLeagueWon)
};

struct EliteLeagueDesignData : SharedGlobalData<EliteLeagueDesignData> {
    std::shared_ptr<EliteLeagueSharedData> data; // the league that is being played
    std::string sharedGroupID;
    std::string lastWinnerID;
    DERIVED_RECORD(EliteLeagueDesignData, GlobalData, data, sharedGroupID, lastWinnerID)
};

struct EliteLeagueGlobalData : SharedGlobalData<EliteLeagueGlobalData> {
    int32_t weeklyTick = 0; // the current week of the four-week cycle
    DERIVED_RECORD(EliteLeagueGlobalData, GlobalData, weeklyTick)
};

struct SuperCupGlobalData : SharedTitleData<SuperCupGlobalData> {
    int64_t lastSetupTimeUTC = 0; // ticks
    int32_t dayInterval = 3;
    DERIVED_RECORD(SuperCupGlobalData, TitleData, lastSetupTimeUTC, dayInterval)
};

}
