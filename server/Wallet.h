#pragma once
// The balances of one account during a call.
//
//     if (!career.wallet.Pay({{Currency::Influence, 20}})) return refused;

#include "backend/DesignDataRows.h"
#include "backend/RequestBase.h"

#include <map>
#include <memory>
#include <string>
#include <vector>

class Wallet {
public:
    // The balances are by currency code, as they are stored. Nobody can earn money beyond the cap.
    Wallet(std::map<std::string, int32_t> inBalances, int32_t inMoneyCap)
        : mBalances(std::move(inBalances)), mMoneyCap(inMoneyCap) {}

    const std::map<std::string, int32_t>& GetBalances() const { return mBalances; }
    void SetBalances(std::map<std::string, int32_t> inBalances) { mBalances = std::move(inBalances); }

    int32_t Get(Currency inCurrency) const;
    // Pays the whole price or nothing: false if the balance is too low.
    bool Pay(const std::vector<PlayFabInterfaces::CostData>& inPrice);
    void Earn(Currency inCurrency, int32_t inAmount);
    bool HasRoom(const PlayFabInterfaces::CostData& inGain) const; // for all of it
    void GiveBack(Currency inCurrency, int32_t inAmount);          // a refund, which may exceed the cap

    static Currency GetCurrency(const std::string& inCode); // throws for an unknown one

    int32_t GetSpent(Currency inCurrency) const; // during this call

    // The part of an answer that tells the game its balances.
    std::shared_ptr<PlayFabInterfaces::FinanceModifyResult> GetResult(bool inSuccess) const;

private:
    std::map<std::string, int32_t> mBalances;
    std::map<Currency, int32_t> mSpent;
    int32_t mMoneyCap;
    bool mHasEarnedMoney = false; // during this call
};
