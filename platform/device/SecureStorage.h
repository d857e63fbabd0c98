#pragma once
// Secrets of the player on this device, such as the tokens of his sign-ins. On a desktop: a file of the data
// folder that nobody else may read.

#include <string>

namespace SecureStorage {

std::string GetText(const std::string& inName, const std::string& inDefault = "");
void SetText(const std::string& inName, const std::string& inValue);
void Delete(const std::string& inName);
// What found no room, once there may be some.
void StoreAgain();
// All of them were lost, since this was last asked.
bool TakeLoss();

}
