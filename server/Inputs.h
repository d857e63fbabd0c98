#pragma once
// What players type, as it may be stored. The game's own fields let nothing else through.

#include "backend/ProfaneUtility.h"
#include "platform/base/Text.h"

namespace Inputs {

inline bool IsName(const std::string& inText) {
    constexpr size_t longestName = 50; // letters
    return !Text::Trim(inText).empty() && inText.size() <= 4 * longestName &&
           Text::Length(inText) <= longestName;
}

// Of clubs, managers, stadiums and towns. Others see them: a tag would change their screens.
inline bool IsPlainName(const std::string& inText) {
    return IsName(inText) && !ProfaneUtility::HasTags(inText);
}

// Of pictures and mails
inline bool IsAddress(const std::string& inText) { return inText.size() <= 500; }

}
