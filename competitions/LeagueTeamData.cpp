/*
 * Holds the RECORD_TYPE lines for the club records in the header.
 */
#include "competitions/LeagueTeamData.h"

RECORD_TYPE(CompetitionTeamData)
RECORD_TYPE(LeagueTeamData)
