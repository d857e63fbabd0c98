/*
 * Brings a club's looks into a state that the databases can serve, and makes up random looks.
 * Validate works on the record in place and falls back to id 0 for what it can't find, while
 * Randomize draws ids from the starter lists or the whole databases.
 */
#include "club/TeamCustomisationUserData.h"

#include "backend/SaveData.h"
#include "club/TeamLooksDatabases.h"
#include "data/Databases.h"
#include "data/GameStartDesignData.h"
#include "economy/SponsorUserData.h"
#include "platform/base/ExtensionMethodsUtility.h"

RECORD_TYPE(TeamCustomisationUserData)
SAVE_DATA_FIELD(teamCustomisationUserData)

void TeamCustomisationUserData::Validate(std::shared_ptr<TeamCustomisationUserData>& ioUserData,
                                         const SponsorUserData* inSponsorUserData, Databases& inDatabases) {
    if (!ioUserData) {
        ioUserData = std::make_shared<TeamCustomisationUserData>();
        ioUserData->selectedEmblemID = ioUserData->selectedKitStyleID = ioUserData->selectedAwayKitStyleID =
            0;
    }
    TeamCustomisationUserData& looks = *ioUserData;
    bool hasSponsor = inSponsorUserData && inSponsorUserData->currentSponsor;
    // Derived from the sponsor's record each time, so a stored id of a sponsor who has left is
    // overwritten.
    looks.selectedSponsorID = hasSponsor ? inSponsorUserData->currentSponsor->id : -1;

    const TeamKitDatabase& kits = *inDatabases.teamKitDatabase;
    if (!inDatabases.teamEmblemDatabase->GetEntry(looks.selectedEmblemID)) looks.selectedEmblemID = 0;
    if (!kits.GetEntry(looks.selectedKitStyleID)) looks.selectedKitStyleID = 0;
    // Needs the home kit to be settled first, as it falls back to that one: with home 3 known and
    // away 60 unknown, both become 3.
    if (!kits.GetEntry(looks.selectedAwayKitStyleID)) looks.selectedAwayKitStyleID = looks.selectedKitStyleID;
}

void TeamCustomisationUserData::Validate(SaveData& ioData) {
    Validate(ioData.teamCustomisationUserData, ioData.sponsorUserData.get(), Databases::Get());
}

void TeamCustomisationUserData::Randomize(bool inUseStarterIDs, Databases& inDatabases) {
    const auto& start = PlayFabInterfaces::GameStartDesignData::Instance();
    using ExtensionMethodsUtility::GetRandomElement;
    // An empty starter list, or a starter id without an entry, leads to a pick from the whole
    // database.
    auto pick = [](auto& database, const std::vector<int32_t>& starterIDs, bool useStarter) {
        if (useStarter && !starterIDs.empty())
            if (const auto* starter = database.GetEntry(GetRandomElement(starterIDs))) return starter->ID;
        return GetRandomElement(database.data).ID;
    };
    auto& emblems = *inDatabases.teamEmblemDatabase;
    auto& kits = *inDatabases.teamKitDatabase;
    selectedEmblemID = pick(emblems, start.initialUnlockedEmblemIDs, inUseStarterIDs);
    // The coin is flipped for each kit separately, so one may be a starter kit and the other not.
    for (int32_t* kit : {&selectedKitStyleID, &selectedAwayKitStyleID})
        *kit = pick(kits, start.initialUnlockedKitIDs, inUseStarterIDs && RandomUtility::GetCoinFlip());
}
