#pragma once
// Gives rewards to a club, whatever they are for.

#include "competitions/CompetitionsDatabase.h"
#include "economy/Currency.h"
#include "economy/RewardItemData.h"

#include <optional>
#include <string>
#include <vector>

class Career;

namespace Rewards {

void Give(Career& ioCareer, const RewardItemData& inReward);
void Give(Career& ioCareer, const CompetitionsDatabase::CompetitionReward& inReward);
void GivePacks(Career& ioCareer, const std::string& inKey, int32_t inAmount);

// PayMatchMoney pays the extra money for `inCount` matches, and what the VIP pass adds for `inCountForPass`
// others that were claimed without it. The user collects this money; SettleMatchMoney pays what is left once
// the hours in which it was earned are over. From then on it returns true, until the next match begins new
// hours.
void PayMatchMoney(Career& ioCareer, int32_t inCount, int32_t inCountForPass);
bool SettleMatchMoney(Career& ioCareer);

// Starts the calendar of login gifts again if it is complete or a day was missed. Its adverts can then be
// watched again.
void StartLoginRun(Career& ioCareer);

// The currency of a competition's fee or reward. Throws for anything that isn't a currency.
Currency GetCurrency(CompetitionsDatabase::ItemType inType);

// Adds an id to those that the club owns, once.
void Unlock(std::optional<std::vector<int32_t>>& ioOwned, int32_t inID);

}
