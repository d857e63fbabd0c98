#pragma once
// Small settings of this device, by name: whole numbers and texts. A change is on disk when the call returns.
// They lie in one file of the data folder.

#include <cstdint>
#include <string>

namespace Preferences {

// The default is returned if the name is missing or holds a value of the other kind.
int32_t GetInt(const std::string& inName, int32_t inDefault = 0);
std::string GetText(const std::string& inName, const std::string& inDefault = "");

void SetInt(const std::string& inName, int32_t inValue);
void SetText(const std::string& inName, const std::string& inValue);

bool Exists(const std::string& inName);
void Delete(const std::string& inName);

}
