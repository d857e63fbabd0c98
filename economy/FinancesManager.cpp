#include "economy/FinancesManager.h"

#include "app/App.h"
#include "app/DebugUtility.h"
#include "app/Game.h"
#include "app/UserDataManager.h"
#include "backend/RequestBase.h"
#include "club/PlayerVAV.h"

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

void FinancesManager::ParseResult(const PlayFabInterfaces::FinanceModifyResult& inResult) {
    if (!inResult.success) return DebugUtility::LogExceptionSilent("Financial Result unsuccessful.");
    money = inResult.moneyAmount;
    influence = inResult.influenceAmount;
    tickets = inResult.ticketAmount;
    superstarTokens = inResult.superstarTokenAmount;
    stadiumBricks = inResult.stadiumBrickAmount;
    matchTickets = inResult.matchTicketsAmount;
    if (inResult.scSpent > 0 || inResult.hcSpent > 0)
        Game::instance->player->UpdateSpending(inResult.scSpent, inResult.hcSpent);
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
