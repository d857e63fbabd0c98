#include "club/FootballerPackDatabase.h"

RECORD_TYPE(FootballerPackGuaranteeEntry)
RECORD_TYPE(FootballerPackEntry)
RECORD_TYPE(FootballerPackDatabase)
