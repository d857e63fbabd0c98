#include "economy/StoreUserData.h"

#include "app/SaveData.h"

RECORD_TYPE(StoreUserData)
SAVE_DATA_FIELD(storeUserData)
