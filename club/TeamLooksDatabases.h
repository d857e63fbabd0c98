#pragma once
// Emblems and kits. Careers hold the ids. Sprites are named by their pictures, colours are "#rrggbb" or
// "#rrggbbaa".

#include "platform/base/Record.h"

#include <array>

// Where an emblem or a kit comes from.
ENUM(KitCategory, CareerRoad, Bundle, Rotational, PreReg, VIP, Event, Count)

struct TeamEmblemDatabase {
    CLASS_ENUM(Stars, Star1, Star2, Star3, Star4, Star5)

    struct TeamEmblemComponent {
        std::string smallComponentSprite;
        std::string componentSprite;
        bool overrideKitColour = false; // the layer keeps its own colour
        std::string componentColour = "#ff00ff";
        RECORD(TeamEmblemComponent, smallComponentSprite, componentSprite, overrideKitColour, componentColour)
    };

    struct TeamEmblemDatabaseEntry {
        KitCategory category = KitCategory::Count;
        int32_t ID = -1;
        int32_t positionDataID = -1;
        int32_t qualityLevel = -1;
        bool isInRandomRewardPool = false;
        bool isSingleImageEmblem = false;
        bool isComponentEmblem = false; // drawn in layers
        std::string eventPoolID;
        std::string singleImageSpriteName;
        bool singleImageIsAddressable = false;
        TeamEmblemComponent backingComponent;
        TeamEmblemComponent primaryComponent;
        TeamEmblemComponent secondaryComponent;
        std::string emblemOverlaySprite; // on top, in its own colours
        std::string smallEmblemOverlaySprite;
        TeamEmblemComponent iconComponent;
        RECORD(TeamEmblemDatabaseEntry, category, ID, positionDataID, qualityLevel, isInRandomRewardPool,
               isSingleImageEmblem, isComponentEmblem, eventPoolID, singleImageSpriteName,
               singleImageIsAddressable, backingComponent, primaryComponent, secondaryComponent,
               emblemOverlaySprite, smallEmblemOverlaySprite, iconComponent)
    };

    // Where the layers lie and how large they are.
    struct TeamEmblemPositionData {
        int32_t id = 0;
        std::array<float, 2> backingPosition{}, backingSize{};
        std::array<float, 2> primaryPosition{}, primarySize{};
        std::array<float, 2> secondaryPosition{}, secondarySize{};
        std::array<float, 2> overlayPosition{}, overlaySize{};
        std::array<float, 2> iconPosition{}, iconSize{};
        RECORD(TeamEmblemPositionData, id, backingPosition, backingSize, primaryPosition, primarySize,
               secondaryPosition, secondarySize, overlayPosition, overlaySize, iconPosition, iconSize)
    };
    struct PremiumTeamEmblemPositionData {
        std::array<float, 2> position{}, size{};
        RECORD(PremiumTeamEmblemPositionData, position, size)
    };

    struct TeamEmblemStarPositionData {
        float starScale = 0.2f;
        std::vector<std::array<float, 2>> starPositions;
        RECORD(TeamEmblemStarPositionData, starScale, starPositions)
    };
    // The stars on emblems with this backing: a row for one star, a row for two, and so on.
    struct TeamEmblemStarPosition {
        std::string backingSprite;
        std::vector<TeamEmblemStarPositionData> starsPositions;
        RECORD(TeamEmblemStarPosition, backingSprite, starsPositions)
    };

    std::vector<TeamEmblemDatabaseEntry> data;
    std::vector<TeamEmblemPositionData> positionsData;
    std::vector<TeamEmblemStarPosition> starPositions;
    TeamEmblemStarPosition premiumStarsPosition; // for a backing without its own
    PremiumTeamEmblemPositionData premiumEmblemPositionData;
    RECORD(TeamEmblemDatabase, data, positionsData, starPositions, premiumStarsPosition,
           premiumEmblemPositionData)
};

struct TeamKitDatabase {
    struct TeamKitComponent {
        std::string componentColour = "#ff00ff";
        bool useComponentGradient = false;
        std::vector<std::string> componentGradient; // evenly spaced colours
        RECORD(TeamKitComponent, componentColour, useComponentGradient, componentGradient)
    };

    struct TeamKitDatabaseEntry {
        KitCategory category = KitCategory::Count;
        int32_t ID = -1;
        int32_t qualityLevel = -1; // also the level of its price
        bool isInRandomRewardPool = false;
        bool isSingleImageKit = false;
        bool isComponentKit = false; // a base tinted with the colours
        bool showCommonElements = false;
        std::string eventPoolID;
        std::string primaryColour = "#000000"; // the club's: it tints emblem, crowd and footballers too
        std::string secondaryColour = "#000000";
        std::string tertiaryColour = "#000000";
        TeamKitComponent sponsorComponent;
        std::string manufacturerSprite;
        TeamKitComponent manufacturerComponent;
        std::string kitOverlaySprite;
        std::string primaryGKColours = "#ff4080";
        std::string secondaryGKColours = "#ffcc00";
        bool singleImageIsAddressable = false;
        std::string singleImageSpriteName;
        bool baseColourSpriteIsAddressable = false;
        std::string baseColourSpriteName;
        RECORD(TeamKitDatabaseEntry, category, ID, qualityLevel, isInRandomRewardPool, isSingleImageKit,
               isComponentKit, showCommonElements, eventPoolID, primaryColour, secondaryColour,
               tertiaryColour, sponsorComponent, manufacturerSprite, manufacturerComponent, kitOverlaySprite,
               primaryGKColours, secondaryGKColours, singleImageIsAddressable, singleImageSpriteName,
               baseColourSpriteIsAddressable, baseColourSpriteName)
    };

    std::vector<TeamKitDatabaseEntry> data;
    RECORD(TeamKitDatabase, data)
};
