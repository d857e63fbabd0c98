#include "club/ScoutingUserData.h"

#include "app/SaveData.h"

RECORD_TYPE(ScoutedFootballer)
RECORD_TYPE(ScoutingJob)
RECORD_TYPE(ScoutingUserData)
SAVE_DATA_FIELD(scoutingUserData)
