#pragma once
// The one root object of the running program. It owns every service, starts them in a fixed order and drives
// them once a frame. It holds the running career, if there is one, and can restart everything without ending
// the program: after a long absence, a lost connection or an error.
//
// It lives in the main scene from the program's first frames to its end.

#include "backend/GameStateUserData.h"
#include "platform/base/DateTime.h"
#include "platform/base/Event.h"
#include "platform/device/Device.h"
#include "platform/scene/Component.h"

#include <functional>
#include <memory>
#include <optional>
#include <vector>

class AddressableManager;
class AdvertisementManager;
class AnalyticsManager;
class AppNotifications;
class AppStateManager;
class BenchmarkManager;
class ClientVersionManager;
class CriteriaManager;
class DynamicLinkManager;
class Game;
class GlobalDataManager;
class GraphicsQualityManager;
class HighlightFileManager;
class MessagingKitManager;
class NetworkManager;
class PlayfabAccountManager;
class PlayfabFileManager;
class PreemptANRs;
class PushNotificationManager;
class SaveDataManager;
class StadiumSnapshotCache;
class TeamCacheManager;
class TimeManager;
class TitleDataManager;
class UserDataManager;
struct Databases;
struct InputEvent;

class App : public Component {
public:
    COMPONENT(App, Component)
    App();
    ~App() override;

    static inline Ref<App> instance;

    // Careers
    void StartFreshGame(); // deletes the saved career
    void ContinueGame();   // loads the saved career
    void QuitToMainMenu();
    // Creates the career from the cached records, and enters the given state once its managers are ready.
    void GoToGame(GameStateKind inState);

    // Restarts everything, beginning with the boot. False if a screen change or a reload is under way.
    bool TryReloadGame();
    void ReloadGame() { TryReloadGame(); }
    void ForceReloadOnFocus() { mForceReloadOnFocus = true; } // reloads when the user next returns to the app
    bool IsReloading() const { return mIsReloading; }

    static void QuitApplication();
    static void ApplicationQuit(); // at once, without saving
    static void OpenAppStore();

    // Runs the action after some seconds of game time. With a second function it keeps waiting while that
    // returns true, and then one second more. A reload cancels it.
    using Action = std::function<void()>;
    void StartDelayedAction(float inDelay, Action inAction, std::function<bool()> inShouldDelay = nullptr);
    // After a random delay between the first value and the smaller of the other two.
    void StartDelayedAction(float inMinDelay, float inMaxDelay, float inMaxVariableDelay, Action inAction,
                            std::function<bool()> inShouldDelay = nullptr);

    // The ending of the names of the cloud functions that belong to this version of the app.
    std::string AzureFunctionPostfix() const;
    int Fps() const { return mFPS; }

    std::unique_ptr<Game> game; // null before the first career, on the title screen and during a reload

    // The services, in the order in which they are made. They are never replaced.
    const std::unique_ptr<AppStateManager> appStateManager;
    const std::unique_ptr<UserDataManager> userDataManager;
    const std::unique_ptr<TitleDataManager> titleDataManager;
    const std::unique_ptr<GlobalDataManager> globalDataManager;
    const std::unique_ptr<Databases> databases;
    const std::unique_ptr<CriteriaManager> criteriaManager;
    const std::unique_ptr<HighlightFileManager> highlightFileManager;
    const std::unique_ptr<PlayfabFileManager> playfabFileManager;
    const std::unique_ptr<PlayfabAccountManager> playfabAccountManager;
    const std::unique_ptr<TeamCacheManager> teamCacheManager;
    const std::unique_ptr<DynamicLinkManager> dynamyLinkManager;
    const std::unique_ptr<ClientVersionManager> clientVersionManager;
    const std::unique_ptr<AdvertisementManager> advertisementManager;
    const std::unique_ptr<GraphicsQualityManager> qualityManager;
    const std::unique_ptr<BenchmarkManager> benchmarkManager;
    const std::unique_ptr<AddressableManager> addressableManager;
    const std::unique_ptr<TimeManager> time;
    const std::unique_ptr<AnalyticsManager> analytics;
    const std::unique_ptr<AppNotifications> notifications;
    const std::unique_ptr<MessagingKitManager> messagingKit;
    const std::unique_ptr<PushNotificationManager> pushNotifications;
    const std::unique_ptr<SaveDataManager> saveDataManager;
    const std::unique_ptr<NetworkManager> networkManager;
    const std::unique_ptr<StadiumSnapshotCache> snapshotCache;
    const std::unique_ptr<PreemptANRs> anrSupervisor;

protected:
    void Created() override;
    void Started() override;
    void Step() override;
    void Destroyed() override;

private:
    // AppServices.cpp
    void SetUpServices();
    void ClearServices();
    void SetUpTextServices();
    void SetUpScreenServices();

    void OnInput(const InputEvent& inEvent);
    void OnApplicationFocus(bool inHasFocus);
    void OnApplicationPause(bool inIsPaused);
    void OnLeave();
    void OnReturn();
    void OnApplicationQuitActions();
    void SaveStadiumLikes();
    void WatchReachability();
    void TellOfDamage();

    Routine AskToUpdate(Action inOnSkip); // without an action the user can't skip the update
    void OnNewGame();
    void EndGame();
    void OnScenesUnloaded();
    void UpdateGameMetaData();
    Routine MeasureFrameRate();

    std::optional<DateTime> mTimePaused; // when the user last left the app
    bool mIsReloading = false;
    // Number of reloads so far. Results of work that was begun before the latest one are dropped.
    int mReloadCount = 0;
    bool mLostConnectionOnBootUp = false;
    bool mForceReloadOnFocus = false;
    std::optional<Device::Connection> mReachability; // as last seen
    int mFPS = 0;
    Subscription mInput;
    Subscription mLanguageChange;
    int mErrorTrap = 0;
    // A career can be left from inside its own code, so it is freed when the frame ends.
    std::vector<std::unique_ptr<Game>> mEndedGames;

    static inline bool isQuitting = false;
};
