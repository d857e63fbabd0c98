/*
 * Makes an element invisible and deaf to the pointer through an OpacityGroup, which is added if
 * missing, while its object stays active. Setup runs once, on the first SetActive, and notes
 * whether the layout already ignored the element, so that showing it later doesn't put it into the
 * layout.
 */
#include "ui/framework/UIElementVAV.h"

#include "platform/scene/Object.h"
#include "platform/ui/Animator.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/LayoutGroup.h"

COMPONENT_TYPE(UIElementVAV)

void UIElementVAV::Setup() {
    if (std::exchange(mSetup, true)) return;
    mAnimator = GetObject().FindAllBelow<Animator>();
    const Object* parent = GetObject().Parent();
    if (parent && parent->Find<LayoutGroup>()) isAlreadyOff = Rectangle::Of(GetObject()).IgnoresLayout();
}

void UIElementVAV::SetActive(bool inValue) {
    Setup();
    auto* group = GetObject().Find<OpacityGroup>();
    OpacityGroup& opacity = group ? *group : GetObject().Add<OpacityGroup>();
    opacity.SetOpacity(inValue ? 1 : 0);
    opacity.SetReceivesPointer(inValue);
    for (auto& animator : mAnimator) {
        if (!animator) continue;
        animator->SetEnabled(inValue);
        // Only a change from hidden to shown restarts the animation.
        if (inValue && !mActive) animator->Reset();
    }
    if (!isAlreadyOff) Rectangle::Of(GetObject()).SetIgnoresLayout(!inValue);
    mActive = inValue;
}
