/*
 * Cuts a text at its semicolons and each piece at its operator, into a key and a number. Four
 * operators become two: subtracting is adding the negative, dividing is multiplying by the
 * inverse.
 */
#include "match/session/BonusParser.h"

#include "data/NumberFormat.h"
#include "platform/base/EnumUtility.h"
#include "platform/base/Log.h"

namespace BonusParser {

std::vector<std::optional<BonusEntry>> ParseBonus(const std::string& inText, const std::string& inSourceID) {
    std::vector<std::optional<BonusEntry>> bonuses;
    if (inText.size() < 2) return bonuses;
    for (const std::string& part : Text::Split(inText, ";", Text::Pieces::NotEmpty))
        bonuses.push_back(ParseSingleBonus(part, inSourceID));
    return bonuses;
}

std::optional<BonusEntry> ParseSingleBonus(const std::string& inText, const std::string& inSourceID) {
    std::string text = Text::Replace(inText, " ", "");
    // A piece of nothing but spaces gives an empty entry without a log line.
    if (text.empty()) return {};
    std::string lines = text;
    // With all operators turned into line breaks, one split is enough. The text itself stays
    // unchanged, because the operator is looked up in it below.
    for (const char* separator : {"+=", "-=", "/=", "*="})
        lines = Text::Replace(lines, separator, "\n");
    auto parts = Text::Split(lines, "\n", Text::Pieces::NotEmpty);
    // Exactly two parts are accepted: "A+=1+=2" gives three and is refused.
    auto value = parts.size() == 2 ? Numbers::ParseFloat(parts[1]) : std::nullopt;
    if (!value) {
        Log::Error("Error parsing string: " + text);
        return {};
    }

    auto has = [&](const char* inOperator) { return text.find(inOperator) != std::string::npos; };
    if (has("-=")) *value = -*value;
    // "/=4" becomes the factor 0.25. A 0 is left as it is, to avoid dividing by it.
    if (has("/=") && *value != 0) *value = 1 / *value;
    bool isFactor = has("*=") || has("/=");
    return BonusEntry{.localisationID = inSourceID,
                      .bonusKey = GameUtility::GetEnumFromValue<BonusKey>(parts[0]),
                      .value = *value,
                      .bonusOperator =
                          isFactor ? BonusEntry::Operator::Multiplication : BonusEntry::Operator::Addition};
}

std::string GetDescription(const BonusEntry& inEntry) {
    return inEntry.bonusKey == BonusKey::Balance
               ? GameUtility::GetAutoScaledCurrencyString(inEntry.value, GameUtility::CurrencyMode::Full,
                                                          Currency::Money)
               : "";
}

}
