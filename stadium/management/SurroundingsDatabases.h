#pragma once
// The pitch, what stands around it, and the places where a stadium can be built. Careers store the ids, so
// they have to stay.

#include "data/DatabaseScriptableObject.h"
#include "stadium/world/WorldTypes.h"

struct StadiumPitchDatabaseEntry {
    // The channel of the pitch's material that shows the pattern.
    CLASS_ENUM(PitchColorChannel, Red, Green, Blue, Alpha)

    int32_t ID = 0;
    std::string name;
    std::string description;
    std::string texture;
    std::string icon;
    std::string rewardIcon;
    int32_t costInThousands = 0; // charged as it is, not in thousands
    PitchColorChannel channel = PitchColorChannel::Red;
    std::string unlockCriteria; // a logic expression
    RECORD(StadiumPitchDatabaseEntry, ID, name, description, texture, icon, rewardIcon, costInThousands,
           channel, unlockCriteria)
};

struct StadiumPitchDatabase : DatabaseScriptableObject {
    std::vector<StadiumPitchDatabaseEntry> pitches;
    DERIVED_RECORD(StadiumPitchDatabase, DatabaseScriptableObject, pitches)

    // Returns the first one for an unknown id.
    const StadiumPitchDatabaseEntry& GetStadiumPitchEntry(int32_t inId) const;
};

struct StadiumPeripheral {
    CLASS_ENUM(Category, Sideline, SponsorBoard, GoalPost)

    int32_t id = 0;
    Category category = Category::Sideline;
    std::string name;
    std::string description;
    std::string model;
    int32_t levelUnlocked = 0; // from this stadium level on
    RECORD(StadiumPeripheral, id, category, name, description, model, levelUnlocked)
};

struct StadiumPeripheralsDatabase : DatabaseScriptableObject {
    std::vector<StadiumPeripheral> stadiumPeripherals;
    DERIVED_RECORD(StadiumPeripheralsDatabase, DatabaseScriptableObject, stadiumPeripherals)

    // Returns the first one for an unknown id.
    const StadiumPeripheral& GetStadiumPeripheral(int32_t inId) const;
    std::vector<const StadiumPeripheral*>
    GetPeripheralsByCategory(StadiumPeripheral::Category inCategory) const;
    // The best one that a stadium of this level has; null if it has none.
    const StadiumPeripheral* SearchPeripheralForLevel(StadiumPeripheral::Category inCategory,
                                                      int32_t inLevel) const;
};

struct StadiumRegionDatabase : DatabaseScriptableObject {
    CLASS_ENUM(ReigonGroup, A, B, C, Count)

    struct StadiumRegionDatabaseEntry {
        int32_t ID = -1;
        ReigonGroup group = ReigonGroup::Count;
        std::string name;
        std::string location;
        std::string staticImage;
        int32_t presetIndex = -1; // the id of its landscape, in UIGenerationPresets
        WeatherSetting weather = WeatherSetting::Random;
        TimeSetting time = TimeSetting::Random;
        Biome biome = Biome::None;
        float pipX = -1; // the marker
        float pipY = -1;
        float mapLocationX = -1;
        float mapLocationY = -1;
        RECORD(StadiumRegionDatabaseEntry, ID, group, name, location, staticImage, presetIndex, weather, time,
               biome, pipX, pipY, mapLocationX, mapLocationY)
    };

    std::vector<StadiumRegionDatabaseEntry> data;
    DERIVED_RECORD(StadiumRegionDatabase, DatabaseScriptableObject, data)

    // Null if there is none.
    const StadiumRegionDatabaseEntry* GetEntry(int32_t inID) const;
    const StadiumRegionDatabaseEntry* GetEntryFromPresetIndex(int32_t inPresetIndex) const;
    std::vector<const StadiumRegionDatabaseEntry*> GetEntriesOfGroup(ReigonGroup inTargetGroup) const;
};

struct CosmeticsDatabase : DatabaseScriptableObject {
    struct CosmeticsDatabaseEntry {
        int32_t ID = 0;
        std::string poolID;
        std::string name;
        std::string icon;
        std::string prefab; // the model's key
        RECORD(CosmeticsDatabaseEntry, ID, poolID, name, icon, prefab)

        std::string GetPrefab() const; // the model
    };

    std::string generalCosmeticsIcon;
    std::vector<CosmeticsDatabaseEntry> databaseEntries;
    DERIVED_RECORD(CosmeticsDatabase, DatabaseScriptableObject, generalCosmeticsIcon, databaseEntries)

    // Returns the first one for an unknown id.
    const CosmeticsDatabaseEntry& GetEntry(int32_t inID) const;
};

// Where to find the models of showpieces that were added after the game was shipped.
struct ExtraCosmeticsAddressableDatabase {
    struct AddressableDatabaseEntry {
        std::string key;
        std::string addressablePath;
        RECORD(AddressableDatabaseEntry, key, addressablePath)
    };

    std::vector<AddressableDatabaseEntry> entries;
    RECORD(ExtraCosmeticsAddressableDatabase, entries)

    static const ExtraCosmeticsAddressableDatabase& Get();
    const std::string& GetAddressablePath(const std::string& inKey) const; // the key itself for all others
};

// The landscapes, and how built-up each may be.
struct UIGenerationPresets {
    struct GenerationPresetInfo {
        int32_t id = 0;
        std::string name;
        std::string icon;
        Biome biome = Biome::None;
        float minUrbanValue = 0;
        float maxUrbanValue = 0;
        bool hasCoast = false; // always by the sea; others may be
        RECORD(GenerationPresetInfo, id, name, icon, biome, minUrbanValue, maxUrbanValue, hasCoast)
    };

    std::vector<GenerationPresetInfo> presets;
    RECORD(UIGenerationPresets, presets)

    const GenerationPresetInfo* FindPresetByID(int32_t inID) const; // null if there is none
    const GenerationPresetInfo& GetPresetByID(int32_t inID) const;  // throws if there is none
};
