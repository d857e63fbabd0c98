#pragma once
// Makes up persons' names that sound right in their country.

#include "club/Nationality.h"

struct NamesDatabase;

class NameGenerator {
public:
    explicit NameGenerator(const NamesDatabase& inNames) : mNames(inNames) {}

    // A first name, one blank and a last name: for the same seed the same ones on every device. The seed
    // itself if there are no names for the country.
    std::string GetFullName(std::string_view inSeed, Nationality::Country inNationality) const;

private:
    const NamesDatabase& mNames;
};
