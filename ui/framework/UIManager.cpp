/*
 * Loads the scenes of the screens, tracks which one is current and remembers the way back.
 * Requests to change end in Change: the current screen may refuse; otherwise it is left, perhaps
 * put on the back stack, and the next one is entered. A screen that is loaded on request is
 * unloaded after it has been left and is off the back stack. Loading and unloading run as routines
 * over several frames, and the handlers of screens can themselves change screens, hence the Refs,
 * counters and repeated checks. LoadBootUpScreens starts with the dialogs and the navigation and
 * ends at the legal screen.
 */
#include "ui/framework/UIManager.h"

#include "platform/base/EnumUtility.h"
#include "platform/base/Log.h"
#include "platform/base/Memory.h"
#include "platform/device/Device.h"
#include "platform/scene/World.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Interface.h"
#include "platform/ui/SceneFile.h"
#include "ui/framework/Screens.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UILoadingDialogBox.h"
#include "ui/framework/UIScreen.h"
#include "ui/framework/UIServices.h"

#include <algorithm>
#include <cmath>

COMPONENT_TYPE(UIManager)

using Screen = UIManager::Screen;
using enum UIManager::Screen;

const UIManager::ScreenSet UIManager::bootUpScreenSet{LegalScreen};
const UIManager::ScreenSet UIManager::coreScreenSet{DialogBoxes, Navigation};
const UIManager::ScreenSet UIManager::sharedScreenSet{TitleScreen,
                                                      MatchLoadingScreen,
                                                      LoadingScreen,
                                                      TweetScreen,
                                                      PostMatchCoachReportScreen,
                                                      PostMatchHistoryScreen,
                                                      PostMatchLeagueScreen,
                                                      GroupStageScreen,
                                                      CupScreen,
                                                      TournamentResultsScreen,
                                                      ReputationScreen,
                                                      MidandPostSeasonScreen};
const UIManager::ScreenSet UIManager::newGameScreenSet{PreMatchScreen, MatchScreen, StadiumUpgradeScreen,
                                                       CreateTeamScreen, MatchLoadingScreen};
const UIManager::ScreenSet UIManager::frontEndScreenSet{HomeScreen,
                                                        LeagueScreen,
                                                        StoreScreen,
                                                        StadiumUpgradeScreen,
                                                        CareerRoadScreen,
                                                        EditApperanceScreen,
                                                        MottoScreen,
                                                        ClubScreen,
                                                        FixtureScreen,
                                                        CompetitionScreen,
                                                        FriendsScreen,
                                                        FriendsTournamentLobbyScreen,
                                                        SponsorScreen,
                                                        LeagueFixturesScreen,
                                                        PackRevealScreen,
                                                        FansLeaderboardScreen,
                                                        PlayoffsScreen,
                                                        ItemRevealScreen,
                                                        ScoutReportScreen,
                                                        SquadScreen,
                                                        WaitingForPlayersScreen,
                                                        StadiumViewScreen,
                                                        FriendReferralScreen,
                                                        ScoutingScreen,
                                                        TrophyCabinetScreen,
                                                        NewsScreen,
                                                        OptionsScreen,
                                                        PrizeShotScreen,
                                                        TrainingScreen,
                                                        EventsScreen,
                                                        FindingPlayersScreen,
                                                        EventsResultsScreen,
                                                        PlayerMarketScreen,
                                                        SuperstarsContractScreen,
                                                        LeagueEndGameScreen,
                                                        StarLeagueEndSeasonScreen,
                                                        LegendsScreen};
const UIManager::ScreenSet UIManager::matchScreenSet{
    PreMatchScreen,         LeagueScreen, MatchScreen,         FixtureScreen,      PlayoffsScreen,
    EndSeasonRewardsScreen, EventsScreen, LeagueEndGameScreen, EventsResultsScreen};

