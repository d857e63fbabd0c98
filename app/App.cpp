/*
 * Builds and connects the managers of the program, drives them each frame, and starts, ends and
 * reloads careers. Created sets up what is shared by the whole process, Started loads the data and
 * starts the app's states, and Step updates the managers. Events of the device arrive in OnInput;
 * leaving and returning share mTimePaused, and a long absence leads to TryReloadGame, which
 * unloads the screens and goes on in OnScenesUnloaded with a new boot. A career begins in GoToGame
 * and normally stops in EndGame, which keeps the old object until the frame is over.
 */
#include "career/App.h"

#include "Code/Criteria/CriteriaManager.h"
#include "analytics/AnalyticsManager.h"
#include "analytics/MessagingKitManager.h"
#include "analytics/PreemptANRs.h"
#include "analytics/TrevastManager.h"
#include "app/AppBootState.h"
#include "app/AppStateManager.h"
#include "app/GameReadyState.h"
#include "app/SplashScreen.h"
#include "backend/AddressableManager.h"
#include "backend/AppNotifications.h"
#include "backend/AzureFunction.h"
#include "backend/ClientVersionManager.h"
#include "backend/DynamicLinkManager.h"
#include "backend/PlayfabAccountManager.h"
#include "backend/PlayfabFileManager.h"
#include "backend/PlayfabFunctionUtilities.h"
#include "backend/PlayfabUtilities.h"
#include "backend/ProfaneUtility.h"
#include "backend/PushNotificationManager.h"
#include "backend/SaveDataManager.h"
#include "backend/TeamCacheManager.h"
#include "backend/TimeManager.h"
#include "backend/TitleDataManager.h"
#include "backend/UserDataManager.h"
#include "career/Game.h"
#include "career/GameStateManager.h"
#include "career/TutorialManager.h"
#include "club/PlayerVAV.h"
#include "club/Team.h"
#include "data/Databases.h"
#include "data/DebugUtility.h"
#include "data/Localisation.h"
#include "data/SvnRevisionNumber.h"
#include "data/VersionData.h"
#include "economy/AdvertisementManager.h"
#include "match/session/HighlightFileManager.h"
#include "match/session/MatchManager.h"
#include "net/online/NetworkManager.h"
#include "net/online/ReconnectionManager.h"
#include "platform/audio/AudioSource.h"
#include "platform/base/Clock.h"
#include "platform/base/EngineRandom.h"
#include "platform/base/Log.h"
#include "platform/base/Preferences.h"
#include "platform/device/Host.h"
#include "platform/kits/AdvertKit.h"
#include "platform/kits/CrashReports.h"
#include "platform/scene/World.h"
#include "stadium/management/StadiumManager.h"
#include "stadium/management/StadiumUserData.h"
#include "stadium/world/BenchmarkManager.h"
#include "stadium/world/GraphicsQualityManager.h"
#include "stadium/world/StadiumSnapshotCache.h"
#include "ui/dialogs/UIAccountMigrationDialogBox.h"
#include "ui/dialogs/UIBackupSaveDialog.h"
#include "ui/dialogs/UINetworkErrorDialogBox.h"
#include "ui/dialogs/UIPlayfabErrorDialogBox.h"
#include "ui/dialogs/UIStorageDialogBox.h"
#include "ui/dialogs/UIUpdateGameDialogBox.h"
#include "ui/framework/AudioManager.h"
#include "ui/framework/Screens.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UILoadingDialogBox.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/UIScreen.h"
#include "ui/shell/debug/ConsoleCommands.h"
#include "ui/stadium/StadiumUpgradeScreen.h"

#include <algorithm>
#include <cmath>

COMPONENT_TYPE(App)

