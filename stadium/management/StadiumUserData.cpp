#include "stadium/management/StadiumUserData.h"

#include "app/SaveData.h"

RECORD_TYPE(BuildJob)
RECORD_TYPE(StadiumStandUserData)
RECORD_TYPE(StadiumPitchUserData)
RECORD_TYPE(StadiumConditionsData)
RECORD_TYPE(StadiumPrestigeData)
RECORD_TYPE(StadiumUserData)
SAVE_DATA_FIELD(stadiumUserData)
