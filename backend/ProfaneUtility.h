#pragma once
// Whether a name that somebody typed may be shown to others: of a club, a manager, a stadium or a town.
//
// The words of content/Data/ProfanityList.json are searched for anywhere in a name, ignoring case. Names that
// only happen to contain one, such as that of a real town, are listed in AllowedList.json.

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
    // Also returns the name with the words masked.
    static bool IsProfaneName(std::string_view inString, std::string& outSanitizedName);
    // Also returns the word; empty if the name is fine.
    static bool IsProfaneNameReturnString(std::string_view inName, std::string& outProfaneString);
    // For a club's name. Lengths are those of Text::Length; a name of blanks alone is too short.
    static Result IsAllowableUserName(std::string_view inName);
    // Other users see the name, and tags in it would change the look of their screens.
    static bool HasTags(std::string_view inName);
    // False if the name has line breaks or characters that change the writing direction: on other users'
    // screens, the text would leave its place.
    static bool KeepsItsPlace(std::string_view inName);
    static bool CanBeShown(std::string_view inName); // without changes
    // Why a name is refused, for the user. Empty for one that is fine.
    static std::string DescribeProblem(std::string_view inName);

    // Removes invisible characters. Some scripts need them to join or separate letters, but they can also
    // hide a word from the check.
    static std::string RemoveInvisible(std::string_view inName);
    static bool IsBlank(std::string_view inName); // has no visible characters
    // Where the word begins in the name, in the units of Text::Length.
    static std::optional<size_t> Find(std::string_view inName, std::string_view inWord);

private:
    static inline std::vector<std::string> profaneWords;
    static inline std::vector<std::string> allowedNames;
};
