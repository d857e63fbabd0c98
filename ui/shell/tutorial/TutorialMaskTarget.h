#pragma once
// Marks a control of a screen for a step of the tutorial, by the step's id. Without more it means the control
// that it lies in, or, to be looked at, its own object:
//
//     <button text="10001478"><TutorialButtonMaskTarget tutorialId="1210045311"/></button>

#include "platform/scene/Component.h"

#include <functional>

class Button;
class Image;
class Rectangle;
class Toggle;
class UIStagedScroll;

// To be looked at.
class TutorialMaskTarget : public Component {
public:
    COMPONENT(TutorialMaskTarget, Component, tutorialId, targetTransform, spriteToSteal, scrollToMove,
              alternateScrollTarget)

    int32_t tutorialId = 0;
    Ref<Rectangle> targetTransform;       // what is framed
    Ref<Image> spriteToSteal;             // shown in the frame
    Ref<UIStagedScroll> scrollToMove;     // until the target can be seen,
    Ref<Rectangle> alternateScrollTarget; // or this

    virtual Rectangle& GetTarget() const;
};

// To be pressed.
class TutorialButtonMaskTarget : public TutorialMaskTarget {
public:
    COMPONENT(TutorialButtonMaskTarget, TutorialMaskTarget, buttonToPress, toggleToPress, hitArea)

    Ref<Button> buttonToPress;
    Ref<Toggle> toggleToPress;
    Ref<Rectangle> hitArea; // where to press; by default all of it
    std::function<void()> OnMaskEnabled, OnMaskDisabled;

    Rectangle& GetTarget() const override;
    void OnTutorialEnabled(bool inIsEnabled) const;
    Button* GetButton() const;
    Toggle* GetToggle() const;
    bool CanBeUsed() const; // it is seen, and not locked
};

// The same for the explanations that are shown once.
class OptionalTutorialMaskTarget : public TutorialMaskTarget {
public:
    COMPONENT(OptionalTutorialMaskTarget, TutorialMaskTarget)
};

class OptionalTutorialButtonMaskTarget : public TutorialButtonMaskTarget {
public:
    COMPONENT(OptionalTutorialButtonMaskTarget, TutorialButtonMaskTarget)
};