namespace {

// Filled in during static initialisation; the constant only gives the call a place to run. A
// screen that isn't listed here counts as loaded on request: LoadScreens passes over it,
// ChangeScreen loads it when it is needed, and UnloadWhenLeft lets it go again.
const bool attributesAreSet = GameUtility::SetAttributes<Screen, UIScreenAttribute>({
    {HomeScreen, {UIScreenAttribute::LoadType::Immediate}},
    {LegendsScreen, {UIScreenAttribute::LoadType::Immediate}},
    {CreateTeamScreen, {UIScreenAttribute::LoadType::Immediate}},
    {MatchScreen, {UIScreenAttribute::LoadType::Immediate}},
    {DialogBoxes, {UIScreenAttribute::LoadType::Immediate}},
    {Navigation, {UIScreenAttribute::LoadType::Immediate}},
    {Tutorial, {UIScreenAttribute::LoadType::Immediate}},
});

bool IsLoadedOnRequest(Screen inScreen) {
    const auto* attribute = GameUtility::GetAttribute<UIScreenAttribute>(inScreen);
    return !attribute || attribute->loadType == UIScreenAttribute::LoadType::OnRequest;
}

// The loaded scene for a value; null if there is none, or if it is being unloaded.
Scene* FindScene(Screen inScreen) {
    if (inScreen != Tutorial) return World::Get().FindScene(NameOf(inScreen));
    // The tutorial's value stands for one of several scenes, so all their names are tried.
    for (const char* name : {"TutorialC", "TutorialB", "Tutorial"})
        if (Scene* scene = World::Get().FindScene(name)) return scene;
    return nullptr;
}

bool IsLoading(const Scene* inScene) { return inScene && inScene->GetState() == Scene::State::Loading; }

// Loads a scene that isn't a screen.
Routine LoadCoreScene(std::string inName) {
    if (!World::Get().FindScene(inName) && SceneFile::Exists(inName)) World::Get().Load(inName);
    // Also waits if someone else had already started loading this scene. If there is no file, it
    // ends at once.
    while (IsLoading(World::Get().FindScene(inName)))
        co_await NextFrame();
}

template <class T> T* FindInRoots(const Scene* inScene) {
    for (size_t i = 0; inScene && i < inScene->RootCount(); i++)
        if (T* found = inScene->Root(i).Find<T>()) return found;
    return nullptr;
}

// Wraps a completion so that it does nothing if the app is reloaded before.
UIManager::Completion UnlessReloaded(UIManager::Completion inCompletion) {
    // The count is taken when the completion is wrapped, and compared when it is called.
    return [inCompletion = std::move(inCompletion), count = uiServices.reloadCount()] {
        if (inCompletion && uiServices.reloadCount() == count) inCompletion();
    };
}

// One screen's failure must not stop the others.
void Guarded(const std::function<void()>& inWork) {
    try {
        inWork();
    } catch (const std::exception& exception) {
        Log::Exception(exception);
    }
}

}

void UIManager::Created() {
    instance = *this;
    screens.clear();
    RefreshSafeArea();
}

void UIManager::Step() {
    // A copy, because OnUpdate may change mCurrentScreen.
    Ref<UIScreen> current = mCurrentScreen;
    Guarded([&] {
        if (current) current->OnUpdate();
    });
    if (!uiServices.isNotchTested()) RefreshSafeArea();
}

void UIManager::LateStep() {
    // Goes by index, because OnLateUpdate may cause a screen to be registered, which can move the
    // elements of the vector and would invalidate iterators.
    for (size_t i = 0; i < screens.size(); i++)
        if (UIScreen* screen = screens[i].Find()) Guarded([&] { screen->OnLateUpdate(); });
}

void UIManager::RefreshSafeArea() {
    glm::vec2 size = Canvas::ScreenSize();
    glm::vec4 area = Device::SafeArea();
    // One unusable number discards the whole area in favour of the full screen. A width or height
    // of 0 is only replaced by that of the screen, and the origin is kept.
    if (std::isnan(area.x) || std::isnan(area.y) || std::isnan(area.z) || std::isnan(area.w))
        area = {0, 0, size};
    if (area.z == 0) area.z = size.x;
    if (area.w == 0) area.w = size.y;
    safeArea = area;
}

