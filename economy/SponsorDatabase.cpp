#include "economy/SponsorDatabase.h"

RECORD_TYPE(SponsorDatabaseEntry)
RECORD_TYPE(SponsorDatabase)
