/*
 * Works out from the club's record where it stands on the road: the current step, the state of
 * each step and the experience gained. Steps of the database are compared by their position, so
 * ids first go through GetEntryIndex. Generated steps have their own ids, experience and count of
 * claims, and most methods branch on them first. Nothing here changes the record.
 */
#include "economy/CareerXPUserData.h"

#include "backend/SaveData.h"

RECORD_TYPE(CareerXPHistoryEntry)
RECORD_TYPE(CareerXPUserData::CareerRoadRewardHistoryEntry)
RECORD_TYPE(CareerXPUserData::CareerXPGeneratedRewardEntry)
RECORD_TYPE(CareerXPUserData)
SAVE_DATA_FIELD(careerXPUserData)

using Step = CareerXPUserData::Step;

int32_t CareerXPUserData::GetIndexOfCurrentLevel(const CareerXPDatabase& inRoad) const {
    // In the generated part the field already is an index, and looking it up as an id would give a
    // wrong position.
    return generatedContentActive ? currentXPLevel : inRoad.GetEntryIndex(currentXPLevel);
}

bool CareerXPUserData::IsUnlocked(const Step& inStep, const CareerXPDatabase& inRoad) const {
    // Generated ids count from 0, so the number of claimed steps is also the id of the next one:
    // after 3 claims, only id 3 can be unlocked.
    if (inStep.IsGenerated())
        return generatedUserXP >= inStep.requiredXP && generatedLevelRewardClaimed == inStep.GeneratedID;
    return (inStep.ID == currentXPLevel && userXP >= amountOfXPToNextLevel) ||
           inRoad.GetEntryIndex(inStep.ID) < GetIndexOfCurrentLevel(inRoad);
}

CareerXPUserData::StepState CareerXPUserData::GetState(const Step& inStep,
                                                       const CareerXPDatabase& inRoad) const {
    if (inStep.IsGenerated()) {
        if (inStep.GeneratedID < generatedLevelRewardClaimed) return StepState::Claimed;
        return IsUnlocked(inStep, inRoad) ? StepState::Ready : StepState::Locked;
    }
    // If the step at index 3 was claimed last, index 4 is next. Index 5 stays locked until 4 is
    // claimed, even if the experience suffices. As `next` is at least 1, the first step counts as
    // claimed.
    int32_t next = inRoad.GetEntryIndex(levelRewardClaimed) + 1;
    int32_t index = inRoad.GetEntryIndex(inStep.ID);
    if (index < next) return StepState::Claimed;
    return index == next && IsUnlocked(inStep, inRoad) ? StepState::Ready : StepState::Locked;
}

bool CareerXPUserData::IsAnyRewardsAvailable(const CareerXPDatabase& inRoad) const {
    int32_t current = GetIndexOfCurrentLevel(inRoad);
    int32_t claimed = inRoad.GetEntryIndex(levelRewardClaimed);
    // Generated steps come after all others.
    if (generatedContentActive && claimed + 1 >= std::ssize(inRoad.data))
        return generatedUserXP >= generateTargetXP;
    // With index 3 claimed and 5 current, step 4 is complete and waits. With 4 current, it must
    // first be filled.
    return current > claimed + 1 || userXP >= amountOfXPToNextLevel;
}

CareerXPUserData::Progress CareerXPUserData::GetProgressBefore(int32_t inGain,
                                                               const CareerXPDatabase& inRoad) const {
    Progress progress = GetProgress();
    progress.xp -= inGain;
    // Walks back while the gain exceeds what the step holds. With 20 now and a gain of 50, 30 are
    // left over, and a previous step of 100 gives 70 of 100. Steps beyond the database count with
    // the present target.
    for (int32_t step = GetIndexOfCurrentLevel(inRoad) - 1; progress.xp < 0 && step >= 0; step--) {
        bool isWritten = step < std::ssize(inRoad.data);
        progress.needed = isWritten ? inRoad.data[static_cast<size_t>(step)].requiredXP : generateTargetXP;
        progress.xp += progress.needed;
    }
    progress.xp = std::max(progress.xp, 0);
    return progress;
}

int32_t CareerXPUserData::GetUserTotalXP(const CareerXPDatabase& inRoad) const {
    // In the generated part the index lies past the end and is cut to the last step. An empty road
    // gives -1, and then only `userXP` counts.
    auto current = std::min<ptrdiff_t>(GetIndexOfCurrentLevel(inRoad), std::ssize(inRoad.data) - 1);
    return current > 0 ? inRoad.data[static_cast<size_t>(current) - 1].XPTotalToLevel + userXP : userXP;
}

int32_t CareerXPUserData::GetGeneratedTotalXP() const {
    if (generatedLevelRewardClaimed == 0) return generatedUserXP;
    return GetGeneratedStep(static_cast<size_t>(generatedLevelRewardClaimed) - 1).XPTotalToLevel +
           generatedUserXP;
}

Step CareerXPUserData::GetGeneratedStep(size_t inIndex) const {
    const CareerXPGeneratedRewardEntry& entry = generatedRewardEntries.at(inIndex);
    Step step{.ID = INT32_MAX,
              .GeneratedID = entry.entryID,
              .uiLevel = INT32_MAX,
              .requiredXP = entry.targetXP,
              .XPTotalToLevel = 0,
              .rewardLevel = entry.rewardLevel,
              .careerXPRewardEntries = entry.rewardEntries};
    // Adds up by id, whatever the order: targets of 100, 150 and 200 give 250 for id 1.
    for (const CareerXPGeneratedRewardEntry& other : generatedRewardEntries)
        if (other.entryID <= entry.entryID) step.XPTotalToLevel += other.targetXP;
    return step;
}

const CareerXPUserData::CareerRoadRewardHistoryEntry*
CareerXPUserData::GetHistoryEntry(int32_t inEntryID) const {
    // The pointer leads into `rewardHistory` and is only valid until that changes.
    auto entry = std::ranges::find(rewardHistory, inEntryID, &CareerRoadRewardHistoryEntry::entryID);
    return entry != rewardHistory.end() ? &*entry : nullptr;
}

bool CareerXPUserData::WatchedAd(const Step& inStep) const {
    if (inStep.IsGenerated())
        return generatedRewardEntries.at(static_cast<size_t>(inStep.GeneratedID)).watchedAd;
    const CareerRoadRewardHistoryEntry* entry = GetHistoryEntry(inStep.ID);
    return entry && entry->watchedAd;
}
