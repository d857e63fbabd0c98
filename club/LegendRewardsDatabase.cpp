/*
 * Holds the record type lines for the legend track's reward steps.
 */
#include "club/LegendRewardsDatabase.h"

RECORD_TYPE(LegendRewardsEntry)
RECORD_TYPE(LegendRewardsDatabase)
