#pragma once

#include <string>

namespace LocalisationUtility {

// Appends the value of a placeholder. A failure is logged as an error, and appends nothing.
void GetData(const std::string& inName, std::string& ioText);

}
