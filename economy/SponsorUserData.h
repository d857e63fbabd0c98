#pragma once

#include "backend/PlayfabData.h"
#include "economy/SponsorDatabase.h"

// The contract with the sponsor on the shirts. Target 0 is the main one; 1 to 3 are the others, which have
// lists of their own.
struct CurrentShirtSponsor {
    int32_t id = 0; // in the sponsor database
    int32_t matchesPlayed = 0;
    int32_t length = 0; // in matches
    SponsorBonusType bonusType = SponsorBonusType::EarnPoints;
    int32_t bonusProgress = 0;
    std::vector<SponsorBonusType> secondaryBonusTypes;
    std::vector<int32_t> secondaryBonusProgress;
    std::vector<int32_t> bonusSecondaryTargetsMatchesToReveal;
    bool upfrontFeeClaimed = false;
    std::vector<bool> bonusFeesClaimed; // by target
    RECORD(CurrentShirtSponsor, id, matchesPlayed, length, bonusType, bonusProgress, secondaryBonusTypes,
           secondaryBonusProgress, bonusSecondaryTargetsMatchesToReveal, upfrontFeeClaimed, bonusFeesClaimed)

    static constexpr int32_t targetCount = 4;
    bool IsOver() const { return matchesPlayed >= length; }
    bool IsRevealed(int32_t inTarget) const;
    int32_t GetProgress(int32_t inTarget) const;
    bool IsBonusCompleted(const SponsorDatabaseEntry& inSponsor, int32_t inTarget) const;
    bool IsBonusMissed(const SponsorDatabaseEntry& inSponsor, int32_t inTarget) const; // for good
    bool IsBonusClaimed(int32_t inTarget) const;
    bool AnyRewardAvailable(const SponsorDatabaseEntry& inSponsor) const;
    bool IsAllTargetsClaimed() const;
};

struct SponsorUserData : PlayfabData {
    std::vector<int32_t> options; // the sponsors on offer
    int64_t optionsRefreshAvailable = 0;
    bool completedFtueSponsors = false; // the sponsors that a new club begins with
    int32_t currentFtueSponsorID = 0;
    std::shared_ptr<CurrentShirtSponsor> currentSponsor;
    DERIVED_RECORD(SponsorUserData, PlayfabData, options, optionsRefreshAvailable, completedFtueSponsors,
                   currentFtueSponsorID, currentSponsor)
};
