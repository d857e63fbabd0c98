#pragma once
// In these the user manages his team during a match. So far they are what the match screen and its bar know
// of them: nothing can be changed yet, and half time goes on at a press.

#include "platform/base/Enum.h"
#include "platform/scene/Component.h"

#include <cstdint>

class Team;
class UIMatchOverviewWidget;

class UIMatchScreenSquadWidget : public Component {
public:
    COMPONENT(UIMatchScreenSquadWidget, Component)

    void OnEnter(Team&) {}
    void OnOpen() {}
    void OnUpdate() {}
    bool OnCancelChanges() { return false; } // true: there were some, and the panel stays open
    void OnApplyChanges() {}
};

class UIMatchScreenPlayingStyleWidget : public Component {
public:
    COMPONENT(UIMatchScreenPlayingStyleWidget, Component)

    void OnEnter(Team&) {}
    void OnOpen() {}
    void OnUpdate() {}
    bool OnCancelChanges() { return false; }
    void OnApplyChanges() {}
};

class UIMatchScreenPenaltyPanel : public Component {
public:
    COMPONENT(UIMatchScreenPenaltyPanel, Component)

    void Setup() {}
};

class UIMatchScreenHalftimeWidget : public Component {
public:
    CLASS_ENUM(State, None = -1, HalfTimeAction, Regular, HalfTimeReveal, SquadPanel)
    COMPONENT(UIMatchScreenHalftimeWidget, Component, overviewWidget)

    Ref<UIMatchOverviewWidget> overviewWidget;

    void OnEnter() {}
    void OnEnterHalftime();
    void OnUpdate();
    void OnExitHalftime() {}
    void OnReadyButton();
    void OnBackButton() {}

    void SetState(State inState);
    State GetState() const { return mState; }

private:
    State mState = State::None;
};
