#pragma once
// The sponsor on the club's shirts: two offers to choose from, then a contract with four targets. The backend
// counts and pays.

#include "app/BaseGameManager.h"
#include "backend/AzureFunction.h"
#include "economy/SponsorUserData.h"

#include <functional>
#include <memory>
#include <set>

class SponsorManager : public BaseGameManager {
public:
    using Action = std::function<void()>;

    void OnStart() override;
    // Takes over a record that an answer brought.
    void ParseResult(const std::shared_ptr<SponsorUserData>& inSponsorUserData);

    const SponsorUserData& GetData() const;
    bool IsMissingShirtSponsor() const;
    const SponsorDatabaseEntry* GetCurrentSponsor() const; // null without one
    std::vector<const SponsorDatabaseEntry*> GetOptions() const;
    bool IsCollectionAvailable() const; // something is reached and not yet collected

    // Each does nothing while the same one is under way.
    void SignSponsor(const SponsorDatabaseEntry& inSponsor, Action inCallback);
    void ClaimBonusTarget(int32_t inTarget, bool inAdWatched, Action inCallback);
    void FinishSponsor(Action inCallback);
    void RefreshSponsorOptions(Action inCallback);

    // What is asked for. The length is for texts that name it.
    static std::string GetDescription(SponsorBonusType inType, int32_t inTarget, int32_t inLength);

private:
    std::set<AzureFunction> mRunning;
};
