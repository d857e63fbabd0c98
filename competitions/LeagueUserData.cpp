#include "competitions/LeagueUserData.h"

#include "app/SaveData.h"

RECORD_TYPE(CareerLeagueData)
RECORD_TYPE(LeagueWinData)
RECORD_TYPE(LeagueUserData)
SAVE_DATA_FIELD(leagueUserData)

void LeagueUserData::Validate(SaveData& ioData) {
    if (!ioData.leagueUserData) ioData.leagueUserData = std::make_shared<LeagueUserData>();
}
