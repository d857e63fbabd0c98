#pragma once
// How the backend notes a user's country among the tags that others see, such as "Country_12".

#include "club/Nationality.h"

#include <optional>
#include <string>
#include <string_view>

std::string GetCountryTag(Nationality::Country inCountry);
std::optional<Nationality::Country> ReadCountryTag(std::string_view inTag); // empty for any other tag
