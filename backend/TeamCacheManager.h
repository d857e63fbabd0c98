#pragma once

#include "platform/base/Ref.h"

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

class Team;

// The clubs of other users that have been looked at in this run. Each is loaded once.
class TeamCacheManager : public Referable {
public:
    using OnTeamRetrieved = std::function<void(Team&)>;
    using OnFailed = std::function<void()>;

    // Calls back once the club has its footballers: at once for the user's own club and for cached ones.
    // Stored records of clubs in the user's league may be old; `inOverrideLeagueTeamData` asks the backend
    // instead. `inOnFailed` is called if the club can't be loaded; a later request tries again.
    void RequestTeam(const std::string& inPlayfabID, OnTeamRetrieved inCallback,
                     bool inOverrideLeagueTeamData = false, OnFailed inOnFailed = nullptr);
    void OnReload() { mRequests.clear(); } // nobody will answer them
    // Also finds the user's own club. Null if the club isn't cached.
    std::shared_ptr<Team> GetCachedTeam(std::string_view inPlayfabID) const;

    std::vector<std::shared_ptr<Team>> teamCache;

private:
    void OnTeamReady(const std::string& inPlayfabID);
    void OnTeamFailed(const std::string& inPlayfabID);

    struct Request {
        std::shared_ptr<Team> team;
        std::vector<std::pair<OnTeamRetrieved, OnFailed>> callbacks; // in the order in which they came
    };
    std::map<std::string, Request> mRequests;
};
