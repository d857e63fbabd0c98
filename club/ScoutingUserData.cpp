/*
 * Registers the scouting records and the save data field holding them.
 */
#include "club/ScoutingUserData.h"

#include "backend/SaveData.h"

RECORD_TYPE(ScoutedFootballer)
RECORD_TYPE(ScoutingJob)
RECORD_TYPE(ScoutingUserData)
SAVE_DATA_FIELD(scoutingUserData)
