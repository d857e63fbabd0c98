#pragma once

#include <string>

namespace LocalisationUtility {

// Appends the value of a placeholder. A failure is an error in the log and appends nothing.
void GetData(const std::string& inName, std::string& ioText);

}
