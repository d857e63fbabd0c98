#pragma once
// The user's secrets on this device, such as the tokens of sign-ins. On a desktop they are in a file of the
// data folder that no other user may read.

#include <string>

namespace SecureStorage {

std::string GetText(const std::string& inName, const std::string& inDefault = "");
void SetText(const std::string& inName, const std::string& inValue);
void Delete(const std::string& inName);
// Tries again to store what couldn't be stored, once there may be room.
void StoreAgain();
// Whether all secrets have been lost since the last call.
bool TakeLoss();

}
