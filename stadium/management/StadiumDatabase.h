#pragma once
// What stands are built of, and the looks that the builder offers. Careers store the ids, so they have to
// stay. Prices are charged as they are, not in thousands, despite their names. `unlockCriteria` is a logic
// expression of the criteria language.

#include "data/DatabaseScriptableObject.h"

#include <array>

ENUM(StadiumCategory, Seating, Cladding, Roof, Barrier, Count)
ENUM(StadiumPiece, Corner, End, Side, Count)

struct StadiumDatabaseEntry {
    int32_t ID = 0;
    int32_t style = 0;
    std::string stadiumType; // the shape: "Straight" or another; "Any" goes with all of them
    StadiumCategory category = StadiumCategory::Seating;
    StadiumPiece pieceType = StadiumPiece::Corner;
    std::string name;
    std::string description;
    std::string model;
    bool hasHandedModel = false;     // "_L" and "_R"
    bool hasEntranceVarient = false; // "_E"
    int32_t costInThousands = 0;
    int32_t level = 0;          // 0 is an empty place
    int32_t neighbourLevel = 0; // for a barrier: the level of the lower stand beside it
    std::string buildStateModel;
    bool emblem = false;
    std::vector<int32_t> roofingAvailable;
    std::string icon;
    int32_t fanCapacity = 0;
    int32_t wageBudgetGained = 0;
    float upgradeTime = 0; // minutes
    std::string unlockCriteria;
    RECORD(StadiumDatabaseEntry, ID, style, stadiumType, category, pieceType, name, description, model,
           hasHandedModel, hasEntranceVarient, costInThousands, level, neighbourLevel, buildStateModel,
           emblem, roofingAvailable, icon, fanCapacity, wageBudgetGained, upgradeTime, unlockCriteria)

    // The model while the stand is being built, or after.
    std::string GetModelString(bool inBuildState) const { return inBuildState ? buildStateModel : model; }
    std::string GetLeftHandedModelString(bool inBuildState) const {
        return GetModelString(inBuildState) + "_L";
    }
    std::string GetRightHandedModelString(bool inBuildState) const {
        return GetModelString(inBuildState) + "_R";
    }
    std::string GetEntranceVarientModelString(bool inBuildState) const {
        return inBuildState ? buildStateModel : model + "_E";
    }
};

// For an unknown id the first part is used. "The same piece" is one of the same style, shape, category and
// kind of stand; the first that fits is taken.
struct StadiumDatabase : DatabaseScriptableObject {
    using Entry = StadiumDatabaseEntry;
    using Entries = std::vector<const Entry*>;

    std::vector<Entry> stadiumParts;
    DERIVED_RECORD(StadiumDatabase, DatabaseScriptableObject, stadiumParts)

    const Entry& GetStadiumEntry(int32_t inId) const;
    bool CheckIfEntryExists(int32_t inId) const;
    const Entry* GetRoofEntry(int32_t inStyleID) const; // null if the style has none
    // Each once
    std::vector<std::string> GetAllStadiumTypes() const;
    std::vector<int32_t> GetAllStadiumStyles() const;
    // Styles of this level in which a club may build, by what it has unlocked.
    std::vector<int32_t> GetAllStadiumStylesOfLevel(int32_t inLevel, int32_t inMaxStyleID,
                                                    const std::vector<int32_t>& inUnlocked) const;
    static bool IsStyleUnlocked(int32_t inStyle, const std::vector<int32_t>& inUnlocked);

    // If there is none: null with `inAllowNoResult`, otherwise it throws. "Any" goes with every shape.
    const Entry* SearchStadiumEntry(int32_t inStyle, std::string_view inStadiumType,
                                    StadiumCategory inCategory, StadiumPiece inPiece, int32_t inLevel,
                                    bool inAllowNoResult) const;
    Entries SearchStadiumEntries(StadiumCategory inCategory, StadiumPiece inPiece, int32_t inLevel) const;
    Entries SearchStadiumEntries(StadiumCategory inCategory, int32_t inStyle) const;
    // Includes parts that go with every shape.
    Entries SearchStadiumEntries(std::string_view inStadiumType, StadiumCategory inCategory,
                                 StadiumPiece inPiece, int32_t inLevel) const;

    // The same piece at another level. At the highest level, a piece is its own next one.
    const Entry& GetPieceMaxLevel(const Entry& inEntry) const;
    const Entry* GetPiecePreviousLevel(const Entry& inEntry) const; // null below the lowest
    const Entry* GetPieceNextLevel(const Entry& inEntry, bool inAllowNoResult) const;
    const Entry& GetBarrier(StadiumPiece inPiece, int32_t inLevel, int32_t inNeighbourLevel) const;
};

// Seating, cladding and roof that go together.
struct StadiumDatabaseGroupEntry {
    int32_t ID = 0;
    int32_t style = 0;
    std::string stadiumType;
    StadiumPiece pieceType = StadiumPiece::Corner;
    int32_t seatingID = 0;
    int32_t claddingID = 0;
    int32_t roofID = 0; // -1: none
    int32_t level = 0;
    bool visible = false;
    RECORD(StadiumDatabaseGroupEntry, ID, style, stadiumType, pieceType, seatingID, claddingID, roofID, level,
           visible)
};

struct StadiumGroupDatabase : DatabaseScriptableObject {
    using Entries = std::vector<const StadiumDatabaseGroupEntry*>;

    std::vector<StadiumDatabaseGroupEntry> groups;
    DERIVED_RECORD(StadiumGroupDatabase, DatabaseScriptableObject, groups)

    // Straight stands or any others, with a roof or without one.
    Entries FilterEntries(StadiumPiece inPiece, int32_t inLevel, bool inStraight, bool inHasRoof) const;
    Entries FilterEntries(StadiumPiece inPiece, int32_t inLevel, bool inStraight, bool inHasRoof,
                          int32_t inSeatID,
                          int32_t inCladdingID) const; // without hidden ones
    Entries FilterEntries(StadiumPiece inPiece, int32_t inLevel, bool inStraight, bool inHasRoof,
                          int32_t inStyleID, bool inShowHidden) const;
    const StadiumDatabaseGroupEntry* GetGroupEntryFromIDs(int32_t inCladdingID, int32_t inRoofID,
                                                          int32_t inSeatID) const;
    Entries FilterHiddenEntries() const;
    // Whether the style of a group has such a piece at all.
    bool IsEntryValidForRoofID(const StadiumDatabaseGroupEntry& inEntry, int32_t inRoofID) const;
    bool IsEntryValidForCladdingID(const StadiumDatabaseGroupEntry& inEntry, int32_t inCladdingID) const;
};

struct StadiumFrontageDatabase;

// What can hang in front of the main entrance.
struct StadiumFrontageDatabaseEntry {
    int32_t ID = 0;
    std::string name;
    std::string description;
    std::string texture;
    int32_t costInThousands = 0;
    std::string unlockCriteria;
    RECORD(StadiumFrontageDatabaseEntry, ID, name, description, texture, costInThousands, unlockCriteria)

    std::string GetTexture(const StadiumFrontageDatabase& inDatabase) const; // its file
};

struct StadiumFrontageDatabase : DatabaseScriptableObject {
    std::vector<StadiumFrontageDatabaseEntry> stadiumFrontage;
    DERIVED_RECORD(StadiumFrontageDatabase, DatabaseScriptableObject, stadiumFrontage)

    static const StadiumFrontageDatabase& Get();
    // Returns the first one for an unknown id.
    const StadiumFrontageDatabaseEntry& GetStadiumFrontageEntry(int32_t inId) const;
};