namespace {

// 1 while the user is away during a download; still 1 at the next start if the app was ended meanwhile.
constexpr const char* APP_FORCE_CLOSED_FLAG = "AppForceClosed";
constexpr const char* stadiumLikeCount = "StadiumLikeCount";
constexpr const char* appStorePage = "https://gorvane.example/app";
constexpr const char* firstClubName = "Brackwell FC"; // until the user chooses a name
constexpr TimeSpan longestAbsence = TimeSpan::Minutes(5);

// A clock that also runs while the device sleeps, and isn't affected when the user sets the device's clock.
DateTime GetSteadyTime() {
    // The uptime is wrapped in a DateTime but is no calendar date, so results serve only to be
    // subtracted from each other. Without an uptime the device's UTC clock stands in.
    auto uptime = Clock::DeviceUptime();
    return uptime ? DateTime(uptime->length.ticks) : Clock::DeviceUtcNow();
}

// The opponent in an online match hasn't waited for a user who was in another app.
void ShortenBreak(TimeSpan inAbsence) {
    // With 30 seconds left on the timer and an absence of 12, the match is given 18. An absence of
    // 40 seconds is passed on as -10, without a lower limit here.
    if (!Game::IsActive()) return;
    MatchManager& match = *Game::instance->matchManager;
    match.ShortenBreak(match.GetStateChangeTimer() - static_cast<float>(inAbsence.TotalSeconds()));
}

// Drops the function's answer, for callers that only need to know when it has come. inOnDone is
// called without a test, so it must not be empty.
void Execute(AzureFunction inFunction, std::function<void()> inOnDone) {
    PlayfabFunctionUtilities::Execute(inFunction,
                                      [inOnDone = std::move(inOnDone)](const auto&) { inOnDone(); });
}

}

// C++ builds members in the order of their declaration in the class, not of this list. Managers
// that others take by reference, such as titleDataManager, databases, userDataManager and
// qualityManager, have to be declared before those that use them. The lambdas reach further
// members through this, so no constructor may call one of them while the App is still being built.
App::App()
    : appStateManager(std::make_unique<AppStateManager>()),
      userDataManager(std::make_unique<UserDataManager>(
          *this,
          UserDataManager::Services{
              .showNoConnectionError = [] { PlayfabUtilities::services.showNoConnectionError(); },
              .clearPlayerUserData =
                  [](auto onDone) { Execute(AzureFunction::ClearPlayerUserData, std::move(onDone)); },
              .removeReconnectionFiles =
                  [this] {
                      // Highlights are forgotten by account id, so playfabAccountManager must
                      // still hold the id of the account that is being cleared.
                      ReconnectionManager::RemoveLocalFiles();
                      highlightFileManager->Forget(playfabAccountManager->clientPlayfabID);
                  },
              .updateClientVersion =
                  [this](auto onDone) { clientVersionManager->UpdateClientVersion(std::move(onDone)); },
          })),
      titleDataManager(std::make_unique<TitleDataManager>()),
      globalDataManager(std::make_unique<GlobalDataManager>(*titleDataManager)),
      databases(std::make_unique<Databases>()),
      criteriaManager(std::make_unique<CriteriaManager>(*databases)),
      highlightFileManager(std::make_unique<HighlightFileManager>()),
      playfabFileManager(std::make_unique<PlayfabFileManager>()),
      playfabAccountManager(std::make_unique<PlayfabAccountManager>(
          *userDataManager, *titleDataManager,
          PlayfabAccountManager::Services{
              .sendAnalyticsEvent = &TrevastManager::OnLoginEvent,
              .showLoadingDialog = [] { UILoadingDialogBox::ShowDialog(); },
              .hideLoadingDialog = &UILoadingDialogBox::HideDialog,
              .hideErrorDialog = &UIPlayfabErrorDialogBox::HideDialog,
              .offerLogin = &UIBackupSaveDialog::OfferLogin,
              .onAccountLinked = [this](auto& type, auto& id) { analytics->OnAccountLinked(type, id); },
              .onOtherAccount = [this] { snapshotCache->DeleteAll(); }, // of the last account's stadiums
              .offerMigration = &UIAccountMigrationDialogBox::Offer})),
      teamCacheManager(std::make_unique<TeamCacheManager>()),
      dynamyLinkManager(std::make_unique<DynamicLinkManager>()),
      clientVersionManager(std::make_unique<ClientVersionManager>(
          *userDataManager, *titleDataManager,
          ClientVersionManager::Services{
              .showUpdate = [this] { StartRoutine(AskToUpdate(nullptr)); },
              .showSoftUpdate = [this](const Action& onSkip) { StartRoutine(AskToUpdate(onSkip)); },
              .setupEndPoints =
                  [this](const auto& version, const auto& fallback) {
                      networkManager->SetupEndPoints(version, fallback);
                  },
              .sendAnalyticsEvent = [](const std::string& event) { TrevastManager::OnLoginEvent(event, {}); },
              .clearDownloadedContent = [this] { addressableManager->ClearDownload(); },
              .reloadGame = [this] { ReloadGame(); },
          })),
      advertisementManager(std::make_unique<AdvertisementManager>()),
      qualityManager(std::make_unique<GraphicsQualityManager>()),
      benchmarkManager(std::make_unique<BenchmarkManager>(*qualityManager)),
      addressableManager(std::make_unique<AddressableManager>()),
      time(std::make_unique<TimeManager>(*this, &PlayfabUtilities::OnErrorCallback)),
      analytics(std::make_unique<AnalyticsManager>()), notifications(std::make_unique<AppNotifications>()),
      messagingKit(std::make_unique<MessagingKitManager>()),
      pushNotifications(std::make_unique<PushNotificationManager>()),
      saveDataManager(std::make_unique<SaveDataManager>()),
      networkManager(std::make_unique<NetworkManager>()),
      snapshotCache(std::make_unique<StadiumSnapshotCache>()),
      anrSupervisor(std::make_unique<PreemptANRs>()) {}

