#include "data/DatabaseScriptableObject.h"

RECORD_TYPE(DatabaseScriptableObject)
