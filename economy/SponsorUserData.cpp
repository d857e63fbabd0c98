#include "economy/SponsorUserData.h"

#include "app/SaveData.h"

RECORD_TYPE(CurrentShirtSponsor)
RECORD_TYPE(SponsorUserData)
SAVE_DATA_FIELD(sponsorUserData)
