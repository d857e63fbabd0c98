#include "club/FootballerPackUserData.h"

#include "app/SaveData.h"

RECORD_TYPE(FootballerPackUserDataEntry)
RECORD_TYPE(FootballerPackUserData)
SAVE_DATA_FIELD(footballerPackUserData)
