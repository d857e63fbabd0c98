#include "competitions/LeagueUserData.h"

#include "app/SaveData.h"

RECORD_TYPE(CareerLeagueData)
RECORD_TYPE(NextCompetitionStates)
RECORD_TYPE(LeagueWinData)
RECORD_TYPE(LeagueUserData)
SAVE_DATA_FIELD(leagueUserData)
RECORD_TYPE(SuperLeagueCupUserData)
SAVE_DATA_FIELD(superLeagueCupUserData)
RECORD_TYPE(VIPLeagueUserData)
SAVE_DATA_FIELD(vipLeagueUserData)

void LeagueUserData::Validate(SaveData& ioData) {
    if (!ioData.leagueUserData) ioData.leagueUserData = std::make_shared<LeagueUserData>();
}
