/*
 * Answers questions about a shirt contract from its counters: which targets are shown, how far
 * each is, and whether it is met, missed or claimed. The checks only read the record.
 * AnyRewardAvailable joins three of them, so a target that is met but not yet revealed doesn't
 * count as a reward.
 */
#include "economy/SponsorUserData.h"

#include "backend/SaveData.h"

RECORD_TYPE(CurrentShirtSponsor)
RECORD_TYPE(SponsorUserData)
SAVE_DATA_FIELD(sponsorUserData)

bool CurrentShirtSponsor::IsRevealed(int32_t inTarget) const {
    // Target 0 wraps round to a huge index here, but the test for 0 comes first and the index
    // isn't used. With reveal matches {5, 10, 15}, target 2 reads index 1 and shows after 10
    // matches.
    auto index = static_cast<size_t>(inTarget - 1);
    return inTarget == 0 || (index < bonusSecondaryTargetsMatchesToReveal.size() &&
                             matchesPlayed >= bonusSecondaryTargetsMatchesToReveal[index]);
}

int32_t CurrentShirtSponsor::GetProgress(int32_t inTarget) const {
    return inTarget == 0 ? bonusProgress : secondaryBonusProgress.at(static_cast<size_t>(inTarget - 1));
}

// Limits that must not be exceeded are only met at the end.
bool CurrentShirtSponsor::IsBonusCompleted(const SponsorDatabaseEntry& inSponsor, int32_t inTarget) const {
    // With a limit of 3, three losses still meet MaxLosses, while three goals already fail
    // ConcedeLessThan.
    int32_t progress = GetProgress(inTarget), target = inSponsor.GetTarget(inTarget);
    switch (inSponsor.GetBonusType(inTarget)) {
    case SponsorBonusType::MaxLosses:
        return IsOver() && progress <= target;
    case SponsorBonusType::GoalDiff:
        return IsOver() && progress >= target;
    case SponsorBonusType::ConcedeLessThan:
        return IsOver() && progress < target;
    default:
        return progress >= target;
    }
}

bool CurrentShirtSponsor::IsBonusMissed(const SponsorDatabaseEntry& inSponsor, int32_t inTarget) const {
    int32_t progress = GetProgress(inTarget), target = inSponsor.GetTarget(inTarget);
    SponsorBonusType type = inSponsor.GetBonusType(inTarget);
    return (type == SponsorBonusType::MaxLosses && progress > target) ||
           (type == SponsorBonusType::ConcedeLessThan && progress >= target);
}

bool CurrentShirtSponsor::IsBonusClaimed(int32_t inTarget) const {
    auto index = static_cast<size_t>(inTarget);
    // A list that is too short counts as not claimed.
    return index < bonusFeesClaimed.size() && bonusFeesClaimed[index];
}

bool CurrentShirtSponsor::AnyRewardAvailable(const SponsorDatabaseEntry& inSponsor) const {
    for (int32_t target = 0; target < targetCount; target++)
        if (IsRevealed(target) && IsBonusCompleted(inSponsor, target) && !IsBonusClaimed(target)) return true;
    return false;
}

bool CurrentShirtSponsor::IsAllTargetsClaimed() const {
    for (int32_t target = 0; target < targetCount; target++)
        if (!IsBonusClaimed(target)) return false;
    return true;
}
