#pragma once

#include <string>

namespace GameUtility {

// "Goldmere, England", with the comma of the player's language.
std::string Enumerate(const std::string& inFirst, const std::string& inSecond);

}
