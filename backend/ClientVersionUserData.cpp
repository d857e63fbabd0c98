#include "backend/ClientVersionUserData.h"

#include "app/SaveData.h"

RECORD_TYPE(ClientVersionUserData)
SAVE_DATA_FIELD(versionData)