App::~App() {
    // Another App may have set its own databases by now, and that pointer has to stay.
    if (Databases::ofTheApp == databases.get()) Databases::ofTheApp = nullptr;
}

void App::Destroyed() {
    if (game) game->Destroy();
    // The app may end in the background, and be started again in the same process.
    AudioSource::HoldAll(false);
    // The log isn't owned by the App. The listener and filter that Created installed are taken
    // off, so that they don't stay behind for the next run.
    Log::RemoveListener(mErrorTrap);
    Log::SetFilter(nullptr);
    ClearServices();
    DebugUtility::isPlaying = false;
}

// Start-up

void App::Created() {
    // A true left by an earlier run in the same process would make Step skip the app's states and
    // the career, and make pause and focus events go unheard.
    isQuitting = false;
    DebugUtility::isPlaying = true;
    instance = *this;
    Databases::ofTheApp = databases.get();
    // An earlier run in the same process may have ended while this dialog was showing.
    UILoadingDialogBox::ResetAndHide();
    SetUpServices();
    analytics->OnAwake();
    Log::SetFilter(
        [](Log::Kind kind) { return kind != Log::Kind::Warning && kind != Log::Kind::Information; });
    mErrorTrap = Log::AddListener(&ConsoleCommands::UnhandledExceptionTrapper);
    if (isDeveloperBuild) ConsoleCommands::AddDeveloperCommands();
    StartRoutine(MeasureFrameRate());
    // An ended career is freed at the end of the frame, when none of its code is still running.
    World::Get().AddToFrame(World::Phase::End, [self = Ref(*this)] {
        // The world keeps this callback, so it may come when the App is gone; the reference is
        // tested for that.
        if (self) self->mEndedGames.clear();
    });
    if (Host* host = Host::Find())
        mInput = host->onInput.Listen([this](const InputEvent& event) { OnInput(event); });
}

void App::Started() {
    messagingKit->OnStart(*dynamyLinkManager);
    Localisation::OnStart();
    databases->LoadDatabases();
    ProfaneUtility::Load();
    playfabFileManager->OnStart();
    appStateManager->OnStart();
    CrashReports::metadata["Branch"] = NameOf(ClientVersionManager::GetClientBranch());
    CrashReports::metadata["Revision"] = std::to_string(SvnRevisionNumber::svnRevisionNumber);
    UpdateGameMetaData();
    // OnLeave sets the flag during a download and OnReturn takes it back while a career runs. It
    // is reset here as well, so that one interrupted download is cleared only once.
    if (Preferences::GetInt(APP_FORCE_CLOSED_FLAG) == 1) {
        Log::Info("App was force closed while downloading addressables. Clear the cache and restart the "
                  "download process");
        Preferences::SetInt(APP_FORCE_CLOSED_FLAG, 0);
        addressableManager->ClearDownload();
    }
}

