/*
 * Declares the plain records that make up a sent club, nested in NetworkSaveData, and the
 * functions that convert and compare it. The sections are held by value, so one that was missing
 * at the sender shows up with its default values. Ids and levels take 16 bits, while seeds and the
 * like counter keep 32 and fractions stay floats.
 */
#pragma once
// A club as it is sent to the opponent's game: only what a match and its stadium need, in few bytes.

#include "platform/base/Record.h"

// A forward declaration is enough, as SaveData appears below just as a reference and inside a
// shared_ptr.
struct SaveData;

// Has no alpha; the receiver sets it to 1.
struct NetworkColor {
    int16_t r = 0, g = 0, b = 0; // 0 to 255
    RECORD(NetworkColor, r, g, b)
};
struct NetworkTeamUserData {
    NetworkColor primaryColor;
    NetworkColor secondaryColor;
    int16_t country = 0;
    int16_t formationID = 0;
    int16_t playstyleID = 0;
    int16_t mentalityID = 0;
    // Lists like this one are checked when they are filled: an id beyond 16 bits throws, while a
    // single field such as formationID is cut to its low 16 bits.
    std::vector<int16_t> teamRoles;
    std::vector<int16_t> halfTimeTactics;
    RECORD(NetworkTeamUserData, primaryColor, secondaryColor, country, formationID, playstyleID, mentalityID,
           teamRoles, halfTimeTactics)
};
struct NetworkTeamCustomisationUserData {
    int16_t selectedEmblemID = 0;
    // Empty both when the sender chose nothing and when its record had no list.
    std::vector<int16_t> selectedChatMessages;
    int16_t selectedKitStyleID = 0;
    int16_t selectedAwayKitStyleID = 0;
    std::vector<int16_t> selectedCosmeticsIDs;
    int16_t unlockedStadiumLevel = 0;
    int16_t selectedSponsorID = 0;
    RECORD(NetworkTeamCustomisationUserData, selectedEmblemID, selectedChatMessages, selectedKitStyleID,
           selectedAwayKitStyleID, selectedCosmeticsIDs, unlockedStadiumLevel, selectedSponsorID)
};
struct NetworkFootballerUserData {
    int16_t id = 0;
    int16_t shirt = 0;
    // Two clubs are compared with a tolerance of 0.001 for this value, and exactly for the numbers
    // around it that count.
    float ovr01 = 0;
    int16_t fPosID = 0;
    int16_t dupls = 0;
    int16_t uLvl = 0;
    int16_t fitness = 0;
    std::vector<int16_t> fTrend;
    int16_t pState = 0;
    int16_t visualID = 0;
    int32_t seed = 0;
    RECORD(NetworkFootballerUserData, id, shirt, ovr01, fPosID, dupls, uLvl, fitness, fTrend, pState,
           visualID, seed)
};
// The group a footballer is in matters when clubs are compared, the position within the group
// doesn't.
struct NetworkSquadUserData {
    std::vector<NetworkFootballerUserData> startingEleven;
    std::vector<NetworkFootballerUserData> subFootballers;
    std::vector<NetworkFootballerUserData> reserveFootballers;
    RECORD(NetworkSquadUserData, startingEleven, subFootballers, reserveFootballers)
};
struct NetworkStadiumStandUserData {
    int16_t level = 0;
    int16_t seatingId = 0;
    int16_t claddingId = 0;
    int16_t roofId = 0;
    RECORD(NetworkStadiumStandUserData, level, seatingId, claddingId, roofId)
};
struct NetworkStadiumPitchUserData {
    int16_t id = 0;
    bool pavedSurround = false;
    int16_t color = 0;
    float pitchWear01 = 0;
    RECORD(NetworkStadiumPitchUserData, id, pavedSurround, color, pitchWear01)
};
struct NetworkStadiumUserData {
    float locationX = 0;
    float locationY = 0;
    // If this is empty, the receiver's stadium gets useCustomColors set to false.
    std::vector<int16_t> colorIndex;
    std::vector<NetworkStadiumStandUserData> sectionData;
    // Held by value, so a stadium without pitch data is sent with the defaults of this record.
    NetworkStadiumPitchUserData pitchData;
    int32_t seed = 0;
    float urbanValue = 0;
    int16_t biome = 0;
    int16_t presetIndex = 0;
    int32_t likeCounter = 0;
    RECORD(NetworkStadiumUserData, locationX, locationY, colorIndex, sectionData, pitchData, seed, urbanValue,
           biome, presetIndex, likeCounter)
};
// The last two fields come from the store and career records, of which nothing else is sent.
struct NetworkSaveData {
    NetworkTeamUserData teamUserData;
    NetworkTeamCustomisationUserData teamCustomisationUserData;
    NetworkSquadUserData squadUserData;
    NetworkStadiumUserData stadiumUserData;
    bool isVIP = false;
    int16_t careerXPLevel = 0;
    RECORD(NetworkSaveData, teamUserData, teamCustomisationUserData, squadUserData, stadiumUserData, isVIP,
           careerXPLevel)
};

namespace NetworkDataUtilities {

// Ids are all below 32,768; a larger one in a list throws.
NetworkSaveData ToNetworkData(const SaveData& inClub);
// What isn't sent has the values of a new record.
std::shared_ptr<SaveData> ToPlayfabData(const NetworkSaveData& inClub);
// Whether a match would be the same with it: the look doesn't count.
bool IsClub(const NetworkSaveData& inClub, const SaveData& inStored);

}