bool UIManager::IsPlayerInteractingWithUI() {
    const Interface* interface = Interface::Find();
    return interface && (interface->GetPointers().IsHeld(0) || interface->GetPointers().IsHeld(1));
}

// Loading

void UIManager::LoadBootUpScreens() { StartRoutine(LoadCoreScenes()); }

Routine UIManager::LoadCoreScenes() {
    // Stays raised until both scenes are in place. Dialogs come first, so that dialogBoxManager is
    // set when the navigation starts.
    mLoadingCount++;
    co_await NextFrame();
    co_await LoadCoreScene(NameOf(DialogBoxes));
    if (auto* found = FindInRoots<UIDialogBoxManager>(FindScene(DialogBoxes))) {
        dialogBoxManager = *found;
        found->OnStart();
    }
    co_await LoadCoreScene(NameOf(Navigation));
    if (auto* found = FindInRoots<UINavigation>(FindScene(Navigation))) {
        navigation = *found;
        found->OnStart();
    }
    mLoadingCount--;
    ShowLegalScreen();
}

// LegalScreen has no load attribute above, so LoadScreens takes it out of the set and completes
// without loading it. ChangeScreen then loads it by its name. If its screen is already the current
// one, nothing happens.
void UIManager::ShowLegalScreen() {
    if (!FindScene(LegalScreen))
        LoadScreenSet(bootUpScreenSet, [this] { ChangeScreen(LegalScreen, true); });
    else if (!mCurrentScreen || mCurrentScreen != GetScreen(LegalScreen))
        ChangeScreen(LegalScreen, true);
}

void UIManager::LoadScreenSet(ScreenSet inScreensToLoad, Completion inOnComplete) {
    StartRoutine(LoadScreens(std::move(inScreensToLoad), UnlessReloaded(std::move(inOnComplete))));
}

Routine UIManager::LoadScreens(ScreenSet inScreens, Completion inOnComplete) {
    mLoadingProgress = 0;
    mLoadingCount++;
    co_await NextFrame();
    // Screens that are already registered are left out too, so asking for the same set twice
    // doesn't load it again.
    std::erase_if(inScreens,
                  [this](Screen screen) { return IsLoadedOnRequest(screen) || GetScreen(screen); });
    // One per frame, so that the display doesn't freeze for long.
    for (Screen screen : inScreens) {
        LoadScene(NameOf(screen));
        // With four screens to load, each adds 0.25. With none left the loop doesn't run, so there
        // is no division by zero.
        mLoadingProgress += 1.0f / static_cast<float>(inScreens.size());
        co_await NextFrame();
    }
    for (Screen screen : inScreens)
        while (IsLoading(FindScene(screen)))
            co_await NextFrame();
    mLoadingCount--;
    // Waits for the unloads that are at work, but not for those that wait for a screen to leave
    // the back stack, as that can take as long as the user likes. With three unloads, one of them
    // waiting, it holds until the other two are done.
    while (mUnloadingCount > mWaitingCount)
        co_await NextFrame();
    inOnComplete();
    mLoadingProgress = 1;
}

void UIManager::LoadScene(const std::string& inName, Completion inWhenDone) {
    // Noted before anything else, so that a request for a scene that is already being loaded can
    // simply return: OnSceneLoaded serves everyone who waits for that name.
    if (inWhenDone) mAwaited.emplace_back(inName, std::move(inWhenDone));
    Scene* scene = World::Get().FindScene(inName);
    if (IsLoading(scene)) return;
    if (!scene && SceneFile::Exists(inName))
        World::Get().Load(inName, [this, inName](Ref<Scene>) { OnSceneLoaded(inName); });
    else
        OnSceneLoaded(inName);
}

// Called as soon as the scene is loaded, so that nobody can unload it before its screen is registered.
void UIManager::OnSceneLoaded(const std::string& inName) {
    if (GetScreen(inName)) {
        // Another request was faster.
    } else if (auto* screen = FindInRoots<UIScreen>(World::Get().FindScene(inName))) {
        screens.emplace_back(*screen);
        // Registered before OnStart, so that the screen can be found from within it.
        Guarded([&] { screen->OnStart(); });
    } else {
        Log::Error("Attempting to load a non-existent screen " + inName);
    }
    // The completions are moved out of mAwaited before the first one is called, because a
    // completion may call LoadScene, which appends to that list.
    std::vector<Completion> completions;
    std::erase_if(mAwaited, [&](auto& awaited) {
        if (awaited.first == inName) completions.push_back(std::move(awaited.second));
        return awaited.first == inName;
    });
    for (Completion& completion : completions)
        Guarded(completion);
}