// The version check may finish before the dialogs exist, so this waits frame by frame for them.
// With inOnSkip the user gets the dialog that can be skipped, without it the one that can't. The
// action is taken by value because a coroutine keeps its own copy of such a parameter, while a
// reference could be dead after the first wait.
Routine App::AskToUpdate(Action inOnSkip) {
    while (!UIManager::instance->dialogBoxManager)
        co_await NextFrame();
    UIDialogBoxManager& dialogs = *UIManager::instance->dialogBoxManager;
    if (inOnSkip)
        dialogs.GetDialog<UISoftUpdateGameDialogBox>()->Show(inOnSkip);
    else
        dialogs.GetDialog<UIUpdateGameDialogBox>()->Show();
}

void App::Step() {
    anrSupervisor->OnUpdate();
    saveDataManager->OnUpdate();
    highlightFileManager->OnUpdate();
    if (!isQuitting) appStateManager->OnUpdate();
    analytics->OnUpdate();
    advertisementManager->OnUpdate();
    pushNotifications->OnUpdate();
    dynamyLinkManager->OnUpdate();
    networkManager->OnUpdate();
    // Tested again, and not together with the app's states above, because an update in between may
    // have begun to quit or ended the career.
    if (game && !isQuitting) game->OnUpdate();
    WatchReachability();
    TellOfDamage();
    // Comes last, so that requests queued by the updates above are handled in the same frame.
    PlayfabFunctionUtilities::ProcessQueuedCloudScriptRequests();
}

void App::WatchReachability() {
    auto reachability = Device::GetConnection();
    if (mReachability == reachability) return;
    // An empty optional compares unequal to None, so without has_value the first call would count
    // as a lost connection. Starting offline thus sets only mLostConnectionOnBootUp, without a
    // dialog; when a connection appears during the boot, the game is reloaded.
    bool wasConnected = mReachability.has_value() && mReachability != Device::Connection::None;
    mReachability = reachability;
    // Outside the boot the new value is only remembered.
    if (!appStateManager->CurrentState<AppBootState>()) return;
    if (reachability == Device::Connection::None) {
        mLostConnectionOnBootUp = true;
        UIManager* ui = UIManager::instance.Find();
        if (wasConnected && ui && ui->dialogBoxManager)
            ui->dialogBoxManager->GetDialog<UINoInternetDialogBox>()->Show();
    } else if (mLostConnectionOnBootUp) {
        TryReloadGame();
    }
}

// Shown until the user has read it, even after a restart.
void App::TellOfDamage() {
    auto damage = BackendKit::Get().GetDamage();
    bool isDamaged = damage != BackendKit::Damage::None;
    // A missing career is reported once a new one is running: before that the user may still bring over a
    // club from elsewhere.
    if (!isDamaged && !(PlayfabAccountManager::IsCareerMissing() && Game::IsActive())) return;
    // Step calls this each frame, so returning here merely puts the message off until the boot is
    // over and the UI is idle. Damage goes before a missing career if both apply.
    if (appStateManager->CurrentState<AppBootState>()) return;
    UIManager* ui = UIManager::instance.Find();
    if (!ui || !ui->IsIdle() || !ui->dialogBoxManager) return;
    auto* dialog = ui->dialogBoxManager->GetDialog<UIStorageDialogBox>();
    if (dialog && !dialog->IsShown()) isDamaged ? dialog->Show(damage) : dialog->ShowMissingCareer();
}

// Divides by the time that has really passed, because the wait ends on a frame and lasts a little
// over half a second: 31 frames in 0.52 seconds give 59.6, stored as 60.
Routine App::MeasureFrameRate() {
    while (true) {
        int64_t frames = Clock::FrameCount();
        double seconds = Clock::RealSeconds();
        co_await Seconds(0.5f);
        mFPS = static_cast<int>(std::lround(static_cast<double>(Clock::FrameCount() - frames) /
                                            (Clock::RealSeconds() - seconds)));
    }
}

// Events of the device

void App::OnInput(const InputEvent& inEvent) {
    using enum InputEvent::Kind;
    switch (inEvent.kind) {
    case Back:
        return appStateManager->OnBackKeyReleased();
    case Pause:
        return OnApplicationPause(true);
    case Resume:
        return OnApplicationPause(false);
    case FocusLost:
        return OnApplicationFocus(false);
    case FocusGained:
        return OnApplicationFocus(true);
    case LowMemory:
        benchmarkManager->OnLowMemory();
        return Log::Info("Low memory warning");
    case Quit:
        return QuitApplication();
    default:
        return;
    }
}

