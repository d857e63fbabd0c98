#pragma once

#include "backend/PlayfabData.h"

struct CurrentShirtSponsor {
    int32_t id = 0; // in the sponsor database
    RECORD(CurrentShirtSponsor, id)
};

// The club's shirt sponsor.
struct SponsorUserData : PlayfabData {
    std::shared_ptr<CurrentShirtSponsor> currentSponsor;
    DERIVED_RECORD(SponsorUserData, PlayfabData, currentSponsor)
};
