#pragma once
// Marks a control of a screen for a step of the tutorial, by the step's id. By default it marks the control
// that contains it; a target that is only highlighted marks its own object:
//
//     <button text="10001478"><TutorialButtonMaskTarget tutorialId="1210045311"/></button>

#include "platform/scene/Component.h"

#include <functional>

class Button;
class Image;
class Rectangle;
class Toggle;
class UIStagedScroll;

// A target that is only highlighted.
class TutorialMaskTarget : public Component {
public:
    COMPONENT(TutorialMaskTarget, Component, tutorialId, targetTransform, spriteToSteal, scrollToMove,
              alternateScrollTarget)

    int32_t tutorialId = 0;
    Ref<Rectangle> targetTransform;       // the element to frame
    Ref<Image> spriteToSteal;             // shown in the frame
    Ref<UIStagedScroll> scrollToMove;     // scrolled until the target is visible,
    Ref<Rectangle> alternateScrollTarget; // or this element

    virtual Rectangle& GetTarget() const;
};

// A target that has to be pressed.
class TutorialButtonMaskTarget : public TutorialMaskTarget {
public:
    COMPONENT(TutorialButtonMaskTarget, TutorialMaskTarget, buttonToPress, toggleToPress, hitArea)

    Ref<Button> buttonToPress;
    Ref<Toggle> toggleToPress;
    Ref<Rectangle> hitArea; // the area that can be pressed; by default the whole target
    std::function<void()> OnMaskEnabled, OnMaskDisabled;

    Rectangle& GetTarget() const override;
    void OnTutorialEnabled(bool inIsEnabled) const;
    Button* GetButton() const;
    Toggle* GetToggle() const;
    bool CanBeUsed() const; // it is visible and not locked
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
