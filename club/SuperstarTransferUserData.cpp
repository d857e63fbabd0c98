/*
 * Registers both transfer record types and the save-data field for the list.
 */
#include "club/SuperstarTransferUserData.h"

#include "backend/SaveData.h"

RECORD_TYPE(SuperstarTransferData)
RECORD_TYPE(SuperstarTransferUserData)
SAVE_DATA_FIELD(superstarTransferUserData)
