#pragma once
// What stands are built of, and the looks that the builder offers. Careers hold the ids. Prices are taken as
// they stand, whatever their names say. `unlockCriteria` is a logic expression of the criteria language.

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
    int32_t neighbourLevel = 0; // of a barrier: the lower stand's beside it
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
};

// The first part stands for each id that there isn't.
struct StadiumDatabase : DatabaseScriptableObject {
    std::vector<StadiumDatabaseEntry> stadiumParts;
    DERIVED_RECORD(StadiumDatabase, DatabaseScriptableObject, stadiumParts)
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
    std::vector<StadiumDatabaseGroupEntry> groups;
    DERIVED_RECORD(StadiumGroupDatabase, DatabaseScriptableObject, groups)
};

struct StadiumFrontageDatabaseEntry {
    int32_t ID = 0;
    std::string name;
    std::string description;
    std::string texture;
    int32_t costInThousands = 0;
    std::string unlockCriteria;
    RECORD(StadiumFrontageDatabaseEntry, ID, name, description, texture, costInThousands, unlockCriteria)
};

struct StadiumFrontageDatabase : DatabaseScriptableObject {
    std::vector<StadiumFrontageDatabaseEntry> stadiumFrontage;
    DERIVED_RECORD(StadiumFrontageDatabase, DatabaseScriptableObject, stadiumFrontage)
};

// How a stand's picture lies in its list cell.
struct StadiumImagesDatabase {
    struct StadiumImage {
        std::string sprite;
        std::array<float, 2> position{}, size{};
        RECORD(StadiumImage, sprite, position, size)
    };

    std::vector<StadiumImage> data;
    RECORD(StadiumImagesDatabase, data)
};
