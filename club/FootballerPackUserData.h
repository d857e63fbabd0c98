#pragma once

#include "backend/PlayfabData.h"

struct FootballerPackUserDataEntry {
    std::string key;
    int32_t amount = 0;
    RECORD(FootballerPackUserDataEntry, key, amount)
};

// The packs that the club has not opened yet.
struct FootballerPackUserData : PlayfabData {
    std::vector<FootballerPackUserDataEntry> packs;
    std::vector<int32_t> fortunePackFootballerIDs; // whom the Fortune pack offers now
    bool hasGottenProPlayer = false;
    int64_t fortunePackRerollUTC = 0; // when they were drawn; server time in ticks
    DERIVED_RECORD(FootballerPackUserData, PlayfabData, packs, fortunePackFootballerIDs, hasGottenProPlayer,
                   fortunePackRerollUTC)
};
