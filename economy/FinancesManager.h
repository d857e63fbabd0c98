#pragma once

#include "app/BaseGameManager.h"
#include "economy/Currency.h"

namespace PlayFabInterfaces {
struct FinanceModifyResult;
}

// The user's wallet. The backend owns the balances.
class FinancesManager : public BaseGameManager {
public:
    void OnStart() override;

    // Takes over the balances that an answer brought. A refused one changes nothing.
    void ParseResult(const PlayFabInterfaces::FinanceModifyResult& inResult);

    int32_t GetBalance(Currency inCurrency) const; // 0 for what the wallet does not hold
    bool CanAffordTransaction(int32_t inValue, Currency inCurrency) const;

    int32_t money = 0;
    int32_t influence = 0;
    int32_t tickets = 0;
    int32_t superstarTokens = 0;
    int32_t stadiumBricks = 0;
    int32_t matchTickets = 0;
};
