#pragma once

#include "backend/AzureFunctionName.h"
#include "career/BaseGameManager.h"
#include "club/Nationality.h"
#include "club/UnseenItem.h"

#include <functional>
#include <memory>
#include <optional>
#include <set>
#include <string>
#include <vector>

struct TeamCustomisationUserData;

// The club's name and looks: asks the backend for every change, and takes over what it answers.
//
// A loading dialog covers the screen until a change is answered. `inCallback` is called once the new records
// are there; without it, the current screen is entered again. If the change fails, the user is told,
// everything stays as it was, and `inOnFailure` is called.
class TeamCustomisationManager : public BaseGameManager {
public:
    using Action = std::function<void()>;

    void OnStart() override;

    void SetNewEmblemSelection(int32_t inNewEmblemID, Action inCallback, Action inOnFailure = nullptr);
    // -1 leaves a kit as it is.
    void SetNewKitSelection(int32_t inNewKitID, int32_t inNewAwayKitID, Action inCallback,
                            Action inOnFailure = nullptr);
    void PurchaseKit(int32_t inKitID, bool inIsHome, Action inCallback);
    void SelectCosmetics(std::vector<int32_t> inIDs, Action inCallback);
    void SelectChatMessages(std::vector<int32_t> inIDs, Action inCallback);
    void SetNewTeamName(const std::string& inNewName, Nationality::Country inTeamNationality,
                        Action inCallback);
    // The club's first name is free.
    void FoundTeam(const std::string& inName, Action inCallback, Action inOnFailure);
    void SetNewManagerName(const std::string& inNewFirstName, const std::string& inNewSecondName,
                           Nationality::Country inNewCountry);

    // Takes over a record that an answer brought, and notes what is new in it.
    void ParseResult(const std::shared_ptr<TeamCustomisationUserData>& inResult);

    // Items that the club has received and the user hasn't looked at yet. The ids are -1 if nothing is new.
    bool HasNewBadge() const { return mNewBadge.Exists(); }
    bool HasNewKit() const { return mNewKit.Exists(); }
    bool HasNewCosmetics() const { return mNewCosmeticsID >= 0; }
    int32_t GetNewBadgeID() const { return mNewBadge.GetID(); }
    int32_t GetNewKitID() const { return mNewKit.GetID(); }
    int32_t GetNewCosmeticsID() const { return mNewCosmeticsID; }
    void ResetNewBadgeNotification() { mNewBadge.Forget(); }
    void ResetNewKitNotification() { mNewKit.Forget(); }
    // New in the last record.
    bool IsPitchNew(int32_t inID) const;
    bool IsLocationNew(int32_t inID) const;

    bool IsUsingCustomEmblem() const; // one made of layers

    // False while the user is choosing an away kit.
    static bool ShowHomeKit() { return !isAwayKitInView; }
    static inline bool isAwayKitInView = false;

private:
    using IDs = std::vector<int32_t>;

    void SetName(const std::string& inTyped, Nationality::Country inNationality, bool inIsFirst,
                 Action inCallback, Action inOnFailure);

    std::set<AzureFunction> mRunning;
    UnseenItem mNewBadge{"NewBadge"}, mNewKit{"NewKit"};
    int32_t mNewCosmeticsID = -1;
    IDs mNewPitchEntries, mNewLocationEntries;
};
