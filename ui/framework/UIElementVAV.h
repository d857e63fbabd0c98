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
    bool isAlreadyOff = true; // the layout ignores it in any case
    bool mSetup = false;
    bool mActive = false;
};
