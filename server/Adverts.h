#pragma once
// Adverts that the user has watched. Each can be spent once, on something that has an advert as its price.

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
