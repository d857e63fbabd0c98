/*
 * Registers the training records and makes them a field of the save data.
 */
#include "club/TrainingUserData.h"

#include "backend/SaveData.h"

RECORD_TYPE(TrainingJob)
RECORD_TYPE(TrainingUserData)
SAVE_DATA_FIELD(trainingUserData)
