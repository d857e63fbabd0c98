#pragma once
// A club's stadium, and those that it has built in other regions.

#include "backend/TimedJob.h"
#include "club/Nationality.h"
#include "stadium/management/SurroundingsDatabases.h"
#include "stadium/world/WorldTypes.h"

#include <array>

class SeededRandom;
struct SaveData;
struct StadiumDatabase;

namespace PlayFabInterfaces {
struct StadiumDesignData;
}

// The stands; None is the pitch.
ENUM(Direction, North, South, East, West, NorthEast, NorthWest, SouthEast, SouthWest, None)

struct BuildJob : TimedJob {
    bool isLevelUp = false;
    DERIVED_RECORD(BuildJob, TimedJob, isLevelUp)
};

struct StadiumStandUserData : PlayfabData {
    int32_t level = 0; // 0 is an empty place
    int32_t seatingId = 0;
    int32_t claddingId = 0;
    int32_t roofId = 0;
    std::shared_ptr<BuildJob> buildJob;
    DERIVED_RECORD(StadiumStandUserData, PlayfabData, level, seatingId, claddingId, roofId, buildJob)
};

struct StadiumPitchUserData : PlayfabData {
    int32_t id = 0; // of the grass
    bool pavedSurround = false;
    int32_t color = 0; // of the surround, among UIColors::kitColors
    std::shared_ptr<BuildJob> buildJob;
    float pitchWear01 = 0;
    int64_t lastMatchTimeStampUTC = 0; // in ticks
    DERIVED_RECORD(StadiumPitchUserData, PlayfabData, id, pavedSurround, color, buildJob, pitchWear01,
                   lastMatchTimeStampUTC)

    // The price of changing this pitch into the new one.
    int32_t GetPrice(const StadiumPitchUserData& inNew, const StadiumPitchDatabase& inPitches,
                     const PlayFabInterfaces::StadiumDesignData& inDesign) const;
};

struct StadiumConditionsData : PlayfabData {
    WeatherSetting weather = WeatherSetting::Random;
    TimeSetting time = TimeSetting::Random;
    DERIVED_RECORD(StadiumConditionsData, PlayfabData, weather, time)
};

// The stadium of one region.
struct StadiumPrestigeData : PlayfabData {
    int32_t prestigeIndex = -1; // the region
    int32_t seed = -1;
    float urbanValue = 0.5f;
    Biome biome = Biome::None;
    std::shared_ptr<StadiumPitchUserData> pitchData;
    std::vector<StadiumStandUserData> sectionData;
    std::shared_ptr<StadiumConditionsData> conditionData = std::make_shared<StadiumConditionsData>();
    int32_t presetIndex = 0;
    DERIVED_RECORD(StadiumPrestigeData, PlayfabData, prestigeIndex, seed, urbanValue, biome, pitchData,
                   sectionData, conditionData, presetIndex)
};

struct StadiumUserData : PlayfabData {
    std::string townName;
    std::string stadiumName;
    std::string theStadiumName; // "The " and the name
    float locationX = 0;        // on the map
    float locationY = 0;
    Nationality::Country country = Nationality::Country::England;
    int32_t ticketPrice = 0;
    int32_t ticketPriceIndex = 0;
    // The colours of seats, walls and roof, among UIColors::kitColors. -1 is the club's colour for seats, and
    // the original one for walls and roof.
    using Colours = std::array<int32_t, 3>;
    static constexpr Colours clubColours{-1, -1, -1};
    const Colours& GetColours() const { return useCustomColors ? colorIndex : clubColours; }
    bool useCustomColors = false;
    Colours colorIndex{};
    std::vector<StadiumStandUserData> sectionData; // by Direction
    std::shared_ptr<StadiumPitchUserData> pitchData;
    std::shared_ptr<StadiumConditionsData> conditionData = std::make_shared<StadiumConditionsData>();
    int32_t seed = -1; // of the landscape; -1 until the backend has set the stadium up
    float urbanValue = 0.5f;
    Biome biome = Biome::Temperate;
    int32_t presetIndex = 0;           // the id of the landscape, in UIGenerationPresets
    int32_t currentPrestigeIndex = -1; // the region of this stadium; -1 before the first
    StadiumRegionDatabase::ReigonGroup currentRegionGroup = StadiumRegionDatabase::ReigonGroup::Count;
    std::vector<StadiumPrestigeData> prestigeData;
    std::vector<int32_t> unlockedStadiumStyles;
    int32_t stadiumRewardLevelClaimed = -1;
    int32_t likeCounter = 0;
    int64_t lastLikeTimeUTC = 0; // of the last automatic like, in ticks
    DERIVED_RECORD(StadiumUserData, PlayfabData, townName, stadiumName, theStadiumName, locationX, locationY,
                   country, ticketPrice, ticketPriceIndex, useCustomColors, colorIndex, sectionData,
                   pitchData, conditionData, seed, urbanValue, biome, presetIndex, currentPrestigeIndex,
                   currentRegionGroup, prestigeData, unlockedStadiumStyles, stadiumRewardLevelClaimed,
                   likeCounter, lastLikeTimeUTC)

