#pragma once
// The footballer packs: how many footballers and cards one holds, and from which drop table.

#include "club/FootballerTypes.h"
#include "data/DatabaseScriptableObject.h"

ENUM(FootballerPackType, Basic, Premium, Champion, Daily, Tournament, DailyVideo, Tutorial, Free, Pro,
     PremiumPro, VIPDaily, VIPDailyVideo, Legendary, SuperLeagueCup, Platinum, Fortune, Count)

ENUM(FootballerPackGuaranteeCategory, Rarity, FootballerID, Pro, DropTable)

struct FootballerPackGuaranteeEntry {
    FootballerPackGuaranteeCategory category = FootballerPackGuaranteeCategory::Rarity;
    PackTier packTier = PackTier::Count;
    int32_t footballerId = -1;
    std::string dropTable;
    int32_t count = 0;
    RECORD(FootballerPackGuaranteeEntry, category, packTier, footballerId, dropTable, count)
};

struct FootballerPackEntry {
    std::string id;
    std::string nameID;
    std::vector<std::string> icons; // by the tier that the pack has for the user
    FootballerPackType packType = FootballerPackType::Basic;
    int32_t footballerCount = 0;
    int32_t cardMin = 0; // for each footballer
    int32_t cardMax = 0;
    std::string dropTable;
    bool alwaysNewFootballers = false;
    std::vector<FootballerPackGuaranteeEntry> guarantees;
    bool pitySystemSupport = false;
    int32_t adlockFootballerCount = 0; // how many of them are only revealed after an advert
    float proChance = 0;
    std::vector<int32_t> superstarTokenBase; // by tier
    int32_t superstarPoint = 0;              // points towards the next superstar
    bool superstarSupport = false;           // may contain a superstar
    bool canDropLegendDuplicate = false;
    float legendDuplicateChance = 0;
    RECORD(FootballerPackEntry, id, nameID, icons, packType, footballerCount, cardMin, cardMax, dropTable,
           alwaysNewFootballers, guarantees, pitySystemSupport, adlockFootballerCount, proChance,
           superstarTokenBase, superstarPoint, superstarSupport, canDropLegendDuplicate,
           legendDuplicateChance)

    int32_t UnlockFootballerCount() const { return footballerCount - adlockFootballerCount; }
    // For the tier that the pack has for the user, counted from 1
    int32_t GetSuperstarTokenBase(int32_t inTier) const;
    const std::string& GetPackIcon(int32_t inTier) const; // a key of the database's icons
};

struct FootballerPackDatabase : DatabaseScriptableObject {
    std::vector<FootballerPackEntry> footballerPackEntries;
    DERIVED_RECORD(FootballerPackDatabase, DatabaseScriptableObject, footballerPackEntries)

    const FootballerPackEntry* GetFootballerPack(std::string_view inKey) const; // null if there is none
};