void UIManager::LoadThenChange(const std::string& inName, Completion inChange) {
    UILoadingDialogBox::ShowDialog();
    // LoadScene also completes if the scene can't be found, so the loading dialog is closed in
    // that case too. It is closed before the change, so the new screen is entered without this
    // wait.
    LoadScene(inName, UnlessReloaded([inChange = std::move(inChange)] {
                  UILoadingDialogBox::HideDialog();
                  inChange();
              }));
}

bool UIManager::IsScreenSetLoaded(const ScreenSet& inScreenSet) {
    return std::all_of(inScreenSet.begin(), inScreenSet.end(), [](Screen screen) {
        return World::Get().FindScene(screen == Tutorial ? uiServices.tutorialScene() : NameOf(screen));
    });
}

void UIManager::LoadTutorialScreen(Completion inOnComplete) {
    StartRoutine(LoadTutorial(std::move(inOnComplete)));
}

Routine UIManager::LoadTutorial(Completion inOnComplete) {
    std::string name = uiServices.tutorialScene();
    // The old tutorial must be gone first. It may have the same name as the new one, and
    // LoadCoreScene doesn't load a scene that it finds.
    if (FindScene(Tutorial))
        co_await UnloadScreens(ScreenSet(1, Tutorial), Shared::Keep, BackStack::Ignore, nullptr);
    co_await LoadCoreScene(name);
    const Scene* scene = World::Get().FindScene(name);
    tutorialScreenHolder = scene && scene->RootCount() > 0 ? &scene->Root(0) : nullptr;
    if (inOnComplete) inOnComplete();
}

// Unloading

void UIManager::UnloadScreenSet(ScreenSet inScreensToUnload, Completion inOnComplete) {
    StartRoutine(UnloadScreens(std::move(inScreensToUnload), Shared::Unload, BackStack::Ignore,
                               UnlessReloaded(std::move(inOnComplete))));
}

// Without a completion, the unload is patient: each screen stays until it is off the back stack,
// and the shared screens are kept. The version with a completion unloads at once, and the shared
// screens with the rest.
void UIManager::UnloadScreenSet(ScreenSet inScreensToUnload) {
    StartRoutine(UnloadScreens(std::move(inScreensToUnload), Shared::Keep, BackStack::WaitFor, nullptr));
}

Routine UIManager::UnloadScreens(ScreenSet inScreens, Shared inShared, BackStack inBackStack,
                                 Completion inOnComplete) {
    // Another screen of the same name may be loaded before this one's turn comes.
    std::vector<Ref<UIScreen>> meant;
    for (Screen value : inScreens)
        meant.emplace_back(GetScreen(value));
    mUnloadingCount++;
    co_await NextFrame();
    if (inShared == Shared::Unload) co_await UnloadSharedScreens();

    std::vector<Ref<Scene>> unloading;
    for (size_t i = 0; i < inScreens.size(); i++) {
        if (inBackStack == BackStack::WaitFor) {
            // Tells LoadScreens not to wait for this routine. It handles one screen at a time, so
            // it adds at most one to the count.
            mWaitingCount++;
            while (meant[i] && IsOnBackStack(meant[i].Find()))
                co_await NextFrame();
            mWaitingCount--;
            // While this waited, the screen may have been unloaded by someone else or entered
            // again; in both cases it isn't this routine's to unload any more.
            if (!meant[i] || meant[i] == mCurrentScreen) continue;
        }
        UnloadScreen(inScreens[i], unloading);
    }
    for (auto& scene : unloading)
        while (scene)
            co_await NextFrame();
    mUnloadingCount--;
    ReturnFreeMemory();
    co_await NextFrame();
    if (inOnComplete) inOnComplete();
}

