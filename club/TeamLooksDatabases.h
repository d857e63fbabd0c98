#pragma once
// Emblems and kits, whose ids are stored in careers. Sprites are given by the names of their pictures,
// colours as "#rrggbb" or "#rrggbbaa". For a missing picture, the getters return that of an unknown person.

#include "club/TeamCustomisationUserData.h"

#include <array>
#include <span>

// Where an emblem or a kit comes from.
ENUM(KitCategory, CareerRoad, Bundle, Rotational, PreReg, VIP, Event, Count)

// What emblems and kits have in common.
template <class Entry> struct TeamLooksTable {
    using Entries = std::vector<const Entry*>;

    std::vector<Entry> data;

    // For an id beyond the table, some entry, always the same one; null for one that is missing within it.
    const Entry* GetEntry(int32_t inId) const;
    Entries GetEntries(std::span<const int32_t> inIds) const;
    Entries GetEntriesForQualityLevel(int32_t inLevel) const;
    std::vector<int32_t> GetIDsForQualityLevel(int32_t inLevel) const;
    int32_t GetHighestQualityLevel() const;
    int32_t GetHighestID() const;
    // What a club may still get as a random reward.
    Entries GetLockedEntries(const TeamCustomisationUserData& inUserData) const;

protected:
    // Those of this quality that the club may still get, or else those of any lower quality above 0.
    static Entries PickLocked(const Entries& inEntries, const TeamCustomisationUserData& inUserData,
                              std::span<const int32_t> inIdsToIgnore, int32_t inQualityLevel);
};

// Emblems

struct TeamEmblemComponent {
    std::string smallComponentSprite;
    std::string componentSprite;
    bool overrideKitColour = false; // the layer keeps its own colour
    std::string componentColour = "#ff00ff";
    RECORD(TeamEmblemComponent, smallComponentSprite, componentSprite, overrideKitColour, componentColour)

    std::string GetSprite(bool inUseOriginalScale) const;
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

    std::string GetSingleImageSprite() const;
    std::string GetOverlaySprite(bool inUseOriginalScale) const;

    static constexpr auto unlockedIds = &TeamCustomisationUserData::unlockedEmblemIDs;
    bool IsEntryLocked() const; // for the user's club
};

// What is needed to draw rewards, without the looks.
struct ReducedTeamEmblemDatabaseEntry {
    ReducedTeamEmblemDatabaseEntry() = default;
    explicit ReducedTeamEmblemDatabaseEntry(const TeamEmblemDatabaseEntry& inEntry);

    int32_t ID = -1;
    int32_t qualityLevel = -1;
    bool isInRandomRewardPool = false;
    bool isSingleImageEmblem = false;
    bool isComponentEmblem = false;
    std::string eventPoolID;
    RECORD(ReducedTeamEmblemDatabaseEntry, ID, qualityLevel, isInRandomRewardPool, isSingleImageEmblem,
           isComponentEmblem, eventPoolID)
};

struct TeamEmblemDatabase : TeamLooksTable<TeamEmblemDatabaseEntry> {
    CLASS_ENUM(Stars, Star1, Star2, Star3, Star4, Star5)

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

    struct emblemArray {
        std::vector<TeamEmblemDatabaseEntry> entries;
        RECORD(emblemArray, entries)
    };

    // Other forms of the table, by quality and reduced. They are empty in the one that ships.
    std::vector<emblemArray> dataQualityLevels;
    std::vector<ReducedTeamEmblemDatabaseEntry> reducedData;

    std::vector<TeamEmblemPositionData> positionsData;
    std::vector<TeamEmblemStarPosition> starPositions;
    TeamEmblemStarPosition premiumStarsPosition; // for a backing without its own
    PremiumTeamEmblemPositionData premiumEmblemPositionData;
    RECORD(TeamEmblemDatabase, dataQualityLevels, starPositions, positionsData, premiumStarsPosition,
           premiumEmblemPositionData, data, reducedData)

    // For a reward of this quality. The ids to ignore are given away elsewhere.
    static Entries GetLockedEmblemEntres(const Entries& inEntries,
                                         const TeamCustomisationUserData& inUserData,
                                         std::span<const int32_t> inIdsToIgnore, int32_t inQualityLevel) {
        return PickLocked(inEntries, inUserData, inIdsToIgnore, inQualityLevel);
    }

    const TeamEmblemPositionData* GetPositionData(int32_t inId) const; // null if there is none
    // Adds the positions of the stars for a number of competitions won, and sets their scale. Does nothing if
    // the emblem's backing has no layout of its own: use GetPremiumStarsPositions then.
    void GetStarsPositions(int32_t inId, int32_t inCompetitionsWon,
                           std::vector<std::array<float, 2>>& ioPositions, float& ioScale) const;
    void GetPremiumStarsPositions(int32_t inCompetitionsWon, std::vector<std::array<float, 2>>& ioPositions,
                                  float& ioScale) const;
};

// Kits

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
           isComponentKit, showCommonElements, eventPoolID, primaryColour, secondaryColour, tertiaryColour,
           sponsorComponent, manufacturerSprite, manufacturerComponent, kitOverlaySprite, primaryGKColours,
           secondaryGKColours, singleImageIsAddressable, singleImageSpriteName, baseColourSpriteIsAddressable,
           baseColourSpriteName)

    std::string GetSingleImageSprite() const;
    std::string GetBaseColourSprite() const;
    std::string GetOverlaySprite() const;
    std::string GetManufacturerSprite() const;

    static constexpr auto unlockedIds = &TeamCustomisationUserData::unlockedKitStyleIDs;
    bool IsEntryLocked() const; // for the user's club
};

struct ReducedTeamKitDatabaseEntry {
    ReducedTeamKitDatabaseEntry() = default;
    explicit ReducedTeamKitDatabaseEntry(const TeamKitDatabaseEntry& inEntry);

    int32_t ID = -1;
    int32_t qualityLevel = -1;
    bool isSingleImageKit = false;
    bool isComponentKit = false;
    bool isInRandomRewardPool = false;
    std::string eventPoolID;
    RECORD(ReducedTeamKitDatabaseEntry, ID, qualityLevel, isSingleImageKit, isComponentKit,
           isInRandomRewardPool, eventPoolID)
};

struct TeamKitDatabase : TeamLooksTable<TeamKitDatabaseEntry> {
    struct kitArray {
        std::vector<TeamKitDatabaseEntry> entries;
        RECORD(kitArray, entries)
    };

    // As for emblems.
    std::vector<kitArray> dataQualityLevels;
    std::vector<ReducedTeamKitDatabaseEntry> reducedData;
    RECORD(TeamKitDatabase, dataQualityLevels, data, reducedData)

    // As for emblems.
    static Entries GetLockedKitEntries(const Entries& inEntries, const TeamCustomisationUserData& inUserData,
                                       std::span<const int32_t> inIdsToIgnore, int32_t inQualityLevel) {
        return PickLocked(inEntries, inUserData, inIdsToIgnore, inQualityLevel);
    }
};
