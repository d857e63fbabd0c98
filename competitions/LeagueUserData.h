#pragma once

#include "backend/PlayfabData.h"

struct SaveData;

struct CareerLeagueData {
    int32_t leagueID = 0;
    RECORD(CareerLeagueData, leagueID)
};

struct LeagueWinData {
    int32_t id = 0; // of the league
    RECORD(LeagueWinData, id)
};

// A club's competitions.
struct LeagueUserData : PlayfabData {
    std::shared_ptr<CareerLeagueData> careerLeagueData;
    std::vector<LeagueWinData> leagueWinsList;
    DERIVED_RECORD(LeagueUserData, PlayfabData, careerLeagueData, leagueWinsList)

    static void Validate(SaveData& ioData);
};
