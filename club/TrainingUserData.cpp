#include "club/TrainingUserData.h"

#include "app/SaveData.h"

RECORD_TYPE(TrainingJob)
RECORD_TYPE(TrainingUserData)
SAVE_DATA_FIELD(trainingUserData)
