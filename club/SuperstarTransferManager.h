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
    using Action = std::function<void()>; // called with the answer, whatever it was

    void OnStart() override;
    void ParseResult(const std::shared_ptr<SuperstarTransferUserData>& inUserData);
    const SuperstarTransferUserData& GetData() const;
    bool HasCompletedFreeRenewal() const;

    // Without payment, only when it is time.
    void RefreshSuperstarTransferList(bool inCurrencyRefresh, Action inCallback);
    void RequestSignSuperstar(int32_t inFootballerID, int32_t inFootballerSeed, Action inCallback);
    // For some more matches.
    void ExtendSuperstarContract(const Footballer& inFootballer, Action inCallback);
    // Those who have no match left leave the club.
    void ExpireSuperstarContracts(Action inCallback);

    // A new list that the user hasn't seen yet.
    bool HasSuperstarsRefreshed() const { return mHasSuperstarsRefreshed; }
    void ClearNewSuperstarsNotification() { mHasSuperstarsRefreshed = false; }
    // Who waits to be revealed on the market: footballers and the seeds of their looks.
    std::vector<std::pair<int32_t, int32_t>> revealFootballers;
    void AddPlayerReveal(); // everybody on the list

private:
    template <class Request>
    void Ask(AzureFunction inFunction, const Request& inRequest, Loading inLoading, Action inCallback);

    bool mHasSuperstarsRefreshed = false;
    std::set<AzureFunction> mRunning;
};
