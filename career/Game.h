#pragma once
// One career, from the moment it is loaded. It creates its managers, starts each once its dependencies are
// ready, and updates them once a frame when all are ready.
//
// When it ends, every Ref to it and to its managers becomes null.

#include "platform/base/Event.h"
#include "platform/base/Ref.h"

#include <functional>
#include <memory>
#include <vector>

class BaseGameManager;
class CareerXPManager;
class EventsManager;
class FinancesManager;
class FootballerPackManager;
class FreeRewardManager;
class FriendsManager;
class GameStateManager;
class LeaderboardManager;
class LeagueManager;
class LegendsManager;
class MatchManager;
class NewGameManager;
class NewsManager;
class NotificationsManager;
class PlayerVAV;
class ReconnectionManager;
class SceneryManager;
class ScoutingManager;
class SponsorManager;
class StadiumManager;
class StoreManager;
class SuperstarTransferManager;
class TeamCustomisationManager;
class TeamManager;
class TrainingManager;
class TutorialManager;
class TweetManager;
class WeeklyObjectiveManager;
struct MatchHistoryEntry;

class Game : public Referable {
public:
    Game();
    ~Game() override;

    // The running career; null before the first one and on the title screen.
    static inline Ref<Game> instance;
    // Whether a career is running and not about to end in a reload.
    static bool IsActive();

    void OnStart();
    void OnUpdate();
    void Destroy(); // ends the career; its memory may be freed later
    void OnApplicationQuit();
    void OnReload();

    bool IsReady() const;
    float GetLoadingPercentage01() const; // the share of its managers that are ready
    // Raised once, inside OnUpdate.
    Event<> OnGameReady;
    // Raised once the user's records are in the cache.
    Event<> OnInitalCacheLoad;

    // Wraps a callback so that it does nothing once this career has ended.
    std::function<void()> WhileItLasts(std::function<void()> inAction);

    // StoreMatch adds a finished match to the match history, with its replay. OnMatchEnd does the same if
    // that hasn't happened yet, and then replaces the match manager by a new one for the next match.
    void StoreMatch();
    void OnMatchEnd();

    // In Friends mode the profiles of bots can't be opened.
    enum class MatchMode { Normal, Friends };
    MatchMode matchMode = MatchMode::Normal;
    bool hasDoneSessionStart = false; // the home screen greets the user once

    // Created in this order, but started in the order of the list in OnStart.
    std::unique_ptr<NewGameManager> newGameManager;
    std::unique_ptr<LeagueManager> leagueManager;
    std::unique_ptr<FinancesManager> financesManager;
    std::unique_ptr<TeamManager> teamManager;
    std::unique_ptr<LeaderboardManager> leaderboardManager;
    std::unique_ptr<StadiumManager> stadiumManager;
    std::unique_ptr<SponsorManager> sponsorManager;
    std::unique_ptr<TweetManager> tweetManager;
    std::unique_ptr<NotificationsManager> notificationsManager;
    std::unique_ptr<StoreManager> storeManager;
    std::unique_ptr<TeamCustomisationManager> teamCustomisationManager;
    std::unique_ptr<FriendsManager> friendsManager;
    std::unique_ptr<TutorialManager> tutorialManager;
    std::unique_ptr<SceneryManager> sceneryManager;
    std::unique_ptr<ReconnectionManager> reconnectionManager;
    std::unique_ptr<NewsManager> newsManager;
    std::unique_ptr<CareerXPManager> careerXPManager;
    std::unique_ptr<FootballerPackManager> footballerPackManager;
    std::unique_ptr<FreeRewardManager> freeRewardManager;
    std::unique_ptr<TrainingManager> trainingManager;
    std::unique_ptr<ScoutingManager> scoutingManager;
    std::unique_ptr<EventsManager> eventsManager;
    std::unique_ptr<SuperstarTransferManager> superstarTransferManager;
    std::unique_ptr<WeeklyObjectiveManager> weeklyObjectiveManager;
    std::unique_ptr<LegendsManager> legendsManager;
    std::unique_ptr<GameStateManager> gameStateManager;
    std::unique_ptr<PlayerVAV> player;                  // the user
    std::unique_ptr<MatchManager> matchManager;         // replaced after each match
    std::shared_ptr<const MatchHistoryEntry> lastMatch; // the last one finished, or shown as a result

private:
    bool UpdateManagersOnStart();
    void ReportSlowStart();
    void ForEachManager(void (BaseGameManager::*inStep)());

    std::vector<BaseGameManager*> mManagers; // in the order in which they start
    double mManagerStartLogTimer = 0;        // game seconds
    bool mHasLoggedManagerTimeout = false;
    bool mHasBeenReady = false;
};
