#pragma once
// Bonuses written as text: "TeamAttack += 0.1; Passes *= 1.2". Nothing is written so yet.

#include "match/base/BonusEntry.h"

#include <optional>

namespace BonusParser {

// None for each piece that can't be read, which is logged.
std::vector<std::optional<BonusEntry>> ParseBonus(const std::string& inText, const std::string& inSourceID);
std::optional<BonusEntry> ParseSingleBonus(const std::string& inText, const std::string& inSourceID);

// What a player reads of it: an amount of money, and nothing for the others.
std::string GetDescription(const BonusEntry& inEntry);

}
