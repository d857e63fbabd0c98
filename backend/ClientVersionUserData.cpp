/*
 * Ties the record to the `versionData` field of SaveData.
 */
#include "backend/ClientVersionUserData.h"

#include "backend/SaveData.h"

RECORD_TYPE(ClientVersionUserData)
SAVE_DATA_FIELD(versionData)
