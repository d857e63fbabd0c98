#pragma once
// The daily shot at a wall of prizes. Game and backend come to the same prize by the same rule, so that none
// can be wished for.

#include "economy/PrizeShotRewardDatabase.h"
#include "platform/base/DateTime.h"

struct FootballerDatabase;
struct FootballerDatabaseEntry;
struct FreeRewardUserData;

namespace PrizeShot {

using Prize = PrizeShotRewardDatabase::PrizeShotRewardDatabaseEntry;

// The free one of the day; it is as good as a bought one on the last day of a run.
enum class Kind { None, Basic, Upgraded, Bought };
Kind GetOpenKind(const FreeRewardUserData& inData, int32_t inDaysInARun, DateTime inNow);
inline bool IsPremium(Kind inKind) { return inKind == Kind::Upgraded || inKind == Kind::Bought; }

// The day of the run that is next, from 0; a missed day begins it anew.
int32_t GetDay(const FreeRewardUserData& inData, DateTime inNow);

// The prizes of a league, or of the nearest one that has some. Which alternative stands for a random one
// changes with each shot of an account.
std::vector<const Prize*> GetWall(const PrizeShotRewardDatabase& inDatabase, bool inIsPremium,
                                  int32_t inLeague, std::string_view inAccountID,
                                  const FreeRewardUserData& inData);
// How likely it is to be hit.
float GetChance(const std::vector<const Prize*>& inWall, const Prize& inPrize);
// What the next shot of this account hits. Null only for an empty wall.
const Prize* Draw(const std::vector<const Prize*>& inWall, std::string_view inAccountID,
                  const FreeRewardUserData& inData);
// Who comes with such a prize: one of its tier, or of its rarity. Null for another prize.
const FootballerDatabaseEntry* GetFootballer(const Prize& inPrize, const FootballerDatabase& inFootballers,
                                             std::string_view inAccountID, const FreeRewardUserData& inData);

}
