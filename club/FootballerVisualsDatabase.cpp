#include "club/FootballerVisualsDatabase.h"

RECORD_TYPE(FootballerVisualsDatabaseEntry)
RECORD_TYPE(FootballerVisualsDatabase)
