#pragma once
// What requests to cloud functions, and most of their answers, have in common.

#include "platform/base/Record.h"

// Enumerations travel by name in a request and by number in an answer.
struct RequestBase {
    std::string version; // by which the backend knows the app; set when the request is sent
    RECORD(RequestBase, version)
};

namespace PlayFabInterfaces {

struct FinanceModifyResult {
    int32_t moneyAmount = 0; // the new balances
    int32_t influenceAmount = 0;
    int32_t ticketAmount = 0;
    int32_t superstarTokenAmount = 0;
    int32_t matchTicketsAmount = 0;
    int32_t stadiumBrickAmount = 0;
    bool success = false; // false: refused, and nothing has changed
    bool isAtCashLimit = false;
    int32_t scSpent = 0; // money that was taken
    int32_t hcSpent = 0; // influence
    RECORD(FinanceModifyResult, moneyAmount, influenceAmount, ticketAmount, superstarTokenAmount,
           matchTicketsAmount, stadiumBrickAmount, success, isAtCashLimit, scSpent, hcSpent)
};

}
