#pragma once
// What players type, as it may be stored. The game's own fields let nothing else through.

#include "backend/ProfaneUtility.h"
#include "backend/contract/AccountFunctions.h"
#include "platform/base/Json.h"
#include "platform/base/RecordJson.h"
#include "platform/base/Text.h"

namespace Inputs {

inline bool IsName(const std::string& inText) {
    constexpr size_t longestName = 50; // letters
    return !ProfaneUtility::IsBlank(inText) && inText.size() <= 4 * longestName &&
           Text::Length(inText) <= longestName;
}

// Of clubs, managers, stadiums, towns and tournaments. Others see them: a tag would change their screens.
inline bool IsPlainName(const std::string& inText) {
    return IsName(inText) && ProfaneUtility::KeepsItsPlace(inText) && !ProfaneUtility::HasTags(inText) &&
           !ProfaneUtility::IsProfaneName(inText);
}

// Of mails
inline bool IsAddress(const std::string& inText) { return inText.size() <= 500; }

// What stands for the address of a user's picture. Empty for anything else: others' games would load it.
inline std::string ReadBadge(const std::string& inText) {
    try {
        auto badge = FromJsonText<PlayFabInterfaces::URLBadgeData>(inText, JsonForm::Plain);
        return badge ? ToJsonText(*badge, JsonForm::Plain) : "";
    } catch (const JsonError&) {
        return "";
    }
}

}
