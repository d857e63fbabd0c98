#pragma once

#include "backend/PlayfabData.h"

struct StadiumStandUserData {
    int32_t seatingId = 0;
    RECORD(StadiumStandUserData, seatingId)
};

// A club's stadium.
struct StadiumUserData : PlayfabData {
    int32_t likeCounter = 0;
    std::vector<StadiumStandUserData> sectionData;
    DERIVED_RECORD(StadiumUserData, PlayfabData, likeCounter, sectionData)
};
