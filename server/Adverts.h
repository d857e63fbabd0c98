#pragma once
// Adverts that a club's manager has watched. Each pays once for what asks for one.

#include "backend/PlayfabData.h"

class Career;

struct ViewedAdvertsUserData : PlayfabData {
    int32_t unused = 0;
    DERIVED_RECORD(ViewedAdvertsUserData, PlayfabData, unused)
};

namespace Adverts {

void Count(Career& ioCareer);
bool Use(Career& ioCareer); // false if none was watched

}