Routine UIManager::UnloadSharedScreens() {
    mUnloadingCount++;
    std::vector<Ref<Scene>> unloading;
    for (Screen value : sharedScreenSet) {
        UIScreen* screen = GetScreen(value);
        // The current screen stays, even if it is a shared one. A scene whose screen isn't
        // registered is unloaded as well.
        if (!screen || screen != CurrentScreen()) UnloadScreen(value, unloading);
    }
    for (auto& scene : unloading)
        while (scene)
            co_await NextFrame();
    mUnloadingCount--;
}

void UIManager::UnloadScreen(Screen inScreen, std::vector<Ref<Scene>>& outUnloading) {
    try {
        if (UIScreen* screen = GetScreen(inScreen)) {
            if (mCurrentScreen == screen) {
                // Left while it is still registered, so that its OnExit can find itself and the
                // other screens. Afterwards it is taken out of the list and the back stack, so no
                // later request gets a screen whose scene is going away.
                Exit(*screen);
                if (mCurrentScreen == screen) mCurrentScreen = nullptr; // OnExit may have changed it
            }
            std::erase(screens, Ref(screen));
            RemoveFromBackStack(screen);
        }
        Scene* scene = FindScene(inScreen);
        // A scene that is still loading, or already being unloaded, is left alone and isn't waited
        // for.
        if (!scene || scene->GetState() != Scene::State::Loaded) return;
        outUnloading.emplace_back(*scene);
        World::Get().Unload(*scene);
    } catch (const std::exception& exception) {
        Log::Error("Error with scene: " + NameOf(inScreen));
        Log::Exception(exception);
    }
}

void UIManager::DisableScreens(const ScreenSet& inScreenSet) {
    for (Screen value : inScreenSet)
        if (const Scene* scene = FindScene(value))
            for (size_t i = 0; i < scene->RootCount(); i++)
                scene->Root(i).SetActive(false);
}

// Changing screens

UIScreen* UIManager::CurrentScreen() const { return mCurrentScreen.Find(); }

// Replaces only the reference: no OnEnter or OnExit runs, and mChangeCount stays the same.
void UIManager::SetCurrentScreen(UIScreen* inScreen) { mCurrentScreen = inScreen; }

// Goes by the name of the screen's object, so that name must match the name of the scene and of
// its value in Screen, or the screen isn't found after loading.
UIScreen* UIManager::GetScreen(std::string_view inName) const {
    for (auto& screen : screens)
        if (screen && screen->GetObject().Name() == inName) return screen.Find();
    return nullptr;
}

UIScreen* UIManager::FindScreen(const RecordType& inClass) const {
    for (auto& screen : screens)
        if (screen && screen->DynamicType().IsA(inClass)) return screen.Find();
    return nullptr;
}

void UIManager::ChangeScreen(Screen inScreen, bool inAddToBackStack) {
    ChangeScreen(NameOf(inScreen), inAddToBackStack);
}

void UIManager::ChangeScreen(const std::string& inName, bool inAddToBackStack) {
    if (UIScreen* screen = GetScreen(inName))
        ChangeScreen(Ref(screen), inAddToBackStack);
    else
        LoadThenChange(inName, [this, inName, inAddToBackStack] {
            // Looked up again, because the screen was registered only during the load.
            ChangeScreen(Ref(GetScreen(inName)), inAddToBackStack);
        });
}

void UIManager::ChangeScreen(const RecordType& inClass, bool inAddToBackStack,
                             Callback<UIScreen> inBeforeChange, Callback<UIScreen> inAfterChange) {
    // Used at once if the screen is loaded, otherwise after the load. It holds a reference to
    // inClass, which must therefore outlive both the load and a later retry. A retry repeats the
    // whole call, so inBeforeChange runs again.
    auto change = [this, &inClass, inAddToBackStack, inBeforeChange, inAfterChange] {
        Ref<UIScreen> screen = FindScreen(inClass);
        if (screen && inBeforeChange) inBeforeChange(*screen);
        Change(screen, inAddToBackStack, inClass.name,
               [this, &inClass, inAddToBackStack, inBeforeChange, inAfterChange] {
                   ChangeScreen(inClass, inAddToBackStack, inBeforeChange, inAfterChange);
               });
        if (screen && inAfterChange) inAfterChange(*screen);
    };
    if (FindScreen(inClass))
        change();
    else
        LoadThenChange(std::string(inClass.name), change);
}

