#pragma once
// Draws footballers at random: for a scout, for the transfer market, as the superstar of a pack.

#include "club/FootballerPackDropRateDatabase.h"
#include "server/ClubRecords.h"

#include <functional>
#include <optional>

struct FootballerDatabaseEntry;

namespace FootballerDraw {

using Rates = std::vector<FootballerPackDropRateDatabase::FootballerPackTierDropRateEntry>;

// Draws a tier by its rate, then one of its footballers, all equally likely. Tiers in which nobody fits are
// left out.
const FootballerDatabaseEntry* Draw(const Rates& inRates,
                                    const std::function<bool(const FootballerDatabaseEntry&)>& inFits,
                                    const Rules& inRules);

int32_t DrawSeed(); // for his looks

}
