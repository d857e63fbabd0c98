#pragma once
// Bonuses written as text: "TeamAttack += 0.1; Passes *= 1.2". No data uses this form yet.

#include "match/base/BonusEntry.h"

#include <optional>

namespace BonusParser {

// A piece that can't be read gives an empty entry, and is logged.
std::vector<std::optional<BonusEntry>> ParseBonus(const std::string& inText, const std::string& inSourceID);
std::optional<BonusEntry> ParseSingleBonus(const std::string& inText, const std::string& inSourceID);

// The text for the user: an amount of money, or nothing for all other bonuses.
std::string GetDescription(const BonusEntry& inEntry);

}
