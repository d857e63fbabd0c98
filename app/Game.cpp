/*
 * Owns the managers of one career and carries them from start to end. OnStart lists them, and
 * OnUpdate then calls UpdateManagersOnStart in each frame, which starts them bit by bit as their
 * dependencies become ready; the regular updates begin when all are ready. Destroy ends the
 * career, and code that may run later checks instance or goes through WhileItLasts. The match has
 * a manager of its own outside the list, which OnMatchEnd stores and replaces.
 */
#include "career/Game.h"

#include "backend/FriendsManager.h"
#include "backend/LeaderboardManager.h"
#include "career/App.h"
#include "career/BaseGameManager.h"
#include "career/GameStateManager.h"
#include "career/NotificationsManager.h"
#include "career/TutorialManager.h"
#include "club/FootballerPackManager.h"
#include "club/LegendsManager.h"
#include "club/PlayerVAV.h"
#include "club/ScoutingManager.h"
#include "club/SuperstarTransferManager.h"
#include "club/TeamCustomisationManager.h"
#include "club/TeamManager.h"
#include "club/TrainingManager.h"
#include "competitions/EventsManager.h"
#include "competitions/LeagueManager.h"
#include "competitions/NewGameManager.h"
#include "competitions/NewsManager.h"
#include "competitions/TweetManager.h"
#include "economy/CareerXPManager.h"
#include "economy/FinancesManager.h"
#include "economy/FreeRewardManager.h"
#include "economy/SponsorManager.h"
#include "economy/StoreManager.h"
#include "economy/WeeklyObjectiveManager.h"
#include "match/engine/HighlightFrameData.h"
#include "match/session/HighlightFileManager.h"
#include "match/session/MatchManager.h"
#include "match/simulation/SimulationManager.h"
#include "net/online/ReconnectionManager.h"
#include "platform/base/ClassName.h"
#include "platform/base/Clock.h"
#include "platform/base/Log.h"
#include "platform/base/Memory.h"
#include "stadium/management/StadiumManager.h"
#include "stadium/world/SceneryManager.h"

#include <algorithm>

namespace {

constexpr double slowStartSeconds = 30;

// The types follow from the pointers passed in. The comma fold works from left to right, so the
// arguments are also the order of construction.
template <class... T> void Make(std::unique_ptr<T>&... outParts) {
    ((outParts = std::make_unique<T>()), ...);
}

}

Game::Game() {
    Make(newGameManager, leagueManager, financesManager, teamManager, leaderboardManager, stadiumManager,
         sponsorManager, tweetManager, notificationsManager, storeManager, teamCustomisationManager,
         friendsManager, tutorialManager, sceneryManager, reconnectionManager, newsManager, careerXPManager,
         footballerPackManager, freeRewardManager, trainingManager, scoutingManager, eventsManager,
         superstarTransferManager, weeklyObjectiveManager, legendsManager, gameStateManager, player,
         matchManager);
}

Game::~Game() = default;

// An App that doesn't exist counts as one that isn't reloading.
bool Game::IsActive() { return instance && !(App::instance && App::instance->IsReloading()); }

// Throws if the player has no team, so callers can use the reference without a test.
// Game::instance must be set.
Team& BaseGameManager::GetTeam() {
    Team* team = Game::instance->player->GetTeam();
    if (!team) throw MissingTarget();
    return *team;
}

void Game::OnStart() {
    // Has to come before the managers start, because code such as GetTeam reaches the career
    // through it.
    instance = *this;
    // The order in which managers are started, updated and destroyed. These are plain pointers, so
    // a manager listed here must not be replaced during the career. matchManager is left out,
    // since OnMatchEnd puts a new one in its place.
    mManagers = {newGameManager.get(),
                 leagueManager.get(),
                 sponsorManager.get(),
                 financesManager.get(),
                 teamManager.get(),
                 leaderboardManager.get(),
                 stadiumManager.get(),
                 gameStateManager.get(),
                 tweetManager.get(),
                 notificationsManager.get(),
                 storeManager.get(),
                 teamCustomisationManager.get(),
                 friendsManager.get(),
                 tutorialManager.get(),
                 sceneryManager.get(),
                 reconnectionManager.get(),
                 careerXPManager.get(),
                 footballerPackManager.get(),
                 freeRewardManager.get(),
                 trainingManager.get(),
                 scoutingManager.get(),
                 newsManager.get(),
                 eventsManager.get(),
                 superstarTransferManager.get(),
                 weeklyObjectiveManager.get(),
                 legendsManager.get()};
    mManagerStartLogTimer = Clock::GameSeconds();
    UpdateManagersOnStart();
}

bool Game::IsReady() const {
    return std::all_of(mManagers.begin(), mManagers.end(), [](auto* manager) { return manager->IsReady(); });
}

// The share of managers that are ready: 13 of the 26 give 0.5. OnStart must have filled the list
// first.
float Game::GetLoadingPercentage01() const {
    auto ready =
        std::count_if(mManagers.begin(), mManagers.end(), [](auto* each) { return each->IsReady(); });
    return static_cast<float>(ready) / static_cast<float>(mManagers.size());
}

