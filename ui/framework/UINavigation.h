#pragma once
// The bars over every screen: money, tasks and friends above; tabs, or back and continue, below. It is the
// root of the scene "Navigation". Each screen configures them in its UINavigationScreenOptions.

#include "ui/framework/UIBase.h"

class OpacityGroup;
class UIBottomBar;
class UIParticleWidget;
class UITopBar;
struct UINavigationScreenOptions;

class UINavigation : public Component {
public:
    CLASS_ENUM(Mode, None = -1, Hidden, ShowBoth, ShowTopBar, ShowBottomBar)

    COMPONENT(UINavigation, Component, widgets, tutorialBlockers, topBar, bottomBar, particleWidget)

    std::vector<Ref<UIBase>> widgets;
    std::vector<Ref<TutorialBlocker>> tutorialBlockers;
    Required<UITopBar> topBar;
    Required<UIBottomBar> bottomBar;
    Ref<UIParticleWidget> particleWidget;

    // Called by the screen manager and by the current screen.
    void OnStart();
    void OnEnter();
    void OnExit();
    void OnUpdate();

    void SetMode(Mode inMode);
    Mode GetMode() const { return mMode; }
    void ApplyOptions(const UINavigationScreenOptions& inOptions);
    void TriggerAntiSpamCooldown();
    OpacityGroup& CanvasGroup();

private:
    Mode mMode = Mode::None;
    bool mHasStarted = false;
};
