#pragma once

#include "backend/PlayfabData.h"

struct Databases;
struct SaveData;
struct SponsorUserData;

// How a club looks, and what it owns of emblems, kits and the like. Ids are added to the end of the lists.
struct TeamCustomisationUserData : PlayfabData {
    using Ids = std::optional<std::vector<int32_t>>;

    int32_t selectedEmblemID = -1;
    Ids unlockedEmblemIDs;
    Ids selectedChatMessages;
    Ids unlockedChatPacks;
    int32_t selectedKitStyleID = -1; // at home
    int32_t selectedAwayKitStyleID = -1;
    Ids unlockedKitStyleIDs;
    Ids selectedCosmeticsIDs;
    Ids unlockedCosmeticsIDs;
    Ids unlockedPitchIDs;
    Ids unlockedLocationIDs;
    int32_t unlockedStadiumLevel = -1;
    int32_t selectedSponsorID = -1;
    DERIVED_RECORD(TeamCustomisationUserData, PlayfabData, selectedEmblemID, unlockedEmblemIDs,
                   selectedChatMessages, unlockedChatPacks, selectedKitStyleID, selectedAwayKitStyleID,
                   unlockedKitStyleIDs, selectedCosmeticsIDs, unlockedCosmeticsIDs, unlockedPitchIDs,
                   unlockedLocationIDs, unlockedStadiumLevel, selectedSponsorID)

    // Creates a missing record and replaces what the databases lack.
    static void Validate(std::shared_ptr<TeamCustomisationUserData>& ioUserData,
                         const SponsorUserData* inSponsorUserData, Databases& inDatabases);
    static void Validate(SaveData& ioData);

    // Some emblem and some kits. With starter ids the emblem and about half of the kits are such as new clubs
    // have.
    void Randomize(bool inUseStarterIDs, Databases& inDatabases);
};
