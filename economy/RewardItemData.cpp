#include "economy/RewardItemData.h"

RECORD_TYPE(RewardItemData)
