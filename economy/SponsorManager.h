#pragma once
// The sponsor on the club's shirts: two offers to choose from, then a contract with four targets, which ends
// after a number of matches, however long they take. The backend counts and pays.

#include "backend/AzureFunctionName.h"
#include "career/BaseGameManager.h"
#include "economy/SponsorUserData.h"

#include <array>
#include <functional>
#include <memory>
#include <set>

class SponsorManager : public BaseGameManager {
public:
    using Action = std::function<void()>;

    void OnStart() override;
    void OnUpdate() override;
    // Takes over a record that an answer brought.
    void ParseResult(const std::shared_ptr<SponsorUserData>& inSponsorUserData);

    const SponsorUserData& GetData() const;
    bool IsMissingShirtSponsor() const;
    const SponsorDatabaseEntry* GetCurrentSponsor() const; // null without one
    std::vector<const SponsorDatabaseEntry*> GetOptions() const;
    bool IsCollectionAvailable() const; // something is reached and not yet collected

    // Each does nothing while the same request is running.
    void SignSponsor(const SponsorDatabaseEntry& inSponsor, Action inCallback);
    void ClaimBonusTarget(int32_t inTarget, bool inAdWatched, Action inCallback);
    void FinishSponsor(Action inCallback);
    void CancelSponsor(Action inCallback); // gives the upfront fee back
    void RefreshSponsorOptions(Action inCallback);

    // True the first time that a target is shown after it was revealed.
    bool CheckTargetSeen(int32_t inTarget);
    bool HasNewObjectives() const; // some weren't shown yet

    // The text of a target. Some texts name the contract's length.
    static std::string GetDescription(SponsorBonusType inType, int32_t inTarget, int32_t inLength);

private:
    void CheckRecord();

    std::set<AzureFunction> mRunning;
    bool mHasCheckedRecord = false; // the one at the start of the career
    std::array<bool, CurrentShirtSponsor::targetCount> mRevealedTarget = {}; // by target: already seen
};
