#pragma once

#include "platform/base/Event.h"
#include "platform/base/Ref.h"

#include <memory>

class FinancesManager;
class FreeRewardManager;
class FriendsManager;
class LeaderboardManager;
class LeagueManager;
class MatchManager;
class PlayerVAV;
class SponsorManager;
class TeamManager;

// One career, from the moment it is loaded.
class Game : public Referable {
public:
    Game();
    ~Game() override;

    // The running career; null on the title screen and before.
    static inline Game* instance = nullptr;
    static bool IsActive();

    // Once the user's records are in the cache.
    Event<> OnInitalCacheLoad;

    std::unique_ptr<LeagueManager> leagueManager;
    std::unique_ptr<SponsorManager> sponsorManager;
    std::unique_ptr<FinancesManager> financesManager;
    std::unique_ptr<TeamManager> teamManager;
    std::unique_ptr<LeaderboardManager> leaderboardManager;
    std::unique_ptr<FriendsManager> friendsManager;
    std::unique_ptr<FreeRewardManager> freeRewardManager;
    std::unique_ptr<PlayerVAV> player;
    std::unique_ptr<MatchManager> matchManager;
};