bool UIManager::ChangeScreen(Ref<UIScreen> inScreen, bool inAddToBackStack) {
    // By name, because the screen may be unloaded before the change is allowed.
    std::string name(inScreen ? inScreen->GetObject().Name() : "");
    return Change(inScreen, inAddToBackStack, UIScreen::Type().name,
                  [this, name, inAddToBackStack] { ChangeScreen(name, inAddToBackStack); });
}

// Every version of ChangeScreen ends here. If the current screen refuses, it has been given
// inRetry to repeat the change later, and the result is false. True means only that the change
// wasn't held back; it is also the answer if there was no screen to enter.
bool UIManager::Change(Ref<UIScreen> inScreen, bool inAddToBackStack, std::string_view inClassName,
                       Completion inRetry) {
    if (mCurrentScreen && !mCurrentScreen->AllowScreenChange(std::move(inRetry)))
        return HoldBack(inScreen.Find());
    LeaveCurrentScreen(inScreen.Find(), inAddToBackStack);
    if (inScreen) {
        // Set before OnEnter, so that the screen finds itself current, and a change made within
        // OnEnter leaves it properly.
        mCurrentScreen = inScreen;
        mChangeCount++;
        if (mExiting == inScreen) mExiting = nullptr; // the screen that is being left is entered again
        inScreen->OnEnter();
    } else {
        Log::Error(fmt::format("Could not find screen {}", inClassName));
    }
    // Asks for the current screen anew, because OnEnter may already have moved on to another.
    OnScreenChanged(CurrentScreen());
    return true;
}

// Remembers the screen that a refused change was meant for. It may have been loaded just for that,
// so it is unloaded when another target takes its place. After a successful retry the unload is
// started as well, but UnloadScreens looks a frame later, finds that the screen is now the current
// one and keeps it.
bool UIManager::HoldBack(UIScreen* inTarget) {
    if (mHeldTarget && mHeldTarget != inTarget) UnloadWhenLeft(*mHeldTarget);
    mHeldTarget = inTarget;
    return false;
}

void UIManager::LeaveCurrentScreen(UIScreen* inNext, bool inAddToBackStack) {
    // If a change to another screen wasn't allowed before, the user has now changed their mind.
    HoldBack(nullptr);
    Ref<UIScreen> screen = mCurrentScreen;
    mPreviousScreen = None;
    if (!screen) return;
    // Put on the back stack before OnExit and before UnloadWhenLeft, whose routine waits as long
    // as the screen is there. A screen that is on the stack already keeps its place.
    if (inAddToBackStack && !IsOnBackStack(screen.Find())) AddToBackStack(screen.Find(), inNext);
    // Shows whether OnExit entered a screen. If leaving A opens B, the count goes from 4 to 5 and
    // B is current; the call at the end then leaves B, before Change enters the screen that was
    // asked for.
    int before = mChangeCount;
    Exit(screen);
    mPreviousScreen = ValueOf<Screen>(screen->GetObject().Name()).value_or(None);
    UnloadWhenLeft(*screen);
    // Its OnExit has opened another screen, which has to be left too.
    if (mChangeCount != before) LeaveCurrentScreen(inNext, inAddToBackStack);
}

void UIManager::Exit(Ref<UIScreen> inScreen) {
    // Changes that are caused by its own OnExit don't call it again.
    if (mExiting == inScreen) return;
    // Puts the earlier value back even if OnExit throws. Exits can nest: while A is being left, B
    // may be entered and left, and afterwards A still has to count as being left.
    struct Exiting {
        Ref<UIScreen>& now;
        Ref<UIScreen> before;
        ~Exiting() { now = before; }
    } exiting{mExiting, std::exchange(mExiting, inScreen)};
    inScreen->OnExit();
}