// Losing focus alone neither silences the sound nor saves the career; that is left to a pause. If
// both events come, OnLeave runs twice and the absence counts from the later one.
void App::OnApplicationFocus(bool inHasFocus) {
    if (isQuitting) return;
    Log::Info(inHasFocus ? "Focusing App" : "Defocusing App");
    AdvertKit::Get().isPaused = !inHasFocus;
    inHasFocus ? OnReturn() : OnLeave();
}

void App::OnApplicationPause(bool inIsPaused) {
    // OnApplicationQuitActions has saved and sent everything by then, and the career has been told
    // of the end.
    if (isQuitting) return;
    AudioSource::HoldAll(inIsPaused);
    AdvertKit::Get().isPaused = inIsPaused;
    networkManager->OnApplicationSuspension(inIsPaused);
    if (!inIsPaused) {
        Log::Info("Unpausing App.");
        analytics->OnPause(false);
        notifications->OnStart();
        pushNotifications->GiveTimeToAnswer(); // the user may have seen nothing of the message on the screen
        OnReturn();
        // Done here and not in OnReturn, which also runs when focus comes back: the same absence
        // would be taken off twice. OnReturn may just have ended the career by a reload, which is
        // why ShortenBreak tests for one.
        if (mTimePaused) ShortenBreak(GetSteadyTime() - *mTimePaused);
        return;
    }
    Log::Info("Pausing App");
    // These steps and the analytics below come before SendAll, so that whatever they queue is
    // still sent.
    if (Game::IsActive()) {
        game->tutorialManager->UpdateTutorialUserData(nullptr);
        SaveStadiumLikes();
        notifications->ScheduleNotifications();
        game->reconnectionManager->SaveNow();
    }
    analytics->OnPause(true);
    // A phone may kill the app without further notice.
    PlayfabFunctionUtilities::SendAll();
    OnLeave();
}

void App::OnLeave() {
    mTimePaused = GetSteadyTime();
    // AddressableManager reports no downloads for now, so the flag isn't written until that
    // changes.
    if (addressableManager->IsDownloadingAddressables()) Preferences::SetInt(APP_FORCE_CLOSED_FLAG, 1);
}

void App::OnReturn() {
    if (!Game::IsActive()) return;
    time->Setup(); // the device's clock may have been set meanwhile
    Preferences::SetInt(APP_FORCE_CLOSED_FLAG, 0);
    // Before the first leave mTimePaused is empty and the absence counts as short. Six minutes
    // away cause a reload; exactly five don't. If TryReloadGame refuses, mForceReloadOnFocus stays
    // set and the next return tries again.
    bool wasLong = mTimePaused && GetSteadyTime() - *mTimePaused > longestAbsence;
    if (wasLong || mForceReloadOnFocus)
        TryReloadGame();
    else
        game->reconnectionManager->SaveNow(); // the next absence is measured from here
}

// Expects a running career, which both callers test for. Without a team or its stadium data the
// number stored earlier is kept.
void App::SaveStadiumLikes() {
    const Team* team = game->player->GetTeam();
    if (team && team->data && team->data->stadiumUserData)
        Preferences::SetInt(stadiumLikeCount, team->data->stadiumUserData->likeCounter);
}

// Quitting

void App::QuitApplication() {
    // A second request to quit ends here, so the closing steps run once.
    if (std::exchange(isQuitting, true)) return;
    instance->OnApplicationQuitActions();
    // Only the splash stays on the screen while the program ends.
    World& world = World::Get();
    // The App lives in this scene, so it is left out of the unloading. The program ends only when
    // the splash has been loaded.
    const Scene& own = instance->GetObject().GetScene();
    for (size_t i = 0; i < world.Scenes().size(); i++)
        if (Scene& scene = *world.Scenes()[i]; &scene != &own) world.Unload(scene);
    world.Load(SplashScreen::SPLASH_SCENE, [](const auto&) { ApplicationQuit(); });
}

