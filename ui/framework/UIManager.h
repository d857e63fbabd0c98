#pragma once
// The one manager of the screens: loads and unloads them, changes between them and remembers the way back.
//
//     UIManager::instance->ChangeScreen<SquadScreen>(true); // true: the back button leads here again
//
// Each screen is a scene, named like its class and its value of UIManager::Screen.

#include "platform/base/Event.h"
#include "platform/scene/Component.h"

#include <functional>
#include <glm/vec4.hpp>
#include <string>
#include <string_view>
#include <vector>

class Scene;
class UIDialogBoxManager;
class UINavigation;
class UIScreen;

// When a screen is in memory.
struct UIScreenAttribute {
    CLASS_ENUM(LoadType,
               Immediate,  // from the loading of its set to its unloading
               OnRequest); // from when it is first shown until the user has left it and can't go back to it
    LoadType loadType = LoadType::OnRequest;
};

class UIManager : public Component {
public:
    enum class Screen : int32_t; // all of them: ui/framework/Screens.h
    friend const EnumType& DescribeEnum(Screen);
    static constexpr Screen noScreen{-1};
    CLASS_ENUM(NavigationResult, HandledByNavigationStack, HandledByScreen, LetGameStateHandle)
    CLASS_ENUM(BackgroundType, None = -1, Frontend)

    using ScreenSet = std::vector<Screen>;
    static const ScreenSet bootUpScreenSet, coreScreenSet, sharedScreenSet, newGameScreenSet,
        frontEndScreenSet, matchScreenSet;

    COMPONENT(UIManager, Component, backgrounContainers)
    std::vector<Ref<Object>> backgrounContainers; // by BackgroundType

    static inline Ref<UIManager> instance;

    // Loading and unloading. These return at once; a completion is dropped if the app has been reloaded
    // meanwhile.
    using Completion = std::function<void()>;
    void LoadBootUpScreens(); // the dialogs and the bars, then shows LegalScreen
    void LoadSharedScreens() { LoadScreenSet(sharedScreenSet); }
    void LoadScreenSet(ScreenSet inScreensToLoad, Completion inOnComplete = nullptr);
    static bool IsScreenSetLoaded(const ScreenSet& inScreenSet); // also true while they are being loaded
    // Also unloads the shared screens.
    void UnloadScreenSet(ScreenSet inScreensToUnload, Completion inOnComplete);
    // Unloads each screen as soon as the user can't go back to it any more.
    void UnloadScreenSet(ScreenSet inScreensToUnload);
    static void DisableScreens(const ScreenSet& inScreenSet);
    void LoadTutorialScreen(Completion inOnComplete); // reloads it, in the version of this user

    // False while screens are being loaded or unloaded. That includes a screen that is only kept until the
    // user can't go back to it.
    bool IsReady() const { return mLoadingCount == 0 && mUnloadingCount == 0; }
    // The same, but without screens that are only kept for the way back. The back key, reloads and the bars
    // use this one.
    bool IsIdle() const { return mLoadingCount == 0 && mUnloadingCount == mWaitingCount && mAwaited.empty(); }
    float Loading01() const { return mLoadingProgress; } // of the last set

    // Changing screens. A screen that is not loaded yet is loaded behind the loading dialog.
    template <class T> using Callback = std::function<void(T&)>;
    void ChangeScreen(Screen inScreen, bool inAddToBackStack);
    template <class T>
    void ChangeScreen(bool inAddToBackStack, Callback<T> inBeforeChange = nullptr,
                      Callback<T> inAfterChange = nullptr) {
        ChangeScreen(T::Type(), inAddToBackStack, Wrap(std::move(inBeforeChange)),
                     Wrap(std::move(inAfterChange)));
    }
    // Changes to a loaded screen. False if the current screen doesn't allow it; it may allow it later.
    bool ChangeScreen(Ref<UIScreen> inScreen, bool inAddToBackStack);
    void GoToLeagueScreen();
    // Raised after each change with the new current screen, which is null only if it could not be found.
    Event<UIScreen*> OnScreenChanged;

    void RefreshCurrentScreen(bool inRefreshNavigation);
    void ShowCurrentScreen();
    void HideCurrentScreen();
    void SetBackgroundType(BackgroundType inType);

