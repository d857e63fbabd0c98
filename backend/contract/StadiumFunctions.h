/*
 * Declares what the stadium calls send and receive: building and rushing sections, pitch wear,
 * names, location, landscape, prestige and likes. Requests add their arguments to RequestBase, and
 * results hand back the stadium's save data, joined by finances, sponsors or the player's data
 * where a call can touch them. Some results serve more than one call, so a changed field can reach
 * further than the struct's name suggests. The structs hold data only, and the field list in each
 * macro has to match the members.
 */
#pragma once
// The stadium and its surroundings.

#include "backend/RequestBase.h"
#include "backend/SaveData.h"
#include "stadium/management/StadiumUserData.h"

namespace PlayFabInterfaces {

// For RequestStadiumSectionUpgrade. With Direction::None it is about the pitch and the colours of the ground.
struct RequestUpgradeStadiumSection : RequestBase {
    // North is a real side of the ground, so a request about the pitch or the colours must set
    // Direction::None itself; leaving the field alone means the north section.
    Direction direction = Direction::North;
    int32_t level = 0;
    int32_t seatingId = 0;
    int32_t claddingId = 0;
    int32_t roofId = 0;
    int32_t frontage = 0;
    int32_t color = 0;
    bool emblem = false;
    int32_t pitchId = 0;
    bool pavedSurround = false; // in `color`
    bool useCustomColors = false;
    // Starts as clubColours while useCustomColors starts as false, so a request left at its
    // defaults doesn't ask for custom colours.
    StadiumUserData::Colours colorIndex = StadiumUserData::clubColours;
    DERIVED_RECORD(RequestUpgradeStadiumSection, RequestBase, direction, level, seatingId, claddingId, roofId,
                   frontage, color, emblem, pitchId, pavedSurround, useCustomColors, colorIndex)
};

// Finds the job by the side of the ground alone; no job ID travels with it.
struct RequestRushStadiumSectionJob : RequestBase {
    Direction direction = Direction::North;
    bool wasRushVideoWatched = false;
    DERIVED_RECORD(RequestRushStadiumSectionJob, RequestBase, direction, wasRushVideoWatched)
};

// For RequestStadiumSectionUpgrade and RushStadiumSectionJob.
struct UpgradeStadiumSectionResult {
    // Nothing in this record says which of the two calls it answers, so the caller has to know
    // what it asked for.
    std::shared_ptr<FinanceModifyResult> financeModifyResult;
    std::shared_ptr<StadiumUserData> stadiumUserData;
    std::shared_ptr<SponsorUserData> sponsorUserData;
    RECORD(UpgradeStadiumSectionResult, financeModifyResult, stadiumUserData, sponsorUserData)
};

// For CheckStadiumSectionJobs.
struct ClearStadiumBuildJobResult {
    std::shared_ptr<FinanceModifyResult> financeModifyResult;
    std::shared_ptr<StadiumUserData> stadiumUserData;
    std::shared_ptr<SponsorUserData> sponsorUserData;
    std::shared_ptr<PlayerUserData> playerUserData;
    // This flag and the next start as false, so a fresh result reports neither a change nor a
    // higher level. They are separate because a stadium can change without gaining a level.
    bool stadiumChanged = false;
    bool stadiumLevelIncreased = false;
    RECORD(ClearStadiumBuildJobResult, financeModifyResult, stadiumUserData, sponsorUserData, playerUserData,
           stadiumChanged, stadiumLevelIncreased)
};

struct UpdatePitchWearResult {
    // Named plain userData, unlike the stadiumUserData of the other results. The macro is given
    // the name as it stands.
    std::shared_ptr<StadiumUserData> userData;
    RECORD(UpdatePitchWearResult, userData)
};

struct RequestSetStadiumDetails : RequestBase {
    std::string stadiumName;
    std::string townName;
    // Merely a starting value. A location that was never set can't be told from a real choice of
    // Afghanistan, so always fill it in.
    Nationality::Country stadiumLocation = Nationality::Country::Afghanistan;
    DERIVED_RECORD(RequestSetStadiumDetails, RequestBase, stadiumName, townName, stadiumLocation)
};

struct SetStadiumDetailsResult {
    std::shared_ptr<StadiumUserData> stadiumUserData;
    RECORD(SetStadiumDetailsResult, stadiumUserData)
};

struct RequestSetLocationPreset : RequestBase {
    // A position among the presets, not the region ID that RequestSelectPresetStadiumIndex sends
    // under the same name.
    int32_t presetIndex = 0;
    DERIVED_RECORD(RequestSetLocationPreset, RequestBase, presetIndex)
};

struct SetLocationPresetResult {
    std::shared_ptr<StadiumUserData> stadiumUserData;
    RECORD(SetLocationPresetResult, stadiumUserData)
};

// Shares its field name and type with RequestSetLocationPreset, so the compiler won't notice if
// the two values are mixed up.
struct RequestSelectPresetStadiumIndex : RequestBase {
    int32_t presetIndex = 0; // the id of a region, unlike in the other requests
    DERIVED_RECORD(RequestSelectPresetStadiumIndex, RequestBase, presetIndex)
};

struct SelectPresetStadiumIndexResult {
    std::shared_ptr<StadiumUserData> stadiumUserData;
    RECORD(SelectPresetStadiumIndexResult, stadiumUserData)
};

struct RequestSetStadiumBiomeSelection : RequestBase {
    // Starts as Biome::None, so a request that forgets its biome names none instead of a real one.
    Biome newBiome = Biome::None;
    DERIVED_RECORD(RequestSetStadiumBiomeSelection, RequestBase, newBiome)
};

// Carries finances and sponsors beside the stadium, so a caller that stores only the stadium would
// drop part of the answer.
struct SetStadiumBiomeSelectionResult {
    std::shared_ptr<StadiumUserData> stadiumUserData;
    std::shared_ptr<FinanceModifyResult> financeResult;
    std::shared_ptr<SponsorUserData> sponsorUserData;
    RECORD(SetStadiumBiomeSelectionResult, stadiumUserData, financeResult, sponsorUserData)
};

// Sends the biome along with the seed, urban value and preset index, so the whole landscape
// changes in one call. RequestSetStadiumBiomeSelection sends the biome alone.
struct RequestSetBiomeSelections : RequestBase {
    Biome newBiome = Biome::None;
    int32_t seed = 0;
    float urbanValue = 0;
    int32_t presetIndex = 0;
    // False unless set, so a reset has to be asked for explicitly.
    bool isResetting = false;
    DERIVED_RECORD(RequestSetBiomeSelections, RequestBase, newBiome, seed, urbanValue, presetIndex,
                   isResetting)
};

struct SetBiomeSelectionsResult {
    std::shared_ptr<StadiumUserData> stadiumUserData;
    std::shared_ptr<FinanceModifyResult> financeResult;
    std::shared_ptr<SponsorUserData> sponsorUserData;
    RECORD(SetBiomeSelectionsResult, stadiumUserData, financeResult, sponsorUserData)
};

// For RecalculateStadiumSeed.
struct RequestSetNewLandscapeSeed : RequestBase {
    int32_t seed = 0;
    float urbanValue = 0;
    // False by default, so a caller must claim a free change explicitly.
    bool free = false;
    DERIVED_RECORD(RequestSetNewLandscapeSeed, RequestBase, seed, urbanValue, free)
};

// For RecalculateStadiumSeed.
struct SetNewLandscapeSeedResult {
    // Has no sponsor data, unlike the two biome results, so code shared between them can't count
    // on that field.
    std::shared_ptr<StadiumUserData> stadiumUserData;
    std::shared_ptr<FinanceModifyResult> financeResult;
    RECORD(SetNewLandscapeSeedResult, stadiumUserData, financeResult)
};

struct RequestActivatePrestigeMode : RequestBase {
    // An int32_t entry ID, where RequestSetNewLikeAmount below names its target by a string.
    int32_t targetEntryID = 0;
    DERIVED_RECORD(RequestActivatePrestigeMode, RequestBase, targetEntryID)
};

// Stadium, player and finances come back together, so all three can be replaced from the same
// answer.
struct ActivatePrestigeModeResult {
    std::shared_ptr<StadiumUserData> stadiumUserData;
    std::shared_ptr<PlayerUserData> playerUserData;
    std::shared_ptr<FinanceModifyResult> financeResult;
    RECORD(ActivatePrestigeModeResult, stadiumUserData, playerUserData, financeResult)
};

struct RequestUpdatePrestigeMode : RequestBase {
    int32_t targetEntryID = 0;
    DERIVED_RECORD(RequestUpdatePrestigeMode, RequestBase, targetEntryID)
};

// Has the same fields as ActivatePrestigeModeResult but is a type of its own, so a change to one
// has to be repeated in the other if they are to stay alike.
struct UpdatePrestigeModeResult {
    std::shared_ptr<StadiumUserData> stadiumUserData;
    std::shared_ptr<PlayerUserData> playerUserData;
    std::shared_ptr<FinanceModifyResult> financeResult;
    RECORD(UpdatePrestigeModeResult, stadiumUserData, playerUserData, financeResult)
};

struct RequestSetNewLikeAmount : RequestBase {
    std::string targetID;
    DERIVED_RECORD(RequestSetNewLikeAmount, RequestBase, targetID)
};

struct SetNewLikeAmountResult {
    // Tells whether the stadium below is the player's own. It starts as false, so don't put the
    // data in place of his own stadium unless it is set.
    bool isPlayerStadiumUserData = false;
    std::shared_ptr<StadiumUserData> stadiumUserData;
    RECORD(SetNewLikeAmountResult, isPlayerStadiumUserData, stadiumUserData)
};

// The backend knows these too. This version of the game doesn't send or read them.

struct RushStadiumSectionJobResult {
    // Lacks the sponsorUserData of UpgradeStadiumSectionResult, which is the record that serves
    // RushStadiumSectionJob.
    std::shared_ptr<FinanceModifyResult> financeModifyResult;
    std::shared_ptr<StadiumUserData> stadiumUserData;
    RECORD(RushStadiumSectionJobResult, financeModifyResult, stadiumUserData)
};

}
