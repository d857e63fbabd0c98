#include "economy/CareerXPUserData.h"

#include "app/SaveData.h"

RECORD_TYPE(CareerXPUserData)
SAVE_DATA_FIELD(careerXPUserData)
