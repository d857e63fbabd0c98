#pragma once

#include "backend/PlayfabData.h"

// How far the user has come on the career road.
struct CareerXPUserData : PlayfabData {
    int32_t currentXPLevel = 0;
    DERIVED_RECORD(CareerXPUserData, PlayfabData, currentXPLevel)
};
