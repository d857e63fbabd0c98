#pragma once
// Makes up persons' names that sound right in their country.

#include "club/Nationality.h"

struct NamesDatabase;

class NameGenerator {
public:
    explicit NameGenerator(const NamesDatabase& inNames) : mNames(inNames) {}

    // Whether footballers have names and faces that are made up from their own.
    static bool IsUsed();

    // A first name, one blank and a last name: for the same seed the same ones on every device. The seed
    // itself if there are no names for the country.
    std::string GetFullName(std::string_view inSeed, Nationality::Country inNationality) const;
    // False for the name of somebody who must not appear. Names that are made up come from lists without any.
    bool ValidateName(std::string_view inFirstName, std::string_view inLastName) const;

private:
    const NamesDatabase& mNames;
};
