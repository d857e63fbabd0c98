/*
 * Tells when the Fortune offer has run out, from its size and age first, then from the squad and
 * the upgrade tables for each offered footballer.
 */
#include "club/FootballerPackUserData.h"

#include "backend/SaveData.h"
#include "club/FootballerDatabase.h"
#include "club/FootballerUpgradeDatabase.h"
#include "club/SquadUserData.h"

RECORD_TYPE(FootballerPackUserDataEntry)
RECORD_TYPE(FootballerPackUserData)
SAVE_DATA_FIELD(footballerPackUserData)

bool FootballerPackUserData::IsAtTop(const FootballerUserData& inFootballer, Databases& inDatabases) {
    // The rarity is the database's, not the one in the user data. Superstars have a top level of
    // 0, so they have nothing left to gain.
    Rarity rarity = inDatabases.footballerDatabase->GetFootballerData(inFootballer.id).rarity;
    return inFootballer.uLvl >= inDatabases.footballerUpgradeDatabase->GetMaxLevel(rarity);
}

bool FootballerPackUserData::IsFortuneOfferOver(const SquadUserData& inSquad, Databases& inDatabases,
                                                DateTime inNow) const {
    // An offer that is exactly one day old still stands.
    if (fortunePackFootballerIDs.size() < fortuneCount || fortunePackRerollUTC == 0 ||
        inNow - DateTime(fortunePackRerollUTC) > TimeSpan::Days(1))
        return true;
    return std::ranges::any_of(fortunePackFootballerIDs, [&](int32_t id) {
        auto footballer = inSquad.GetFootballer(id);
        return !footballer || IsAtTop(*footballer, inDatabases);
    });
}
