#pragma once
// The daily shot at a wall of prizes. Game and backend determine the prize by the same rule, so that the game
// can't ask for another one.

#include "economy/PrizeShotRewardDatabase.h"
#include "platform/base/DateTime.h"

struct FootballerDatabase;
struct FootballerDatabaseEntry;
struct FreeRewardUserData;

namespace PrizeShot {

using Prize = PrizeShotRewardDatabase::PrizeShotRewardDatabaseEntry;

// Basic is the free shot of the day. On the last day of a run it is Upgraded, as good as a Bought one.
enum class Kind { None, Basic, Upgraded, Bought };
Kind GetOpenKind(const FreeRewardUserData& inData, int32_t inDaysInARun, DateTime inNow);
inline bool IsPremium(Kind inKind) { return inKind == Kind::Upgraded || inKind == Kind::Bought; }

// The day of the run that the next shot is for, from 0. A missed day starts the run again.
int32_t GetDay(const FreeRewardUserData& inData, DateTime inNow);

// The prizes of a league, or of the next lower one that has some. Random prizes are replaced by one of their
// alternatives, which changes with each shot of an account.
std::vector<const Prize*> GetWall(const PrizeShotRewardDatabase& inDatabase, bool inIsPremium,
                                  int32_t inLeague, std::string_view inAccountID,
                                  const FreeRewardUserData& inData);
// How likely it is to be hit.
float GetChance(const std::vector<const Prize*>& inWall, const Prize& inPrize);
// What the next shot of this account hits. Null only for an empty wall.
const Prize* Draw(const std::vector<const Prize*>& inWall, std::string_view inAccountID,
                  const FreeRewardUserData& inData);
// The footballer of a prize: somebody of its tier or rarity. Null for other prizes.
const FootballerDatabaseEntry* GetFootballer(const Prize& inPrize, const FootballerDatabase& inFootballers,
                                             std::string_view inAccountID, const FreeRewardUserData& inData);

}
