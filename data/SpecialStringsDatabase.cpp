#include "data/SpecialStringsDatabase.h"

RECORD_TYPE(SpecialStringsDatabase)
RECORD_TYPE(SpecialStringsDatabase::Data)
