#pragma once

#include "backend/AzureFunctionName.h"
#include "career/BaseGameManager.h"

#include <functional>
#include <memory>
#include <set>
#include <utility>
#include <vector>

class Footballer;
enum class Loading;
struct SuperstarTransferUserData;

// Superstars on the market, and their contracts.
class SuperstarTransferManager : public BaseGameManager {
public:
    using Action = std::function<void()>; // called when the backend has answered, even if it refuses

    void OnStart() override;
    void ParseResult(const std::shared_ptr<SuperstarTransferUserData>& inUserData);
    const SuperstarTransferUserData& GetData() const;
    bool HasCompletedFreeRenewal() const;

    // With `inCurrencyRefresh` the user pays for it; without, it only works when a refresh is due.
    void RefreshSuperstarTransferList(bool inCurrencyRefresh, Action inCallback);
    void RequestSignSuperstar(int32_t inFootballerID, int32_t inFootballerSeed, Action inCallback);
    // Adds some matches to the contract.
    void ExtendSuperstarContract(const Footballer& inFootballer, Action inCallback);
    // Superstars whose contract has no matches left leave the club.
    void ExpireSuperstarContracts(Action inCallback);

    // There is a new list that the user hasn't seen yet.
    bool HasSuperstarsRefreshed() const { return mHasSuperstarsRefreshed; }
    void ClearNewSuperstarsNotification() { mHasSuperstarsRefreshed = false; }
    // Superstars still to be revealed on the market: their ids and the seeds of their looks.
    std::vector<std::pair<int32_t, int32_t>> revealFootballers;
    void AddPlayerReveal(); // everybody on the list

private:
    template <class Request>
    void Ask(AzureFunction inFunction, const Request& inRequest, Loading inLoading, Action inCallback);

    bool mHasSuperstarsRefreshed = false;
    std::set<AzureFunction> mRunning;
};