void App::OnApplicationQuitActions() {
    // An ordinary quit clears the unfinished download at once, without leaving it to the flag at
    // the next start.
    if (addressableManager->IsDownloadingAddressables()) addressableManager->ClearDownload();
    networkManager->OnApplicationQuit();
    DebugUtility::isPlaying = false;
    Log::Info("Quitting App");
    if (Game::IsActive()) {
        game->tutorialManager->UpdateTutorialUserData(nullptr);
        game->stadiumManager->ClearLikedStadiums();
        SaveStadiumLikes();
        notifications->ScheduleNotifications();
        game->OnApplicationQuit();
    }
    analytics->OnExit();
    playfabFileManager->OnApplicationQuit();
    // Last, to include what the steps above have queued.
    PlayfabFunctionUtilities::SendAll();
}

void App::ApplicationQuit() { Host::Get().Quit(); }

void App::OpenAppStore() { Device::OpenWebAddress(appStorePage); }

// Reloading

bool App::TryReloadGame() {
    // A result of false means that nothing has been touched, because the UI was busy or a reload
    // was already running. True means that the reload has begun: the screens are unloaded later,
    // and OnScenesUnloaded completes it.
    UIManager* ui = UIManager::instance.Find();
    if (!ui || !ui->IsIdle()) {
        Log::Info("Reloading Canceled, ui loading in progress.");
        return false;
    }
    if (mIsReloading) {
        Log::Info("Reloading Canceled, reaload in progress.");
        return false;
    }
    // Send what the user has done, even though the answers will be dropped.
    PlayfabFunctionUtilities::SendAll();
    // Routines and pending answers belong to the run that is ending. They are stopped before the
    // managers are reset, or they could act on a career that no longer exists.
    StopRoutines();
    BackendKit::Get().ForgetRequests();
    networkManager->OnReload();
    if (Game::IsActive()) game->OnReload();

    mIsReloading = true;
    mReloadCount++;
    PlayfabFunctionUtilities::ClearRequests();
    AudioManager::Get().StopAll();
    UILoadingDialogBox::ResetAndHide();
    // These are the reasons for an automatic reload. Left set, they would cause another one at the
    // next connection or return.
    mLostConnectionOnBootUp = mForceReloadOnFocus = false;
    appStateManager->OnReload();
    advertisementManager->OnReload();
    saveDataManager->OnReload();
    teamCacheManager->OnReload();
    playfabFileManager->OnReload();

    UIScreen* screen = ui->CurrentScreen();
    Log::Info(screen ? "Reloading. Current screen: " + screen->GetObject().Name()
                     : "Reloading. No screen info.");
    if (auto* stadiumScreen = dynamic_cast<StadiumUpgradeScreen*>(screen)) stadiumScreen->Revert();
    // Screens that aren't in UIManager::Screen stay loaded, so they are hidden.
    if (screen) screen->SetCanvasActive(false);
    ui->SetCurrentScreen(nullptr);
    ui->ClearNavigationStack(); // the screens that it leads back to are about to be unloaded
    ui->ChangeScreen(UIManager::Screen::LegalScreen, true);

    // Gathers what has to go: the tutorial, the shared and core screens, those of the career's
    // state, and the current screen if its object's name is that of a Screen. LegalScreen has just
    // been asked for, so the current screen isn't added if it is that one. A screen may be listed
    // twice, since duplicates aren't removed.
    UIManager::ScreenSet screens{UIManager::Screen::Tutorial};
    auto add = [&](const UIManager::ScreenSet& set) {
        screens.insert(screens.end(), set.begin(), set.end());
    };
    add(UIManager::sharedScreenSet);
    add(UIManager::coreScreenSet);
    // Has to be read before EndGame, which leaves game null.
    if (game && game->gameStateManager->CurrentState())
        add(game->gameStateManager->CurrentState()->GetScreenSet());
    // A screen that was opened individually is in no set.
    if (auto own = screen ? ValueOf<UIManager::Screen>(screen->GetObject().Name()) : std::nullopt;
        own && *own != UIManager::Screen::LegalScreen)
        add({*own});
    UIManager::DisableScreens(screens);
    EndGame();
    ui->UnloadScreenSet(screens, [this] { OnScenesUnloaded(); });
    UpdateGameMetaData();
    return true;
}

