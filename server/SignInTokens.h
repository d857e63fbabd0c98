#pragma once
// Stands in for the services that users sign in with, such as Facebook. A token says who somebody is at a
// service, and is valid for some weeks. Only the backend can make one.

#include "platform/base/DateTime.h"

#include <optional>
#include <string>

class Store;

namespace SignInTokens {

std::string Make(Store& ioStore, const std::string& inService, const std::string& inUser, DateTime inNow);
// The user; empty if the token is wrong, for another service or has run out.
std::optional<std::string> Read(Store& ioStore, const std::string& inService, const std::string& inToken,
                                DateTime inNow);

}
