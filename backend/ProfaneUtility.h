#pragma once
// Whether a name that somebody typed may be shown to others: of a club, a manager, a stadium or a town.
//
// The words of content/Data/ProfanityList.json are looked for anywhere in a name, whatever its case. Names
// that only happen to hold one, such as that of a real town, stand in AllowedList.json.

#include "platform/base/Enum.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

class ProfaneUtility {
public:
    static constexpr int32_t MIN_NAME_LENGTH = 3;
    static constexpr int32_t MAX_NAME_LENGTH = 16;
    CLASS_ENUM(Result, Okay, Profane, IncorrectLength)

    static void Load(); // throws if a list is missing or broken

    static bool IsNameOnAllowedList(std::string_view inValue);
    static bool IsProfaneName(std::string_view inName);
    // Hands back the name with the words masked, at the length that is seen.
    static bool IsProfaneName(std::string_view inString, std::string& outSanitizedName);
    // Hands back the word; empty for a name that is fine.
    static bool IsProfaneNameReturnString(std::string_view inName, std::string& outProfaneString);
    // Of a club. Lengths are those of Text::Length; one of blanks alone is too short.
    static Result IsAllowableUserName(std::string_view inName);
    // Others see the name: a tag in it would change their screens.
    static bool HasTags(std::string_view inName);
    // A line break, or a sign that turns the direction of writing, would write beside its place there.
    static bool KeepsItsPlace(std::string_view inName);
    static bool CanBeShown(std::string_view inName); // as it is written
    // Why a name is refused, for the player. Empty for one that is fine.
    static std::string DescribeProblem(std::string_view inName);

    // Without the signs that have no shape of their own. Honest names hold them where letters join or don't;
    // others hide a word with them.
    static std::string RemoveInvisible(std::string_view inName);
    static bool IsBlank(std::string_view inName); // there is nothing in it to be seen
    // Where the word begins in the name, in the units of Text::Length.
    static std::optional<size_t> Find(std::string_view inName, std::string_view inWord);

private:
    static inline std::vector<std::string> profaneWords;
    static inline std::vector<std::string> allowedNames;
};
