#include "stadium/management/StadiumDatabase.h"

RECORD_TYPE(StadiumDatabaseEntry)
RECORD_TYPE(StadiumDatabase)
RECORD_TYPE(StadiumDatabaseGroupEntry)
RECORD_TYPE(StadiumGroupDatabase)
RECORD_TYPE(StadiumFrontageDatabaseEntry)
RECORD_TYPE(StadiumFrontageDatabase)
RECORD_TYPE(StadiumImagesDatabase)
RECORD_TYPE(StadiumImagesDatabase::StadiumImage)
