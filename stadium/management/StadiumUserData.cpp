#include "stadium/management/StadiumUserData.h"

#include "app/SaveData.h"

RECORD_TYPE(StadiumStandUserData)
RECORD_TYPE(StadiumUserData)
SAVE_DATA_FIELD(stadiumUserData)
