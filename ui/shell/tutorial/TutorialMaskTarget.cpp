/*
 * Finds the element that a step of the tutorial frames and the control that it operates. Explicit
 * references win; without them the search goes up from the object that holds the target, so a
 * target placed inside a button needs no more than its id. Nothing is cached, so each call follows
 * the current hierarchy.
 */
#include "ui/shell/tutorial/TutorialMaskTarget.h"

#include "platform/scene/Object.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/Rectangle.h"
#include "platform/ui/Toggle.h"
#include "ui/framework/UIStagedScroll.h"

COMPONENT_TYPE(TutorialMaskTarget)
COMPONENT_TYPE(TutorialButtonMaskTarget)
COMPONENT_TYPE(OptionalTutorialMaskTarget)
COMPONENT_TYPE(OptionalTutorialButtonMaskTarget)

Rectangle& TutorialMaskTarget::GetTarget() const {
    return targetTransform ? *targetTransform : Rectangle::Of(GetObject());
}

Rectangle& TutorialButtonMaskTarget::GetTarget() const {
    const Control* control = targetTransform ? nullptr : GetObject().FindAbove<Control>();
    return control ? Rectangle::Of(control->GetObject()) : TutorialMaskTarget::GetTarget();
}

void TutorialButtonMaskTarget::OnTutorialEnabled(bool inIsEnabled) const {
    const auto& hook = inIsEnabled ? OnMaskEnabled : OnMaskDisabled;
    if (hook) hook();
}

Button* TutorialButtonMaskTarget::GetButton() const {
    return buttonToPress ? buttonToPress.Find() : GetObject().FindAbove<Button>();
}

Toggle* TutorialButtonMaskTarget::GetToggle() const {
    return toggleToPress ? toggleToPress.Find() : GetObject().FindAbove<Toggle>();
}

// A button is preferred to a toggle. Without either, the target counts as usable as soon as its
// element and the parents of that are active.
bool TutorialButtonMaskTarget::CanBeUsed() const {
    const Control* control = GetButton();
    if (!control) control = GetToggle();
    return GetTarget().GetObject().IsActiveWithParents() && (!control || control->CanBeUsed());
}
