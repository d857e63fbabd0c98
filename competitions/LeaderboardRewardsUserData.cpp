/*
 * Puts the record definition for claimed reward periods in one source file.
 */
#include "competitions/LeaderboardRewardsUserData.h"

RECORD_TYPE(LeaderboardRewardsUserData)
