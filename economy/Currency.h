#pragma once
// What prices and rewards are counted in. Money is the soft currency, influence the hard one.

#include "platform/base/Enum.h"

ENUM(Currency, Money, WageBudget, Fans, Influence, CareerXP, SuperLeagueCupTicket, SuperstarToken,
     StadiumBrick, MatchTicket, LegendPoints, Count)
