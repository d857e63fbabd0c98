#pragma once
// One career, from the moment it is loaded. It makes its managers, starts each once what it depends on is
// ready, and steps them once a frame when all are.
//
// When it ends, every Ref to it and to its managers reads as none.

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

    // The running career; none before the first one and on the title screen.
    static inline Ref<Game> instance;
    // There is one, and it is not about to end in a reload.
    static bool IsActive();

    void OnStart();
    void OnUpdate();
    void Destroy(); // ends it; its memory may go later
    void OnApplicationQuit();
    void OnReload();

    bool IsReady() const;
    float GetLoadingPercentage01() const; // the share of its managers that are ready
    // Raised once, inside OnUpdate.
    Event<> OnGameReady;
    // Once the user's records are in the cache.
    Event<> OnInitalCacheLoad;

    // What a callback does for this career: nothing once that has ended.
    std::function<void()> WhileItLasts(std::function<void()> inAction);

    // A match that is over is stored among those played, with its replay; when it is left at the latest. Then
    // it is let go, which makes room for the next one.
    void StoreMatch();
    void OnMatchEnd();

    // Friends: a bot's profile can't be opened.
    enum class MatchMode { Normal, Friends };
    MatchMode matchMode = MatchMode::Normal;
    bool hasDoneSessionStart = false; // the home screen greets the player once

    // Made in this order; they start in that of the list in OnStart.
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
    std::unique_ptr<MatchManager> matchManager;         // another one after each match
    std::shared_ptr<const MatchHistoryEntry> lastMatch; // that was played to its end, or shown

private:
    bool UpdateManagersOnStart();
    void ReportSlowStart();
    void ForEachManager(void (BaseGameManager::*inStep)());

    std::vector<BaseGameManager*> mManagers; // in the order in which they start
    double mManagerStartLogTimer = 0;        // game seconds
    bool mHasLoggedManagerTimeout = false;
    bool mHasBeenReady = false;
};
