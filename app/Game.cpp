#include "app/Game.h"

#include "app/App.h"
#include "backend/FriendsManager.h"
#include "backend/LeaderboardManager.h"
#include "club/PlayerVAV.h"
#include "club/TeamManager.h"
#include "competitions/LeagueManager.h"
#include "economy/FinancesManager.h"
#include "economy/FreeRewardManager.h"
#include "economy/SponsorManager.h"
#include "match/session/MatchManager.h"

Game::Game()
    : leagueManager(std::make_unique<LeagueManager>()), sponsorManager(std::make_unique<SponsorManager>()),
      financesManager(std::make_unique<FinancesManager>()), teamManager(std::make_unique<TeamManager>()),
      leaderboardManager(std::make_unique<LeaderboardManager>()),
      friendsManager(std::make_unique<FriendsManager>()),
      freeRewardManager(std::make_unique<FreeRewardManager>()), player(std::make_unique<PlayerVAV>()),
      matchManager(std::make_unique<MatchManager>()) {
    instance = this;
}

Game::~Game() {
    if (instance == this) instance = nullptr;
}

bool Game::IsActive() { return instance && !(App::instance && App::instance->isReloading); }