void UIManager::UnloadWhenLeft(const UIScreen& inScreen) {
    // A screen that isn't in UIManager::Screen stays loaded.
    auto value = ValueOf<Screen>(inScreen.GetObject().Name());
    // Screens marked Immediate stay loaded. For the others, this unload waits for the back stack,
    // so the user can still return to them.
    if (value && IsLoadedOnRequest(*value)) UnloadScreenSet({*value});
}

void UIManager::GoToLeagueScreen() { ChangeScreen(LeagueEndGameScreen, true); }

// Leaves the current screen and enters it again, without touching the back stack. A hidden screen
// is only marked, and ShowCurrentScreen makes up for it. Within the screen's own OnExit the call
// does nothing, as it would otherwise repeat itself.
void UIManager::RefreshCurrentScreen(bool inRefreshNavigation) {
    Ref<UIScreen> screen = mCurrentScreen;
    if (!screen || screen == mExiting) return;
    if (!screen->IsVisible()) {
        mRefreshScreenOnSetVisible = true;
        return;
    }
    // Resets both settings on every way out, even if a handler throws, unless the screen has been
    // destroyed by then.
    struct Refresh {
        Ref<UIScreen> screen;
        ~Refresh() {
            if (!screen) return;
            screen->DelayTurnOff(false);
            screen->SetRefreshNavigation(true);
            // If its own handlers have changed the screen, it still has to be hidden.
            if (instance->mCurrentScreen != screen) screen->SetCanvasActive(false);
        }
    } refresh{screen};
    screen->SetRefreshNavigation(inRefreshNavigation);
    screen->DelayTurnOff(true);
    int before = mChangeCount;
    Exit(screen);
    // Entered again only if OnExit hasn't opened another screen; that one has already been entered
    // by Change.
    if (mChangeCount == before && mCurrentScreen == screen) screen->OnEnter();
}

void UIManager::HideCurrentScreen() {
    // Only the opacity changes: the screen remains the current one, and Step goes on updating it.
    if (mCurrentScreen) mCurrentScreen->CanvasGroup().SetOpacity(0);
    if (navigation) navigation->CanvasGroup().SetOpacity(0);
    uiServices.showStadium(UIServices::Art::Hidden);
}

void UIManager::ShowCurrentScreen() {
    if (navigation) navigation->CanvasGroup().SetOpacity(1);
    if (mCurrentScreen) {
        mCurrentScreen->CanvasGroup().SetOpacity(1);
        if (mCurrentScreen->navigationOptions.artScene == UIScreen::ArtScene::StadiumScene)
            uiServices.showStadium(UIServices::Art::Shown);
    }
    // Comes after the opacity is restored, because RefreshCurrentScreen puts the refresh off again
    // while the screen isn't visible. The mark is cleared first, so that it can be set anew.
    if (std::exchange(mRefreshScreenOnSetVisible, false)) RefreshCurrentScreen(true);
}

void UIManager::SetBackgroundType(BackgroundType inType) {
    // A type whose number has no container switches all of them off.
    for (size_t i = 0; i < backgrounContainers.size(); i++)
        if (backgrounContainers[i]) backgrounContainers[i]->SetActive(static_cast<int>(i) == Number(inType));
}

// The way back

bool UIManager::IsOnBackStack(const UIScreen* inScreen) const {
    return std::any_of(mNavigationStack.begin(), mNavigationStack.end(),
                       [&](auto& each) { return each == inScreen; });
}

// Looks for the screen that ReturnToPreviousScreen would go to, with the same exceptions, but
// leaves the stack as it is. If inScreen isn't loaded the answer is false, since the entry found
// is never null.
bool UIManager::LeadsBackTo(Screen inScreen) const {
    auto last = std::find_if(mNavigationStack.rbegin(), mNavigationStack.rend(), [this](auto& each) {
        return each && each != mCurrentScreen && !each->IsOutdated();
    });
    return last != mNavigationStack.rend() && *last == GetScreen(inScreen);
}

void UIManager::RemoveFromBackStack(UIScreen* inScreen) {
    std::erase_if(mNavigationStack, [&](auto& each) { return each == inScreen; });
}

