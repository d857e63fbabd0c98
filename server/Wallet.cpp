/*
 * Holds balances under the codes they are stored by, while callers name a Currency; one table
 * translates both ways. Pay, Earn and GiveBack change the balances, and Pay also adds up what was
 * spent. GetResult puts balances, spending and the cash limit into one answer, so it has to come
 * after the changes it should show.
 */
#include "server/Wallet.h"

#include <algorithm>
#include <stdexcept>

using PlayFabInterfaces::CostData;

namespace {

// The codes are the keys of stored balances, so changing one would leave the old balances unread.
// A currency without a row makes GetCode throw.
constexpr struct {
    Currency currency;
    const char* code;
} codes[] = {
    {Currency::Money, "MN"},        {Currency::Fans, "FN"},
    {Currency::Influence, "IN"},    {Currency::SuperstarToken, "SS"},
    {Currency::StadiumBrick, "SB"}, {Currency::MatchTicket, "MT"},
    {Currency::LegendPoints, "LP"}, {Currency::SuperLeagueCupTicket, "ST"},
};

std::string GetCode(Currency inCurrency) {
    for (auto& row : codes)
        if (row.currency == inCurrency) return row.code;
    throw std::logic_error("No wallet holds " + NameOf(inCurrency));
}

}

int32_t Wallet::Get(Currency inCurrency) const {
    auto balance = mBalances.find(GetCode(inCurrency));
    return balance != mBalances.end() ? balance->second : 0;
}

bool Wallet::Pay(const std::vector<CostData>& inPrice) {
    // Costs in the same currency are added up first: two of 60 against a balance of 100 are
    // refused as 120.
    std::map<Currency, int64_t> sums;
    for (const CostData& cost : inPrice)
        sums[cost.currency] += cost.amount;
    // All sums are checked before the first is taken, so a refusal changes nothing. A negative sum
    // would raise the balance.
    for (auto& [currency, amount] : sums)
        if (amount < 0 || amount > Get(currency)) return false;
    for (auto& [currency, amount] : sums) {
        mBalances[GetCode(currency)] -= static_cast<int32_t>(amount);
        mSpent[currency] += static_cast<int32_t>(amount);
    }
    return true;
}

void Wallet::Earn(Currency inCurrency, int32_t inAmount) {
    int32_t& balance = mBalances[GetCode(inCurrency)];
    // Set even if the cap swallows the gain, since that is when the user has to be told.
    if (inCurrency == Currency::Money && inAmount > 0) mHasEarnedMoney = true;
    // A balance above the cap, as after a refund, is kept: with a cap of 1000, earning 50 turns
    // 980 into 1000 but leaves 1200 alone.
    int32_t cap = inCurrency == Currency::Money ? std::max(mMoneyCap, balance) : INT32_MAX;
    balance = static_cast<int32_t>(std::min<int64_t>(cap, int64_t{balance} + std::max(0, inAmount)));
}

bool Wallet::HasRoom(const CostData& inGain) const {
    return inGain.currency != Currency::Money || int64_t{Get(Currency::Money)} + inGain.amount <= mMoneyCap;
}

void Wallet::GiveBack(Currency inCurrency, int32_t inAmount) { mBalances[GetCode(inCurrency)] += inAmount; }

Currency Wallet::GetCurrency(const std::string& inCode) {
    for (auto& row : codes)
        if (inCode == row.code) return row.currency;
    throw std::invalid_argument("There is no currency " + inCode);
}

int32_t Wallet::GetSpent(Currency inCurrency) const {
    auto spent = mSpent.find(inCurrency);
    return spent != mSpent.end() ? spent->second : 0;
}

std::shared_ptr<PlayFabInterfaces::FinanceModifyResult> Wallet::GetResult(bool inSuccess) const {
    auto result = std::make_shared<PlayFabInterfaces::FinanceModifyResult>();
    result->moneyAmount = Get(Currency::Money);
    result->influenceAmount = Get(Currency::Influence);
    result->ticketAmount = Get(Currency::SuperLeagueCupTicket);
    result->superstarTokenAmount = Get(Currency::SuperstarToken);
    result->matchTicketsAmount = Get(Currency::MatchTicket);
    result->stadiumBrickAmount = Get(Currency::StadiumBrick);
    result->success = inSuccess;
    // The user is told about the limit, so only when money has been earned.
    result->isAtCashLimit = mHasEarnedMoney && result->moneyAmount >= mMoneyCap;
    result->scSpent = GetSpent(Currency::Money);
    result->hcSpent = GetSpent(Currency::Influence);
    return result;
}
