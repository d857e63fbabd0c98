#include "competitions/EventsDatabase.h"

RECORD_TYPE(EventsRewardData)
RECORD_TYPE(EventsPremiumUnlock)
RECORD_TYPE(EventTimeSetting)
RECORD_TYPE(EventWeatherSetting)
RECORD_TYPE(EventsDatabaseEntry)
RECORD_TYPE(EventsDatabase)
