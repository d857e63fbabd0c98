#pragma once

#include "club/FootballerUserData.h"
#include "data/Databases.h"

struct SaveData;
struct TeamUserData;

// The footballers of a club. Each is in one of the three lists, once. Eleven start, each in the slot that his
// own record names.
struct SquadUserData : PlayfabData {
    using Footballers = std::vector<std::shared_ptr<FootballerUserData>>;

    Footballers startingEleven;
    Footballers subFootballers;
    Footballers reserveFootballers;
    int64_t fitnessRecoverTimeUTC = 0; // server time in ticks; 0 where nobody recovers
    int64_t injuryRecoverTimeUTC = 0;
    int32_t keptOfferID = -1; // the user made room for him: the store offers him until somebody new joins
    DERIVED_RECORD(SquadUserData, PlayfabData, startingEleven, subFootballers, reserveFootballers,
                   fitnessRecoverTimeUTC, injuryRecoverTimeUTC, keptOfferID)
    void AfterRead();

    std::shared_ptr<FootballerUserData> GetFootballer(int32_t inID) const; // null if there is none
    bool ContainsFootballer(int32_t inID) const { return GetFootballer(inID) != nullptr; }
    // The strength of the eleven, for comparing clubs whose footballers aren't loaded.
    float GetStartingElevenOVR(Databases& inDatabases = Databases::Get()) const;

    static bool HasDuplicates(const Footballers& inFootballers);
    bool HasDuplicates() const;

    // Replaces a squad that can't play by the given footballers, or by random ones if none are given.
    static void Validate(TeamUserData* inTeamUserData, std::shared_ptr<SquadUserData>& ioUserData,
                         Footballers inSquad = {}, Databases& inDatabases = Databases::Get());
    static void Validate(SaveData& ioData);
};
