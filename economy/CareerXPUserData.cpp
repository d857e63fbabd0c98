#include "economy/CareerXPUserData.h"

#include "app/SaveData.h"

RECORD_TYPE(CareerXPHistoryEntry)
RECORD_TYPE(CareerXPUserData::CareerRoadRewardHistoryEntry)
RECORD_TYPE(CareerXPUserData::CareerXPGeneratedRewardEntry)
RECORD_TYPE(CareerXPUserData)
SAVE_DATA_FIELD(careerXPUserData)
