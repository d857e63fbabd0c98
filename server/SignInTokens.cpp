/*
 * Signs the service, end time and user with the Store, and checks a token by signing its fields
 * again. The service isn't in the token, so Read must be given the one that Make had.
 */
#include "server/SignInTokens.h"

#include "server/Store.h"

#include <charconv>
#include <fmt/format.h>

namespace {

constexpr TimeSpan lifetime = TimeSpan::Days(60);

}

// A token looks like this: "end signature user".
std::string SignInTokens::Make(Store& ioStore, const std::string& inService, const std::string& inUser,
                               DateTime inNow) {
    int64_t end = (inNow + lifetime).ticks;
    return fmt::format("{} {} {}", end, ioStore.Sign(fmt::format("{} {} {}", inService, end, inUser)),
                       inUser);
}

std::optional<std::string> SignInTokens::Read(Store& ioStore, const std::string& inService,
                                              const std::string& inToken, DateTime inNow) {
    // Without any space, first + 1 wraps to 0 and second is npos too, so the test returns before
    // first is used.
    size_t first = inToken.find(' '), second = inToken.find(' ', first + 1);
    int64_t end = 0;
    if (second == inToken.npos ||
        std::from_chars(inToken.data(), inToken.data() + first, end).ec != std::errc())
        return std::nullopt;
    // The user comes last, so it may contain spaces.
    std::string user = inToken.substr(second + 1);
    std::string signature = inToken.substr(first + 1, second - first - 1);
    bool isGood = signature == ioStore.Sign(fmt::format("{} {} {}", inService, end, user));
    return isGood && inNow.ticks < end ? std::optional(user) : std::nullopt;
}
