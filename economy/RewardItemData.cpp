/*
 * Turns the short text form of a reward into a type, an id and an amount, and back into a readable
 * form for messages. Parse splits the text at the underscores, and the type named first decides
 * how many parts must follow.
 */
#include "economy/RewardItemData.h"

#include "platform/base/EnumUtility.h"
#include "platform/base/Log.h"
#include "platform/base/Numbers.h"

#include <fmt/format.h>

RECORD_TYPE(RewardItemData)

namespace {

// Returns the empty result itself, so that Parse can log and leave in one statement.
std::nullopt_t Refuse(const std::string& inText) {
    Log::Error("[RewardItemData] incorrect format found: " + inText);
    return std::nullopt;
}

RewardItemType ReadType(const std::string& inName, const std::string& inText) {
    auto type = GameUtility::ParseEnum(EnumTypeOf<RewardItemType>(), inName);
    // An unknown name is only logged here; Parse then goes on with the type of value 0.
    if (!type) Log::Warning("Could not parse " + inText + ".");
    return static_cast<RewardItemType>(type.value_or(0));
}

}

std::optional<RewardItemData> RewardItemData::Parse(const std::string& inString) {
    std::string text(Text::Trim(inString));
    // Blank text counts as no reward and isn't logged.
    if (text.empty()) return std::nullopt;
    std::vector<std::string> parts = Text::Split(text, "_");
    RewardItemData item{.itemType = ReadType(parts[0], text)};
    switch (item.itemType) {
    case RewardItemType::Emblem:
    case RewardItemType::Kit:
    case RewardItemType::Cosmetic:
        // The id may be missing, and there is no amount: Kit_12 gives the id 12, Kit alone an
        // empty one.
        if (parts.size() > 2) return Refuse(text);
        if (parts.size() == 2) item.itemID = parts[1];
        return item;
    case RewardItemType::SC:
    case RewardItemType::HC:
    case RewardItemType::ST:
        if (parts.size() != 2) return Refuse(text);
        break;
    default:
        // An id can't contain an underscore, as that would make a fourth part.
        if (parts.size() != 3) return Refuse(text);
        item.itemID = parts[1];
    }
    // The amount comes last in both remaining forms: 5000 in SC_5000, 1 in Pack_Daily_1.
    auto amount = Numbers::ParseInt(parts.back());
    if (!amount) return Refuse(text);
    item.amount = *amount;
    return item;
}

std::optional<Currency> RewardItemData::GetCurrency() const {
    switch (itemType) {
    case RewardItemType::SC:
        return Currency::Money;
    case RewardItemType::HC:
        return Currency::Influence;
    case RewardItemType::ST:
        return Currency::SuperstarToken;
    default:
        return std::nullopt;
    }
}

std::string RewardItemData::ToString() const {
    return fmt::format("[{}, {}, {}]", NameOf(itemType), itemID, amount);
}
