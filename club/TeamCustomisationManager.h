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
// A change covers the screen until it is answered. Its action is called once the new records are there;
// without one the current screen is entered anew. After a failure, which the player is told of, nothing has
// changed and the other action is called.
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

    // What the club has got and the player has not looked at. The ids are -1 where nothing is new.
    bool HasNewBadge() const { return mNewBadge.Exists(); }
    bool HasNewKit() const { return mNewKit.Exists(); }
    bool HasNewCosmetics() const { return mNewCosmeticsID >= 0; }
    int32_t GetNewBadgeID() const { return mNewBadge.GetID(); }
    int32_t GetNewKitID() const { return mNewKit.GetID(); }
    int32_t GetNewCosmeticsID() const { return mNewCosmeticsID; }
    void ResetNewBadgeNotification() { mNewBadge.Forget(); }
    void ResetNewKitNotification() { mNewKit.Forget(); }
    // By the last record.
    bool IsPitchNew(int32_t inID) const;
    bool IsLocationNew(int32_t inID) const;

    bool IsUsingCustomEmblem() const; // one in layers

    // False while the player looks at the away kit, to choose another.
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
