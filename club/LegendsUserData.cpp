#include "club/LegendsUserData.h"

#include "app/SaveData.h"

RECORD_TYPE(LegendsUserData)
SAVE_DATA_FIELD(legendsUserData)
