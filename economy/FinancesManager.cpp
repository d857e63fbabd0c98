#include "economy/FinancesManager.h"

#include "app/App.h"
#include "app/UserDataManager.h"

void FinancesManager::OnStart() {
    BaseGameManager::OnStart();
    const UserDataManager& cache = *App::instance->userDataManager;
    money = cache.GetVirtualCurrency("MN");
    influence = cache.GetVirtualCurrency("IN");
    tickets = cache.GetVirtualCurrency("ST");
    superstarTokens = cache.GetVirtualCurrency("SS");
    stadiumBricks = cache.GetVirtualCurrency("SB");
    matchTickets = cache.GetVirtualCurrency("MT");
    SetReady(true);
}

int32_t FinancesManager::GetBalance(Currency inCurrency) const {
    switch (inCurrency) {
    case Currency::Money:
        return money;
    case Currency::Influence:
        return influence;
    case Currency::SuperLeagueCupTicket:
        return tickets;
    case Currency::SuperstarToken:
        return superstarTokens;
    case Currency::StadiumBrick:
        return stadiumBricks;
    case Currency::MatchTicket:
        return matchTickets;
    default:
        return 0;
    }
}

bool FinancesManager::CanAffordTransaction(int32_t inValue, Currency inCurrency) const {
    return inCurrency != Currency::WageBudget && GetBalance(inCurrency) >= inValue;
}
