#include "economy/FinancesManager.h"

bool FinancesManager::CanAffordTransaction(int32_t inValue, Currency inCurrency) const {
    switch (inCurrency) {
    case Currency::Money:
        return money >= inValue;
    case Currency::Influence:
        return influence >= inValue;
    case Currency::SuperLeagueCupTicket:
        return tickets >= inValue;
    case Currency::SuperstarToken:
        return superstarTokens >= inValue;
    case Currency::StadiumBrick:
        return stadiumBricks >= inValue;
    case Currency::MatchTicket:
        return matchTickets >= inValue;
    case Currency::WageBudget:
        return false;
    default:
        return inValue <= 0;
    }
}
