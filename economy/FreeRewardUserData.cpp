#include "economy/FreeRewardUserData.h"

#include "backend/SaveData.h"

RECORD_TYPE(FreeRewardUserData::ReferralBonusUserData)
RECORD_TYPE(FreeRewardUserData)
SAVE_DATA_FIELD(freeRewardUserData)
