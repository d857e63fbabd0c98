/*
 * Registers the prize database and its entries as record types.
 */
#include "economy/PrizeShotRewardDatabase.h"

RECORD_TYPE(PrizeShotRewardDatabase)
RECORD_TYPE(PrizeShotRewardDatabase::PrizeShotRewardDatabaseEntry)
