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

    // Calls back once the club has its footballers: at once for the user's own and for one that is there.
    // Records of the user's league may be old; the flag has the backend asked instead. The other function is
    // called if the club can't be had; a later request tries anew.
    void RequestTeam(const std::string& inPlayfabID, OnTeamRetrieved inCallback,
                     bool inOverrideLeagueTeamData = false, OnFailed inOnFailed = nullptr);
    void OnReload() { mRequests.clear(); } // nobody will answer them
    // The user's own too. Null for one that isn't there.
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
