#pragma once

#include "platform/scene/Component.h"

class Animator;

// Hides an element without deactivating it. The layout around it closes the gap.
class UIElementVAV : public Component {
public:
    COMPONENT(UIElementVAV, Component)

    void SetActive(bool inValue);

private:
    void Setup();

    std::vector<Ref<Animator>> mAnimator;
    bool isAlreadyOff = true; // the layout never counted it
    bool mSetup = false;
    bool mActive = false;
};

// Rooms for a notch that this device doesn't have.
class iPhoneXSpacerController : public Component {
public:
    COMPONENT(iPhoneXSpacerController, Component, spacerObjects)
    std::vector<Ref<Object>> spacerObjects;

protected:
    void Started() override;
};
