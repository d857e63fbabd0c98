#include "economy/CareerXPDatabase.h"

RECORD_TYPE(CareerXPDatabase)
RECORD_TYPE(CareerXPDatabase::CareerXPEntry)
RECORD_TYPE(CareerXPDatabase::CareerXPDatabaseEntry)
