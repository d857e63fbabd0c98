#pragma once
// The rules of the stadium, and how many fans a match brings or costs.

#include "backend/DesignDataRows.h"
#include "data/TitleData.h"

namespace PlayFabInterfaces {

struct StadiumDesignData : SharedTitleData<StadiumDesignData> {
    StadiumDesignData();

    // The number of rewards claimed so far, from `StadiumUserData::stadiumRewardLevelClaimed`.
    int32_t CountClaimedRewards(int32_t inLevelClaimed) const;
    // The number of extra fans that each match brings, according to the best reward reached.
    int32_t GetFansPerMatch(int32_t inStadiumLevel) const;

    int32_t stadiumUpgradeMax = 3; // the highest level of a stand
    // Fans like the lowest price best, and the highest not at all.
    float stadiumTicketMin = 0;
    float stadiumTicketMax = 100;
    // Not in thousands, despite the names.
    int32_t surroundChangeCostInThousands = 10;
    int32_t colourChangeCostInThousands = 50;
    int32_t landscapeChangeCostInThousands = 100;
    int32_t stadiumBiomeChangeCostInThousands = 0;
    int32_t specialStadiumID = 2; // a premade stadium
    int32_t specialStadiumCapacity = 80000;
    int32_t initialPitchId = 0;
    std::vector<int32_t> initialStartingLocations = {0, 1, 2};
    std::vector<int32_t> initialStartingPitches = {0, 1};
    // A new club's eight stands.
    std::vector<int32_t> initialLevels = {0, 1, 1, 0, 0, 0, 0, 0};
    std::vector<int32_t> initialStandIds = {66, 34, 31, 65, 64, 64, 64, 64};
    std::vector<int32_t> initialCladdingIds = {69, 43, 40, 68, 67, 67, 67, 67};
    std::vector<int32_t> initialRoofIds = {72, 52, 58, 71, 70, 70, 70, 70};
    // The pieces for a side, corner or end without a stand.
    int32_t emptySideStandId = 66;
    int32_t emptySideCladdingId = 69;
    int32_t emptySideRoofId = 72;
    int32_t emptyCornerStandId = 64;
    int32_t emptyCornerCladdingId = 67;
    int32_t emptyCornerRoofId = 70;
    int32_t emptyEndStandId = 65;
    int32_t emptyEndCladdingId = 68;
    int32_t emptyEndRoofIds = 71;
    int32_t initialStadiumBricksAmount = 100;
    int32_t stadiumPresetUnlockCost = 100; // bricks
    int32_t maxStadiumPresetAmount = 9;
    std::vector<StadiumRegionRewardData> stadiumUpgradeRewards;
    std::vector<StadiumIncomeEntry> stadiumIncomes;

    // Read by nothing
    std::vector<int32_t> ticketOptions = {1, 10, 16, 28, 35, 50};
    std::vector<int32_t> hospitalityOptions = {0, 20, 40, 60, 80, 100};
    std::vector<int32_t> stadiumSeatingOptions = {6000, 15000, 25000, 37500, 50000};
    float stadiumSectionCapacityMax = 10000;
    float stadiumCapacityMax = 68000;
    float frontageTimeToChange = 60;
    float pitchTimeToChange = 60;
    int32_t rushBuildJobCost = 5;
    int32_t rushJobInstantWhenTimeLessThan = 300;
    int32_t emblemChangeCostInThousands = 20;
    int32_t initialPopulatedStandCount = 3;
    int32_t emptySideRoofLevel1Id = 61;
    int32_t emptyEndRoofLevel1Id = 58;
    int32_t emptyCornerLevel1Id = 55;
    std::vector<std::string> jobStates = {"Foundation", "Framing",  "Siding",    "Plumbing",
                                          "Seating",    "Flooring", "Punch List"};
    std::vector<int32_t> stadiumUpgradeRewardCapacities = {16000, 32000, 68000};

    DERIVED_RECORD(StadiumDesignData, TitleData, ticketOptions, hospitalityOptions, stadiumUpgradeMax,
                   stadiumSeatingOptions, stadiumTicketMin, stadiumTicketMax, stadiumSectionCapacityMax,
                   stadiumCapacityMax, frontageTimeToChange, pitchTimeToChange, rushBuildJobCost,
                   rushJobInstantWhenTimeLessThan, surroundChangeCostInThousands, colourChangeCostInThousands,
                   emblemChangeCostInThousands, landscapeChangeCostInThousands,
                   stadiumBiomeChangeCostInThousands, specialStadiumID, specialStadiumCapacity,
                   initialPitchId, initialStartingLocations, initialStartingPitches, initialLevels,
                   initialStandIds, initialCladdingIds, initialRoofIds, initialPopulatedStandCount,
                   emptySideStandId, emptySideCladdingId, emptySideRoofId, emptyCornerStandId,
                   emptyCornerCladdingId, emptyCornerRoofId, emptyEndStandId, emptyEndCladdingId,
                   emptyEndRoofIds, emptySideRoofLevel1Id, emptyEndRoofLevel1Id, emptyCornerLevel1Id,
                   jobStates, initialStadiumBricksAmount, stadiumPresetUnlockCost, maxStadiumPresetAmount,
                   stadiumUpgradeRewardCapacities, stadiumUpgradeRewards, stadiumIncomes)
};

struct FansDesignData : SharedTitleData<FansDesignData> {
    // The range of the change in fans after each result, for some of the leagues.
    struct FansTierDesignData {
        std::vector<int32_t> tiers;
        int32_t winMin = 0;
        int32_t winMax = 0;
        int32_t drawMin = 0;
        int32_t drawMax = 0;
        int32_t loseMin = 0;
        int32_t loseMax = 0;
        RECORD(FansTierDesignData, tiers, winMin, winMax, drawMin, drawMax, loseMin, loseMax)
    };

    // For clubs whose fans are in this range; a maximum of -1 means no limit.
    struct FansRangeDesignData {
        int32_t ID = 0;
        std::vector<FansTierDesignData> tierData;
        int32_t rangeMin = 0;
        int32_t rangeMax = 0;
        RECORD(FansRangeDesignData, ID, tierData, rangeMin, rangeMax)
    };

    FansDesignData();

    std::vector<FansRangeDesignData> ranges;
    int32_t initialFansMin = 300;
    int32_t initialFansMax = 500;
    int32_t fansCap = 999'000'000;
    DERIVED_RECORD(FansDesignData, TitleData, ranges, initialFansMin, initialFansMax, fansCap)
};
}
