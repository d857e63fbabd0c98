#pragma once
// What a club is given, whatever it is for.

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

// The extra money of so many matches, and what the VIP pass adds for others that were claimed without it. It
// is collected by the user, and what he leaves is paid to him once the hours in which it was earned are over:
// true then, until the next match begins new ones.
void PayMatchMoney(Career& ioCareer, int32_t inCount, int32_t inCountForPass);
bool SettleMatchMoney(Career& ioCareer);

// On the first day of the calendar of logins its adverts can be watched again, before and after the day's
// gift.
void StartLoginRun(Career& ioCareer);

// Of a fee or a reward of competitions. Throws for what is no money.
Currency GetCurrency(CompetitionsDatabase::ItemType inType);

// Adds an id to those that the club owns, once.
void Unlock(std::optional<std::vector<int32_t>>& ioOwned, int32_t inID);

}
