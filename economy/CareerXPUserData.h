#pragma once
// How far a club has come on the career road. After the steps in CareerXPDatabase, the backend makes up
// further ones, the generated steps.

#include "backend/PlayfabData.h"
#include "economy/CareerXPDatabase.h"

// What a claimed step gave.
struct CareerXPHistoryEntry {
    int32_t rewardTypeIndex = -1;
    int32_t rewardValue = -1;
    RECORD(CareerXPHistoryEntry, rewardTypeIndex, rewardValue)
};

struct CareerXPUserData : PlayfabData {
    struct CareerRoadRewardHistoryEntry {
        int32_t entryID = -1;
        std::vector<CareerXPHistoryEntry> rewardEntries;
        bool watchedAd = false; // which doubled the reward
        RECORD(CareerRoadRewardHistoryEntry, entryID, rewardEntries, watchedAd)
    };

    struct CareerXPGeneratedRewardEntry {
        int32_t entryID = 0;
        int32_t targetXP = 0;
        CareerXPRewardLevel rewardLevel = CareerXPRewardLevel::Count;
        std::vector<CareerXPDatabase::CareerXPEntry> rewardEntries;
        bool watchedAd = false;
        RECORD(CareerXPGeneratedRewardEntry, entryID, targetXP, rewardLevel, rewardEntries, watchedAd)
    };

    int32_t userXP = 0;             // within the current step
    int32_t levelRewardClaimed = 0; // the last step whose reward was claimed
    int32_t currentXPLevel = -1;    // the current step; if generated, its index on the whole road
    int32_t currentXPPackID = -1;
    int32_t amountOfXPToNextLevel = -1;
    std::vector<CareerRoadRewardHistoryEntry> rewardHistory;
    bool generatedContentActive = false; // all steps in the database are reached
    int32_t generatedUserXP = 0;
    int32_t generateTargetXP = 0;
    int32_t generatedLevelRewardClaimed = 0; // how many
    std::vector<CareerXPGeneratedRewardEntry> generatedRewardEntries;
    int32_t totalXP = 0;
    DERIVED_RECORD(CareerXPUserData, PlayfabData, userXP, levelRewardClaimed, currentXPLevel, currentXPPackID,
                   amountOfXPToNextLevel, rewardHistory, generatedContentActive, generatedUserXP,
                   generateTargetXP, generatedLevelRewardClaimed, generatedRewardEntries, totalXP)

    using Step = CareerXPDatabase::CareerXPDatabaseEntry;
    // A step is ready when it is unlocked and all before it are claimed.
    CLASS_ENUM(StepState, Locked, Ready, Claimed)

    int32_t GetIndexOfCurrentLevel(const CareerXPDatabase& inRoad) const; // may be past its last step
    bool IsUnlocked(const Step& inStep, const CareerXPDatabase& inRoad) const;
    StepState GetState(const Step& inStep, const CareerXPDatabase& inRoad) const;
    bool IsAnyRewardsAvailable(const CareerXPDatabase& inRoad) const;

    // The experience that the club has for its current step, and what the step needs. Earlier steps may still
    // have rewards to claim.
    struct Progress {
        int32_t xp, needed;
    };
    Progress GetProgress() const {
        return generatedContentActive
                   ? Progress{generatedUserXP % std::max(1, generateTargetXP), generateTargetXP}
                   : Progress{userXP, amountOfXPToNextLevel};
    }

    // The same before the club gained `inGain`, when it may have been at an earlier step.
    Progress GetProgressBefore(int32_t inGain, const CareerXPDatabase& inRoad) const;

    // Since the start of the road, and since the start of its generated part.
    int32_t GetUserTotalXP(const CareerXPDatabase& inRoad) const;
    int32_t GetGeneratedTotalXP() const;

    // A generated step, in the form of those in the database.
    Step GetGeneratedStep(size_t inIndex) const;
    // What a claimed step gave; null if nothing is known of it.
    const CareerRoadRewardHistoryEntry* GetHistoryEntry(int32_t inEntryID) const;
    bool WatchedAd(const Step& inStep) const; // which doubled the reward
};
