#pragma once
// A statistic of all players, the best first. Bots take part: how far each has come follows from its id and
// the time.

#include "platform/kits/backend/BackendTypes.h"

class Bots;
struct Rules;
class Store;

class Leaderboard {
public:
    // Stands behind everybody else, so that its position is the number of players.
    static constexpr const char* countingAccount = "71C2B06A9D4F3E18";

    // The period that a statistic is in: months and weeks start anew, the others go on for ever.
    static int32_t GetVersion(std::string_view inStatistic, DateTime inNow);

    // Without names and profiles.
    static GetLeaderboardResult Get(const GetLeaderboardRequest& inRequest, const std::string& inCallerID,
                                    Store& ioStore, const Bots& inBots, const Rules& inRules, DateTime inNow);
};