    // The way back
    void AddToBackStack(UIScreen* inScreen, UIScreen* inNewScreen); // if its options allow that
    void AddScreenToBackStack(UIScreen* inScreen, UIScreen* inNextScreen);
    void AddHomeScreenToBackStack();
    void RemoveFromBackStack(UIScreen* inScreen);
    void ClearNavigationStack() { mNavigationStack.clear(); }
    bool HasBackstack() const { return !mNavigationStack.empty(); }
    bool LeadsBackTo(Screen inScreen) const; // whether the next step back leads there
    bool IsOnBackStack(const UIScreen* inScreen) const;
    bool ReturnToPreviousScreen();
    std::string PrintBackStack() const;
    NavigationResult OnBackButton();
    NavigationResult OnContinueButton();

    // Null if it is not loaded.
    template <class T> T* GetScreen() const { return static_cast<T*>(FindScreen(T::Type())); }
    UIScreen* GetScreen(Screen inScreen) const { return GetScreen(NameOf(inScreen)); }
    UIScreen* GetScreen(std::string_view inName) const;
    UIScreen* CurrentScreen() const;
    void SetCurrentScreen(UIScreen* inScreen); // without entering or leaving a screen
    Screen PreviousScreen() const { return mPreviousScreen; }

    static bool IsPlayerInteractingWithUI();
    static inline glm::vec4 safeArea{0}; // left, bottom, width, height in device pixels

    // The support desk's form, in the browser.
    static void OpenGetInTouch();
    static void OpenHelpCenter();

    Ref<UIDialogBoxManager> dialogBoxManager;
    Ref<UINavigation> navigation;
    Ref<Object> tutorialScreenHolder; // the root of the tutorial's scene

protected:
    void Created() override;
    void Step() override;
    void LateStep() override;

private:
    void ChangeScreen(const std::string& inName, bool inAddToBackStack);
    template <class T> static Callback<UIScreen> Wrap(Callback<T> inCallback) {
        if (!inCallback) return nullptr;
        return
            [inCallback = std::move(inCallback)](UIScreen& screen) { inCallback(static_cast<T&>(screen)); };
    }
    void ChangeScreen(const RecordType& inClass, bool inAddToBackStack, Callback<UIScreen> inBeforeChange,
                      Callback<UIScreen> inAfterChange);
    UIScreen* FindScreen(const RecordType& inClass) const;
    // `inRetry` repeats the whole change, for a screen that doesn't allow it yet.
    bool Change(Ref<UIScreen> inScreen, bool inAddToBackStack, std::string_view inClassName,
                Completion inRetry);
    void LeaveCurrentScreen(UIScreen* inNext, bool inAddToBackStack);
    bool HoldBack(UIScreen* inTarget); // always returns false
    void UnloadWhenLeft(const UIScreen& inScreen);
    void Exit(Ref<UIScreen> inScreen);

    Routine LoadCoreScenes();
    void ShowLegalScreen();
    Routine LoadScreens(ScreenSet inScreens, Completion inOnComplete);
    void LoadScene(const std::string& inName, Completion inWhenDone = nullptr);
    void OnSceneLoaded(const std::string& inName);
    void LoadThenChange(const std::string& inName, Completion inChange);
    Routine LoadTutorial(Completion inOnComplete);

    enum class BackStack { Ignore, WaitFor };
    enum class Shared { Keep, Unload };
    Routine UnloadScreens(ScreenSet inScreens, Shared inShared, BackStack inBackStack,
                          Completion inOnComplete);
    Routine UnloadSharedScreens();
    void UnloadScreen(Screen inScreen, std::vector<Ref<Scene>>& outUnloading);

    static void RefreshSafeArea();

    std::vector<Ref<UIScreen>> screens;                       // loaded and started, in that order
    std::vector<std::pair<std::string, Completion>> mAwaited; // callbacks that wait for a scene
    Ref<UIScreen> mCurrentScreen;
    Ref<UIScreen> mExiting; // the screen whose OnExit is running
    int mChangeCount = 0;   // screens that were entered
    Screen mPreviousScreen = noScreen;
    Ref<UIScreen> mHeldTarget;                   // the screen to which the current one didn't allow a change
    std::vector<Ref<UIScreen>> mNavigationStack; // the top is the last element
    int mLoadingCount = 0;
    int mUnloadingCount = 0;
    int mWaitingCount = 0; // those in mUnloadingCount that the user can still go back to
    float mLoadingProgress = 0;
    bool mRefreshScreenOnSetVisible = false;
};
