#include "competitions/CompetitionsDatabase.h"

RECORD_TYPE(CompetitionsDatabase)
RECORD_TYPE(CompetitionsDatabase::CompetitionReward)
RECORD_TYPE(CompetitionsDatabase::CompetitionItemEntry)
RECORD_TYPE(CompetitionsDatabase::CompetitionDatabaseEntry)
