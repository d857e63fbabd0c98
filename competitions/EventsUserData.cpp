#include "competitions/EventsUserData.h"

#include "app/SaveData.h"

RECORD_TYPE(EventsUserTrophyData)
RECORD_TYPE(EventRandomisePrizeData)
RECORD_TYPE(EventUserData)
RECORD_TYPE(EventsUserData)
SAVE_DATA_FIELD(eventsUserData)
