#include "competitions/LeaguesDatabase.h"

RECORD_TYPE(LeaguesDatabase)
RECORD_TYPE(LeaguesDatabase::MatchMakingData)
RECORD_TYPE(LeaguesDatabase::LeagueDatabaseEntry)
