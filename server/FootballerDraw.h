#pragma once
// Who comes up when a footballer is drawn: for a scout, for the market, as the superstar of a pack.

#include "club/FootballerPackDropRateDatabase.h"
#include "server/ClubRecords.h"

#include <functional>
#include <optional>

struct FootballerDatabaseEntry;

namespace FootballerDraw {

using Rates = std::vector<FootballerPackDropRateDatabase::FootballerPackTierDropRateEntry>;

// A tier by its rate, and in it one footballer as likely as the next. Tiers in which nobody fits don't count.
const FootballerDatabaseEntry* Draw(const Rates& inRates,
                                    const std::function<bool(const FootballerDatabaseEntry&)>& inFits,
                                    const Rules& inRules);

int32_t DrawSeed(); // for his looks

}
