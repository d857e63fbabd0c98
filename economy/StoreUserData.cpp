/*
 * Sets up the store record's type and its save data field.
 */
#include "economy/StoreUserData.h"

#include "backend/SaveData.h"

RECORD_TYPE(StoreUserData)
SAVE_DATA_FIELD(storeUserData)
