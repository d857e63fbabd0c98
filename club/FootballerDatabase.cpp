#include "club/FootballerDatabase.h"

RECORD_TYPE(FootballerDatabaseEntry)
RECORD_TYPE(FootballerDatabase)
