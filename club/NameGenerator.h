#pragma once
// Makes up persons' names that sound right in their country.

#include "club/Nationality.h"

struct NamesDatabase;

class NameGenerator {
public:
    explicit NameGenerator(const NamesDatabase& inNames) : mNames(inNames) {}

    // Whether footballers have made-up names and faces instead of their own.
    static bool IsUsed();

    // A first name, one blank and a last name. The same seed gives the same name on every device. Returns the
    // seed itself if there are no names for the country.
    std::string GetFullName(std::string_view inSeed, Nationality::Country inNationality) const;
    // False for the name of a person who must not appear in the game. The lists for made-up names have none.
    bool ValidateName(std::string_view inFirstName, std::string_view inLastName) const;

private:
    const NamesDatabase& mNames;
};