void App::OnScenesUnloaded() {
    Log::Info("Unloaded Scenes");
    // Anything that couldn't be stored before is sent first, because the login loads the records again.
    PlayfabUtilities::TryStoringAgain();
    appStateManager->ChangeState<AppBootState>();
    // Until here TryReloadGame turns down any further request.
    mIsReloading = false;
}

// Careers

void App::StartFreshGame() {
    // The old career ends before its records are reset, so it can't go on working with them. The
    // new one starts in OnNewGame when the reset reports back, while the analytics event doesn't
    // wait for that.
    EndGame();
    userDataManager->ResetPlayerUserData([this] { OnNewGame(); });
    analytics->attribution.SendNewCareerEvent();
}

void App::OnNewGame() {
    snapshotCache->DeleteAll();
    clientVersionManager->OnNewGame();
    PlayfabUtilities::UpdateDisplayName(firstClubName);
    GoToGame(GameState::State::NewGameState);
}

void App::ContinueGame() { GoToGame(GameState::State::FrontendState); }

void App::GoToGame(GameStateKind inState) {
    EndGame();
    game = std::make_unique<Game>();
    // Listens before OnStart, so that a career which is ready at once isn't missed. GameReadyState
    // comes first and then leads on to inState: FrontendState for ContinueGame, NewGameState after
    // a reset.
    game->OnGameReady.ListenAlways([this, inState] {
        game->gameStateManager->GetState<GameReadyState>()->SetNextState(inState);
        game->gameStateManager->ChangeState<GameReadyState>();
    });
    game->OnStart();
    UpdateGameMetaData();
}

// Moving the pointer away leaves game null, so a second call does nothing, as when GoToGame
// follows StartFreshGame. The current state gets its OnExit while the career is still whole.
void App::EndGame() {
    if (!game) return;
    if (GameState* state = game->gameStateManager->CurrentState()) state->OnExit(nullptr, nullptr);
    game->Destroy();
    mEndedGames.push_back(std::move(game));
}

void App::QuitToMainMenu() {
    EndGame();
    UIManager::instance->ChangeScreen(UIManager::Screen::TitleScreen, true);
    UpdateGameMetaData();
}

// Stores the value of this moment, so it has to be called again after a career has started or
// ended.
void App::UpdateGameMetaData() { CrashReports::metadata["GameActive"] = Game::IsActive() ? "True" : "False"; }

// Returns a copy, because the fallback is read from a temporary VersionData that is gone after the
// statement. The lookup uses at, so the built-in table needs an entry for the version that
// GetVersion returns.
std::string App::AzureFunctionPostfix() const {
    const std::string& postfix = clientVersionManager->versionData.azureFunctionPostfix;
    if (!postfix.empty()) return postfix;
    // Not checked yet
    return PlayFabInterfaces::VersionData().data.at(PlayfabUtilities::GetVersion()).azureFunctionPostfix;
}

// Delayed actions

namespace {

// With a delay of 2 seconds and a condition that holds until second 5, the action runs at about
// second 6. The extra second is also waited if the condition was never true, and the condition
// isn't asked again after it. Without a condition the action runs straight after the delay.
Routine DelayedAction(float inDelay, App::Action inAction, std::function<bool()> inShouldDelay) {
    co_await Seconds(inDelay);
    if (inShouldDelay) {
        while (inShouldDelay())
            co_await NextFrame();
        co_await Seconds(1);
    }
    if (inAction) inAction();
}

}

// The routine belongs to the App, so a reload stops it and an action still waiting is dropped.
void App::StartDelayedAction(float inDelay, Action inAction, std::function<bool()> inShouldDelay) {
    StartRoutine(DelayedAction(inDelay, std::move(inAction), std::move(inShouldDelay)));
}

void App::StartDelayedAction(float inMinDelay, float inMaxDelay, float inMaxVariableDelay, Action inAction,
                             std::function<bool()> inShouldDelay) {
    // The smaller of the two limits counts, but never less than zero. With 2, 10 and 6 the delay
    // is drawn between 2 and 6; a variable limit of -3 makes the upper end 0.
    float longest = std::max(0.0f, std::min(inMaxDelay, inMaxVariableDelay));
    StartDelayedAction(EngineRandom::Range(inMinDelay, longest), std::move(inAction),
                       std::move(inShouldDelay));
}
