/*
 * Holds the default kits, emblems, squads, tactics and rewards for a new career as one title data
 * record. Most defaults stand beside their members; the constructor adds the home stars and the
 * starter rewards afterwards. Several lists belong together by index or by the ids they share, so
 * a change to one often requires a change to another.
 */
#pragma once
// What a new career starts with.

#include "backend/DesignDataRows.h"
#include "data/TitleData.h"
#include "data/TutorialVersion.h"

namespace PlayFabInterfaces {

struct GameStartDesignData : SharedTitleData<GameStartDesignData> {
    GameStartDesignData();

    // The footballers who can be the star of the tutorial.
    std::vector<int32_t> tutorialFootballerHeroList = {1243, 1249, 1251, 1259, 1267, 1271, 1272,
                                                       1276, 696,  697,  701,  702,  704,  723,
                                                       92,   93,   94,   95,   106,  111,  34};
    // The index is the rarity: 11 footballers of rarity 0 and 7 of rarity 1. That makes 18, which
    // is also the sum of `positionAllocation`.
    std::vector<int32_t> initialSquadRarityCount = {11, 7}; // of a random squad, by rarity
    // A new club draws its kits and emblem from these.
    std::vector<int32_t> initialUnlockedKitIDs = {260, 100, 99, 109, 148, 95, 268, 276};
    std::vector<int32_t> initialUnlockedEmblemIDs = {115, 114, 113, 118, 86, 55, 48, 2};
    std::vector<int32_t> initialUnlockedChatPacks = {0};
    std::vector<int32_t> initialSelectedChatMessages = {0, 1, 2, 15, 16, 17};
    // Every club has these.
    std::vector<int32_t> initialUnlockedHalfTimeTacticIDs = {0, 1, 2};
    std::vector<int32_t> initialUnlockedPlaystyleIDs = {0, 1};
    // The id of a footballer, not an index into the squad. He is the third of `initialSquadIDs`,
    // and has to be replaced here if he is taken out there.
    int32_t initalCaptain = 397;
    // Sixteen footballers, with as many seeds below. Inserting, removing or moving an id requires
    // the same step in the seeds, or those after it get the looks of somebody else. The squad
    // includes 342, whom `FirstMatch` names as the one to leave the pitch.
    std::vector<int32_t> initialSquadIDs = {381, 334, 397, 419, 335, 391, 374, 373,
                                            427, 375, 342, 347, 380, 390, 389, 398};
    // The seeds for the looks of these footballers, in the same order.
    std::vector<int32_t> initialSquadVisualIDsSeeds = {
        186058922,  774810402,  2122876303, 1360933252, 230558088,  660290593, 1265435595, 1085062979,
        1184740215, 1352931404, 1002003450, 1796702689, 1876267971, 133465510, 1993657723, 1734891726};
    // Empty until the constructor body runs, as are the home stars and the rewards by country.
    std::vector<RewardItemData> starterRewards;
    TutorialVersion tutorialVersion = TutorialVersion::B;
    std::vector<int32_t> initialStadiumStyles = {1, 2, 3, 4, 5, 6, 7, 8};

    // Read by nothing
    std::vector<int32_t> positionAllocation = {2, 2, 2, 2, 0, 2, 2, 2, 0, 0, 0, 4}; // by position
    // Countries, and the footballers who are the stars of each.
    std::vector<int32_t> homeStarCountries;
    // Runs parallel to `homeStarCountries`: the inner list at an index belongs to the country at
    // that index, so both must have the same length.
    std::vector<std::vector<int32_t>> homeStarIds;
    std::vector<int32_t> genericHomeStars = {59, 70, 77, 93};
    std::vector<int32_t> superstarHomeStars = {533, 534, 535, 536, 537, 538, 539, 540, 541,
                                               542, 543, 544, 545, 546, 547, 548, 549};
    int32_t initialSquadTotalWageBudget = 350;
    int32_t initialSquadSignOnFee = 10;
    int32_t initialSquadMinContractLength = 2;
    int32_t initialSquadMaxContractLength = 8;
    std::vector<int32_t> storeOfficialEmblemIDS;
    std::vector<int32_t> storeOfficialKitIDS;
    // A list of its own with 17 ids, which overlaps with `initialSquadIDs`, for example in the
    // captain 397, but has no seeds for looks.
    std::vector<int32_t> tutorialSquad = {381, 393, 397, 386, 399, 391, 388, 374, 394,
                                          398, 396, 348, 368, 371, 378, 384, 382};
    std::vector<CountrySpecificReward> countrySpecificStarterRewards;
    int32_t starPlayerInitialWageCost = 20;

    // Every data member is named here, including those that nothing reads. A new member has to be
    // added as well to become part of the record.
    DERIVED_RECORD(GameStartDesignData, TitleData, tutorialFootballerHeroList, positionAllocation,
                   initialSquadRarityCount, homeStarCountries, homeStarIds, genericHomeStars,
                   superstarHomeStars, initialSquadTotalWageBudget, initialSquadSignOnFee,
                   initialSquadMinContractLength, initialSquadMaxContractLength, storeOfficialEmblemIDS,
                   storeOfficialKitIDS, initialUnlockedKitIDs, initialUnlockedEmblemIDs,
                   initialUnlockedChatPacks, initialSelectedChatMessages, initialUnlockedHalfTimeTacticIDs,
                   initialUnlockedPlaystyleIDs, initalCaptain, initialSquadIDs, initialSquadVisualIDsSeeds,
                   tutorialSquad, countrySpecificStarterRewards, starterRewards, starPlayerInitialWageCost,
                   tutorialVersion, initialStadiumStyles)
};

}
