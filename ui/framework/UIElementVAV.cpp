#include "ui/framework/UIElementVAV.h"

#include "platform/ui/Animator.h"
#include "platform/ui/LayoutGroup.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UIElementVAV)
COMPONENT_TYPE(iPhoneXSpacerController)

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
        if (inValue && !mActive) animator->Reset();
    }
    if (!isAlreadyOff) Rectangle::Of(GetObject()).SetIgnoresLayout(!inValue);
    mActive = inValue;
}

void iPhoneXSpacerController::Started() { GameUtility::SetActive(spacerObjects, false); }
