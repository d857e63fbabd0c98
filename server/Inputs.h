#pragma once
// Checks what users type before it is stored. The game's own input fields let nothing else through.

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

// Names of clubs, managers, stadiums, towns and tournaments. Others see them, and a text tag in one would
// change their screens.
inline bool IsPlainName(const std::string& inText) {
    return IsName(inText) && ProfaneUtility::KeepsItsPlace(inText) && !ProfaneUtility::HasTags(inText) &&
           !ProfaneUtility::IsProfaneName(inText);
}

// An email address
inline bool IsAddress(const std::string& inText) { return inText.size() <= 500; }

// A user's picture is a badge, sent as JSON in place of an address. Empty for anything else, since the games
// of others would load it.
inline std::string ReadBadge(const std::string& inText) {
    try {
        auto badge = FromJsonText<PlayFabInterfaces::URLBadgeData>(inText, JsonForm::Plain);
        return badge ? ToJsonText(*badge, JsonForm::Plain) : "";
    } catch (const JsonError&) {
        return "";
    }
}

}