    using Stands = std::vector<StadiumStandUserData>;
    static constexpr TimeSpan likePause = TimeSpan::Days(2); // between automatic likes

    // Gives a club a stadium if it has none, and replaces a stand's pieces if one of them doesn't exist.
    static void Validate(SaveData& ioData);
    // Draws names, a country and stands, which are larger for a higher quality (0 to 1).
    void Randomize(float inQuality01);
    void RandomizeStands(float inQuality01, const StadiumDatabase& inParts, SeededRandom& ioRandom);
    // Draws pieces that go together for one stand, whose level and building job stay.
    void GetRandomSectionData(const StadiumDatabase& inParts, int32_t inLevel, Direction inDirection,
                              SeededRandom& ioRandom);
    // A stand whose pieces all have this style and shape. Throws if one is missing.
    static StadiumStandUserData MakeStand(const StadiumDatabase& inParts, Direction inDirection,
                                          int32_t inStyle, std::string_view inType, int32_t inLevel);

    // How many fans the stands hold. A stand that is being built counts as it was before.
    int32_t GetStadiumCapacity(const StadiumDatabase& inParts, DateTime inNow) const;
    // For the largest of the club's other stadiums
    int32_t GetCapacityElsewhere(const StadiumDatabase& inParts, DateTime inNow) const;
    // For the largest of all, which unlocks the training slots wherever the club plays.
    int32_t GetLargestCapacity(const StadiumDatabase& inParts, DateTime inNow) const;
    // The same, with the running game's databases and time
    int32_t GetStadiumCapacity() const;
    int32_t GetCapacityElsewhere() const;
    int32_t GetLargestCapacity() const;
    static int32_t CountSeats(const Stands& inStands, const StadiumDatabase& inParts, DateTime inNow);
    // What all stadiums of the club earn between two collections.
    int32_t GetIncome(const PlayFabInterfaces::StadiumDesignData& inRules, const StadiumDatabase& inParts,
                      DateTime inNow) const;
    // The sum of the levels of all stands in all regions, as far as they are finished.
    int32_t GetCumulativeLevel() const;
    // The position of the stadium in use among the club's stadiums, on which its income depends.
    size_t GetPosition() const;
    // The stands of a region's stadium; -1 is the one in use. Null if the club has none there.
    const Stands* FindStands(int32_t inPrestigeIndex) const;
    bool ContainsPreset(int32_t inPrestigeIndex) const;
    // Whether this is the land that the region in use comes with. There it belongs to the club, whatever it
    // has unlocked.
    bool IsOwnLand(int32_t inPresetIndex, const StadiumRegionDatabase& inRegions) const;
    // Whether all stands there have this level.
    bool IsComplete(int32_t inPrestigeIndex, int32_t inHighestLevel) const;
    // A region can be built in once all stadiums of the group before it are complete.
    bool HasCompletedGroup(StadiumRegionDatabase::ReigonGroup inGroup, const StadiumRegionDatabase& inRegions,
                           int32_t inHighestLevel) const;
    // The number (from 1) of the zone that opens because the one before it is complete; 0 if none does.
    int32_t GetOpenedZone(const StadiumRegionDatabase& inRegions, int32_t inHighestLevel) const;
    bool CanReach(const StadiumRegionDatabase::StadiumRegionDatabaseEntry& inRegion,
                  const StadiumRegionDatabase& inRegions, int32_t inHighestLevel) const;
};
