#pragma once
// A club's transactions. The balances themselves aren't among the records.

#include "backend/PlayfabData.h"
#include "economy/Currency.h"

// What money was earned with or spent on. In a summary Count stands for all of them.
ENUM(FinanceCategory, Footballers, Stadium, Sponsors, Town, Scouts, Coaches, Training, Kits, Merchandise,
     Prizes, Competition, Misc, Count)

struct Transaction : PlayfabData {
    FinanceCategory category = FinanceCategory::Footballers;
    Currency currency = Currency::Money;
    int32_t amountChange = 0;
    DERIVED_RECORD(Transaction, PlayfabData, category, currency, amountChange)
};

struct FinancesUserData : PlayfabData {
    std::vector<Transaction> transactions;
    int32_t totalSponsorMoney = 0;
    int32_t totalSponsorInfluence = 0;
    std::string wageBudgetValidated;
    DERIVED_RECORD(FinancesUserData, PlayfabData, transactions, totalSponsorMoney, totalSponsorInfluence,
                   wageBudgetValidated)
};

// A change that is asked for, or a price.
struct FinanceModifyData : PlayfabData {
    FinanceCategory category = FinanceCategory::Footballers;
    int32_t moneyAmount = 0;
    int32_t influenceAmount = 0;
    int32_t ticketAmount = 0;
    int32_t superstarTokenAmount = 0;
    int32_t stadiumBrickAmount = 0;
    int32_t matchTicket = 0;
    DERIVED_RECORD(FinanceModifyData, PlayfabData, category, moneyAmount, influenceAmount, ticketAmount,
                   superstarTokenAmount, stadiumBrickAmount, matchTicket)
};
