#pragma once

#include "platform/scene/Component.h"

// A part of a screen, of the navigation bars or of another widget. Its owner calls these functions.
class UIBase : public Component {
public:
    COMPONENT(UIBase, Component)

    virtual void OnStart() {}
    virtual void OnEnter() {}
    virtual void OnExit() {}
    virtual void OnUpdate() {} // each frame while the screen is the current one
};

// Locks a control for as long as the tutorial needs it.
class TutorialBlocker : public Component {
public:
    COMPONENT(TutorialBlocker, Component)

    virtual void Setup() = 0;
    virtual void OnUpdate() = 0;
};

// A help text beside a label, prepared whenever its screen is entered.
class HelpEntry : public Component {
public:
    COMPONENT(HelpEntry, Component)

    virtual void OnEnter() = 0;
    virtual bool Close() { return false; } // returns whether it was open
};
