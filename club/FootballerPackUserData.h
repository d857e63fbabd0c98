#pragma once

#include "backend/PlayfabData.h"
#include "platform/base/DateTime.h"

struct Databases;
struct FootballerUserData;
struct SquadUserData;

struct FootballerPackUserDataEntry {
    std::string key;
    int32_t amount = 0;
    RECORD(FootballerPackUserDataEntry, key, amount)
};

// The packs that the club has not opened yet.
struct FootballerPackUserData : PlayfabData {
    std::vector<FootballerPackUserDataEntry> packs;
    std::vector<int32_t> fortunePackFootballerIDs; // that the Fortune pack offers now
    bool hasGottenProPlayer = false;
    int64_t fortunePackRerollUTC = 0; // when they were drawn; server time in ticks
    DERIVED_RECORD(FootballerPackUserData, PlayfabData, packs, fortunePackFootballerIDs, hasGottenProPlayer,
                   fortunePackRerollUTC)

    static constexpr size_t fortuneCount = 4;
    // After a day, when an offered footballer has left the squad or can't be upgraded any more, or as long as
    // the squad had too few to offer.
    bool IsFortuneOfferOver(const SquadUserData& inSquad, Databases& inDatabases, DateTime inNow) const;
    static bool IsAtTop(const FootballerUserData& inFootballer, Databases& inDatabases);
};
