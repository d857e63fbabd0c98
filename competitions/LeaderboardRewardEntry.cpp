/*
 * Puts the record definition for percentile rewards in one source file.
 */
#include "competitions/LeaderboardRewardEntry.h"

RECORD_TYPE(LeaderboardRewardEntry)
