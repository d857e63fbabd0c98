#include "competitions/NewsUserData.h"

#include "app/SaveData.h"

RECORD_TYPE(TitleNewsLocalisedData)
RECORD_TYPE(NewsDataEntry)
RECORD_TYPE(ReducedNewsDataEntry)
RECORD_TYPE(NewsUserData)
SAVE_DATA_FIELD(newsUserData)
