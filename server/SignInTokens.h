#pragma once
// Stands in for the services whose accounts users sign in with: a token says who somebody is there, for some
// weeks. Only the backend can make one.

#include "platform/base/DateTime.h"

#include <optional>
#include <string>

class Store;

namespace SignInTokens {

std::string Make(Store& ioStore, const std::string& inService, const std::string& inUser, DateTime inNow);
// The user; none if the token is wrong, of another service or has run out.
std::optional<std::string> Read(Store& ioStore, const std::string& inService, const std::string& inToken,
                                DateTime inNow);

}
