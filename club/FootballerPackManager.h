#pragma once
// The packs that the club hasn't opened yet, and opening them. The backend draws the footballers, and they
// are in the squad before they are revealed.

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
    // If the result has no footballers, the pack hasn't been opened, and the user has been told why.
    using OnOpened = std::function<void(const PlayFabInterfaces::OpenFootballerPackResult&)>;

    void OnStart() override;
    // Takes over a record that an answer brought.
    void ParseResult(const std::shared_ptr<FootballerPackUserData>& inData);

    // Do nothing and return false while the last call is still running.
    bool OpenFootballerPacks(const std::string& inKey, OnOpened inCallback);
    bool PurchaseFootballerPack(const std::string& inStoreItemID, const std::string& inFootballerPackID,
                                OnOpened inCallback);
    // Adds footballers that were waiting for an advert. Those missing from `inEntries` are given up.
    void AddFootballersFromPack(const std::vector<PlayFabInterfaces::FootballerPackResultEntry>& inEntries,
                                Action inCallback);
    // From a certain league on, or if the club has one.
    bool IsFortunePackOffered() const;
    // Has new footballers drawn for the pack if they are due.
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
