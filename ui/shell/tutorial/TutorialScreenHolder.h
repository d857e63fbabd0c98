#pragma once
// The tutorial's scene: below its root one TutorialScreen for each screen of the game that has something to
// explain, with that screen's name. Those on "DialogBoxes" may show over any screen.

#include "platform/base/Event.h"
#include "platform/scene/Component.h"

#include <string>
#include <string_view>
#include <vector>

class Animator;
class OptionalTutorial;
class ScrollingTutorial;
class TutorialStep;
class UITeamData;

class TutorialScreen : public Component {
public:
    CLASS_ENUM(AnimationDelayMode, None, Timer)
    COMPONENT(TutorialScreen, Component, animationDelayMode, animationDelay, dontAutoShowTutorialBranch)

    AnimationDelayMode animationDelayMode = AnimationDelayMode::None;
    float animationDelay = 0;                // seconds before its animator begins
    bool dontAutoShowTutorialBranch = false; // side branches only show when they are requested

    void CacheTutorialSteps(); // also hides them
    void Refresh();            // shows it, if it has steps
    void TurnOff();            // hides it once the closing animations of its steps are over
    const std::string& ScreenName() const;

    bool ContainsTutorial(int32_t inTutorialID) const { return GetTutorial(inTutorialID); }
    TutorialStep* GetTutorial(int32_t inTutorialID) const;
    ScrollingTutorial* GetScrollingTutorial() const;
    OptionalTutorial* GetOptionalTutorial() const;

protected:
    void Step() override;

private:
    bool AreChildrenStillActive() const;
    Routine WaitForChildrenBeforeClose();

    std::vector<Ref<TutorialStep>> mTutorialSteps;
    Ref<ScrollingTutorial> mScrollingTutorial;
    Ref<OptionalTutorial> mOptionalTutorial;
    Ref<Animator> mAnimator;
    float mAnimationDelayTimer = 0;
    bool mIsClosing = false;
};

class TutorialScreenHolder : public Component {
public:
    COMPONENT(TutorialScreenHolder, Component, teamData)
    std::vector<Ref<UITeamData>> teamData; // show the user's club

    void CacheTutorialScreens();
    const std::vector<Ref<TutorialScreen>>& GetScreens() const { return mTutorialScreens; }
    TutorialScreen* GetCurrentScreen() const; // null if the game's current screen has none
    TutorialScreen* GetDialogBoxHolder() const { return GetScreen("DialogBoxes"); }
    TutorialStep* GetTutorialByID(int32_t inID) const;
    std::string GetScreenNameForTutorial(int32_t inTutorialID) const; // empty if there is none
    void CloseAllTutorialScreens();                                   // except the current one
    void TurnOffEverything();

protected:
    void Created() override;

private:
    TutorialScreen* GetScreen(std::string_view inName) const;
    void OnScreenChange();

    std::vector<Ref<TutorialScreen>> mTutorialScreens;
    Subscription mScreenChange;
};