void UIManager::AddScreenToBackStack(UIScreen* inScreen, UIScreen*) {
    // Each screen is on the stack once, at its latest place: adding A to A, B gives B, A.
    RemoveFromBackStack(inScreen);
    mNavigationStack.emplace_back(inScreen);
}

void UIManager::AddToBackStack(UIScreen* inScreen, UIScreen* inNewScreen) {
    if (inScreen && inScreen->navigationOptions.addToBackStack) AddScreenToBackStack(inScreen, inNewScreen);
}

void UIManager::AddHomeScreenToBackStack() {
    UIScreen* home = GetScreen(HomeScreen);
    // Goes on top of the stack, whatever the screen's own navigation options say, but a home
    // screen that is already there keeps its place.
    if (home && !IsOnBackStack(home)) mNavigationStack.emplace_back(home);
}

bool UIManager::ReturnToPreviousScreen() {
    while (!mNavigationStack.empty()) {
        Ref<UIScreen> last = mNavigationStack.back();
        // Removed before the change, so that the entered screen sees the final back stack.
        mNavigationStack.pop_back();
        // Entries that are gone, current or outdated are dropped for good, and the search goes on
        // below them.
        if (!last || last == mCurrentScreen || last->IsOutdated()) continue;
        // The screen being left isn't added, or going back twice would just switch between two
        // screens. If the current screen refuses, the entry is put back on top, so the next
        // attempt finds it again; that still counts as handled.
        if (!ChangeScreen(last, false) && last) AddScreenToBackStack(last.Find(), nullptr);
        return true;
    }
    return false;
}

std::string UIManager::PrintBackStack() const {
    std::string names;
    for (auto& screen : mNavigationStack)
        if (screen) names.append(screen->DynamicType().name).append(";");
    return names;
}

UIManager::NavigationResult UIManager::OnBackButton() {
    if (!mCurrentScreen) return NavigationResult::LetGameStateHandle;
    NavigationResult answer = mCurrentScreen->OnBackButton();
    // The screen has the first say. Only if it passes does the back stack get its turn, and if
    // that has nothing to return to, the game state has to handle the button.
    if (answer != NavigationResult::LetGameStateHandle) return answer;
    return ReturnToPreviousScreen() ? NavigationResult::HandledByNavigationStack : answer;
}

UIManager::NavigationResult UIManager::OnContinueButton() {
    return mCurrentScreen ? mCurrentScreen->OnContinueButton() : NavigationResult::LetGameStateHandle;
}

// The support desk

namespace {

constexpr std::string_view helpCenter = "https://help.gorvane.example/hc/en-gb";
constexpr std::string_view supportFormId = "1000001";

}

void UIManager::OpenGetInTouch() {
    auto withoutDots = [](std::string text) {
        // "1.20.3" becomes "1-20-3", and spaces, which can't stand in a web address, are removed.
        std::replace(text.begin(), text.end(), '.', '-');
        std::erase(text, ' ');
        return text;
    };
    UIServices::SupportProfile profile = uiServices.supportProfile();
    // Empty for a spend below half a dollar, but 0 for a user who never bought anything.
    std::string spend = "0";
    if (profile.lifetimeSpendCents) spend = Numbers::Format(*profile.lifetimeSpendCents / 100.0, "#");
    Device::OpenWebAddress(fmt::format(
        "{}/requests/"
        "new?ticket_form_id={}&tf_SOURCE=in-game_yes&tf_CHANNEL=channel_mobile&tf_PLAYER={}&tf_COUNTRY={}"
        "&tf_DEVICE=ig_device_android&tf_SYSTEM={}&tf_VERSION={}&tf_SPEND={}&tf_VIP={}",
        helpCenter, supportFormId, profile.playerId, profile.country, withoutDots(Device::OperatingSystem()),
        withoutDots(profile.appVersion), spend, profile.isVip ? "vip_active" : "vip_inactive"));
}

void UIManager::OpenHelpCenter() { Device::OpenWebAddress(std::string(helpCenter)); }
