#pragma once
// The packs that the club has not opened yet, and their opening. The backend draws who is in one: he is in
// the squad before anything is shown.

#include "backend/AzureFunctionName.h"
#include "career/BaseGameManager.h"
#include "club/FootballerPackUserData.h"

#include <functional>
#include <memory>
#include <set>

namespace PlayFabInterfaces {
struct FootballerPackResultEntry;
struct OpenFootballerPackResult;
}

class FootballerPackManager : public BaseGameManager {
public:
    using Action = std::function<void()>;
    // Without footballers the pack has not been opened, and the player knows why.
    using OnOpened = std::function<void(const PlayFabInterfaces::OpenFootballerPackResult&)>;

    void OnStart() override;
    // Takes over a record that an answer brought.
    void ParseResult(const std::shared_ptr<FootballerPackUserData>& inData);

    // False, and nothing is done, while the last one is still under way.
    bool OpenFootballerPacks(const std::string& inKey, OnOpened inCallback);
    bool PurchaseFootballerPack(const std::string& inStoreItemID, const std::string& inFootballerPackID,
                                OnOpened inCallback);
    // Those who waited for an advert. The others of them are given up.
    void AddFootballersFromPack(const std::vector<PlayFabInterfaces::FootballerPackResultEntry>& inEntries,
                                Action inCallback);
    // From a certain league on, or for who has one.
    bool IsFortunePackOffered() const;
    // Draws whom it offers, where that is due.
    void CheckFortunePack(Action inCallback);

    // Not opened yet
    std::vector<FootballerPackUserDataEntry> GetAvailablePacks() const;
    bool HasUnopenedPack() const { return !GetAvailablePacks().empty(); }
    int32_t GetAmountUnoponedPacks() const;
    std::string GetUnopenedPack() const; // the one to offer first; empty if there is none

private:
    const FootballerPackUserData& GetData() const;
    void Take(const PlayFabInterfaces::OpenFootballerPackResult& inResult, const OnOpened& inCallback);

    std::set<AzureFunction> mRunning;
};
