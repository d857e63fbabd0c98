#pragma once
// Ranks all users by a statistic, the best first. Bots take part: their values follow from their ids and the
// time.

#include "platform/kits/backend/BackendTypes.h"

class Bots;
struct Rules;
class Store;

class Leaderboard {
public:
    // An invented account that is always last, so that its position is the number of players.
    static constexpr const char* countingAccount = "71C2B06A9D4F3E18";

    // The number of a statistic's current week or month; 0 for statistics that never end.
    static int32_t GetVersion(std::string_view inStatistic, DateTime inNow);

    // Without names and profiles.
    static GetLeaderboardResult Get(const GetLeaderboardRequest& inRequest, const std::string& inCallerID,
                                    Store& ioStore, const Bots& inBots, const Rules& inRules, DateTime inNow);
};
