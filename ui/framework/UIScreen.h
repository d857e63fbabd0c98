#pragma once
// Base of every screen. The root of a screen's scene has a class derived from this one, with the name of the
// scene.
//
// OnStart comes once, when the scene is loaded; OnEnter and OnExit whenever it becomes and stops being the
// current screen; OnUpdate in each frame between them. An override must also call the function of the base. A
// screen that has been left keeps its state, but isn't drawn.

#include "ui/framework/UIBase.h"
#include "ui/framework/UINavigationScreenOptions.h"

class Animator;
class Canvas;
class OpacityGroup;
class Rectangle;
class ScrollView;

class UIScreen : public Component {
public:
    using ArtScene = ScreenArtScene;

    COMPONENT(UIScreen, Component, navigationOptions, navigationOptionsList, widgets, scrollsResetOnEnter,
              artScene, screenName, autoCheckForTutorialStepToStart, tutorialBlockers, textHelpInfos,
              liveCompetitionContainers, containersToDisableWhenWifiOn)

    // What the scene sets
    UINavigationScreenOptions navigationOptions;
    std::vector<UINavigationScreenOptions> navigationOptionsList; // by the state of the game; may be empty
    std::vector<Ref<UIBase>> widgets;
    std::vector<Ref<ScrollView>> scrollsResetOnEnter; // back to the top
    ArtScene artScene = ArtScene::None;
    std::string screenName; // for the tutorial
    bool autoCheckForTutorialStepToStart = true;
    std::vector<Ref<TutorialBlocker>> tutorialBlockers;
    std::vector<Ref<HelpEntry>> textHelpInfos;
    std::vector<Ref<Object>> liveCompetitionContainers;     // shown only during an online match
    std::vector<Ref<Object>> containersToDisableWhenWifiOn; // shown only without a local network

    virtual void OnStart();
    virtual void OnLateUpdate(); // at the end of each frame, as long as it is loaded
    virtual void OnEnter();
    virtual bool GetLiveStatus() const;
    virtual void PlayScreenTransition();
    virtual void OnExit();
    virtual void OnUpdate();
    // False keeps the user on this screen. The screen may call `inOnAllowScreenChange` later, which repeats
    // the change.
    virtual bool AllowScreenChange(std::function<void()> inOnAllowScreenChange);
    virtual UIManager::NavigationResult OnContinueButton();
    virtual UIManager::NavigationResult OnBackButton();
    virtual void OnRefreshButton() {}
    virtual bool IsOutdated() const { return false; } // whether its content is gone: going back skips it

    // The options for the current state of the game.
    UINavigationScreenOptions& GetNavigationOptions();
    void RefreshNavigation();
    void RefreshNotificationWidgets(); // enters the widgets again
    void RegisterTextHelpInfo(HelpEntry& inEntry);
    void UnRegisterTextHelpInfo(const HelpEntry& inEntry);

    bool IsVisible() const;
    OpacityGroup& CanvasGroup();
    void SetCanvasActive(bool inActive); // takes effect at the end of the frame
    void SetRefreshNavigation(bool inRefresh) { mRefreshNavigation = inRefresh; }
    void DelayTurnOff(bool inDelay) { mDelayTurnOff = inDelay; }
    // Whether the first visit on this installation has happened since the screen was loaded.
    bool HasTriggeredTracker() const { return mTriggeredTracker; }

protected:
    void Created() override;

private:
    void SetUpOnce();
    void ApplyScreenState();
    void ResetAnimators();
    void ShowStadium(const UINavigationScreenOptions& inOptions);
    void ShowParticles();
    void TrackFirstVisit();
    Routine TellTutorial();

    bool mRefreshNavigation = true;
    bool mDelayTurnOff = false; // so that a refresh doesn't make it flicker
    bool mHasRunAwake = false;
    bool mTriggeredTracker = false;
    bool mScreenStateActive = false;
    bool mScreenStateDirty = false;

    // The parts that are switched off with the screen.
    std::vector<Ref<Canvas>> mCanvas;
    std::vector<Ref<Component>> mParts; // masks, lists, particles
    std::vector<Ref<Animator>> mAnimators;
    Ref<OpacityGroup> mCanvasGroup;
};
