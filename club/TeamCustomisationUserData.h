#pragma once

#include "backend/PlayfabData.h"

struct Databases;
struct SaveData;
struct SponsorUserData;

// How a club looks, and which emblems, kits and the like it owns. New ids are added to the end of the lists.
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

    // Creates a missing record, and replaces ids that the databases don't have.
    static void Validate(std::shared_ptr<TeamCustomisationUserData>& ioUserData,
                         const SponsorUserData* inSponsorUserData, Databases& inDatabases);
    static void Validate(SaveData& ioData);

    // Picks a random emblem and kits. With `inUseStarterIDs`, the emblem and about half of the kits are ones
    // that new clubs have.
    void Randomize(bool inUseStarterIDs, Databases& inDatabases);
};
