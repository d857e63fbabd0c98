#pragma once
// Reports which advert brought a user to the game. This build has no service for it: everything is accepted
// and dropped.

#include <functional>
#include <map>
#include <string>

namespace AttributionKit {

using Values = std::map<std::string, std::string>;

struct Settings {
    std::string developerKey;
    std::string appId;
    std::string customerUserId;
};

inline std::function<void(const Settings&)> start = [](const Settings&) {};
inline std::function<void(const std::string& event, const Values&)> sendEvent = [](const std::string&,
                                                                                   const Values&) {};
struct AdRevenue {
    std::string network;
    std::string currency;
    double amount = 0;
};
inline std::function<void(const AdRevenue&)> logAdRevenue = [](const AdRevenue&) {};

}