bool Game::UpdateManagersOnStart() {
    if (IsReady()) {
        // The flag is set before the two events go out, so they are sent once per career, even if
        // a manager stops being ready for a while. OnGameActive below is called on every pass that
        // finds all of them ready.
        if (!std::exchange(mHasBeenReady, true)) {
            OnInitalCacheLoad();
            OnGameReady();
        }
        storeManager->OnGameActive();
        return true;
    }
    ReportSlowStart();
    for (BaseGameManager* manager : mManagers) {
        // A manager that has been started but isn't ready holds back those after it, while one
        // whose dependencies are missing is merely passed over. This relies on isStarting staying
        // set after OnStart; otherwise the manager would be started again on the next pass.
        if (manager->InterruptStart() || (manager->isStarting && !manager->IsReady())) break;
        if (!manager->isStarting && manager->AreOnStartDependenciesReady()) manager->OnStart();
    }
    return false;
}

void Game::ReportSlowStart() {
    // Logs once per career, when more than 30 s have passed since OnStart and some manager still
    // isn't ready.
    if (mHasLoggedManagerTimeout || Clock::GameSeconds() - mManagerStartLogTimer <= slowStartSeconds) return;
    mHasLoggedManagerTimeout = true;
    std::string report = "Managers took too long to load:";
    for (BaseGameManager* manager : mManagers)
        if (!manager->IsReady()) report += "\n" + ClassNameOf(*manager);
    Log::Info(report);
}

void Game::OnUpdate() {
    // OnUpdate may count on all managers being ready. OnAlwaysUpdate also runs during the start
    // and can't.
    if (UpdateManagersOnStart()) ForEachManager(&BaseGameManager::OnUpdate);
    ForEachManager(&BaseGameManager::OnAlwaysUpdate);
}

void Game::ForEachManager(void (BaseGameManager::*inStep)()) {
    for (BaseGameManager* manager : mManagers) {
        // One of them may have ended the career.
        if (instance != this) return;
        (manager->*inStep)();
    }
}

void Game::Destroy() {
    // Cleared first, so that IsActive is false and ForEachManager stops while the managers are
    // taken down. All of them get OnDestroy before the references to any are forgotten, so none
    // winds up after another has been cut off.
    instance = nullptr;
    for (BaseGameManager* manager : mManagers)
        manager->OnDestroy();
    OnGameReady.Clear();
    for (BaseGameManager* manager : mManagers)
        manager->ForgetReferences();
    ForgetReferences();
}

// Wraps a callback so that it does nothing once this career is gone. Only the Game is checked:
// whatever else the action captures has to live as long as the career does.
std::function<void()> Game::WhileItLasts(std::function<void()> inAction) {
    return [self = Ref(*this), inAction = std::move(inAction)] {
        if (self && inAction) inAction();
    };
}

void Game::OnApplicationQuit() { matchManager->OnApplicationQuit(); }

void Game::OnReload() { matchManager->OnReload(); }

// Adds the match to the match history. The match clock keeps running during half-time; the times in the
// history leave that out and start at kick-off.
static void RememberMatch(const MatchManager& inMatch, const MatchHistoryEntry& inEntry) {
    const auto& halves = inMatch.GetSimulationManager().GetMatch().frames.Last().data->halfTimeStamps;
    float start = halves.firstHalfStart.ToFloat(), end = halves.firstHalfEnd.ToFloat();
    float pause = halves.secondHalfStart.ToFloat() - end;
    // A copy, so lastMatch keeps the times of the match clock.
    MatchHistoryEntry entry = inEntry;
    auto leaveOutPause = [&](auto& events) {
        for (auto& event : events) {
            // With kick-off at 2, the half ending at 50 and the second starting at 60, the pause
            // is 10. A goal at 70 gets 70 - 2 - 10 = 58. A change at 55 would get 43, inside the
            // first half, and is raised to 48.02, just after half-time at 48.
            float time = event.timeStamp - start;
            // Changes at half-time belong to the second half.
            if (event.timeStamp > end) time = std::max(time - pause, end - start + 0.02f);
            // An event stamped before kick-off is put at 0.
            event.SetTimeStamp(std::max(0.0f, time));
        }
    };
    leaveOutPause(entry.homeFootballerScorers);
    leaveOutPause(entry.awayFootballerScorers);
    leaveOutPause(entry.matchEvents);
    leaveOutPause(entry.substituitionEvents);
    entry.halfTimeTimeStamp = end - start;
    App::instance->highlightFileManager->Remember(entry);
}

void Game::StoreMatch() {
    // A match that was broken off isn't stored, nor is one that is stored already, so OnMatchEnd
    // can call this even if it was called before.
    if (matchManager->GetMatchState() != MatchManager::MatchState::MatchFinished || matchManager->IsStored())
        return;
    lastMatch = matchManager->GetCurrentMatchHistoryData();
    // The match of a new game stays out of the history, but lastMatch and the replay are still set
    // from it.
    if (lastMatch && !matchManager->settings.isNewGame) RememberMatch(*matchManager, *lastMatch);
    matchManager->StoreReplay();
}

void Game::OnMatchEnd() {
    if (!matchManager->IsActive()) return;
    // Storing reads the old manager, so it comes before the replacement. The memory is returned
    // last, when the old manager and its frames are gone; references into it are invalid from then
    // on.
    StoreMatch();
    matchManager->OnMatchEnd();
    matchManager = std::make_unique<MatchManager>();
    ReturnFreeMemory(); // the frames of a match take more memory than anything else
}
