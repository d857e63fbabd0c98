#pragma once

#include "platform/scene/Component.h"

class Button;
class Label;

// The offer to sign in with Facebook, and the reward for it. Hidden once the user has signed in, and if this
// sign-in is switched off.
class UIFacebookWidget : public Component {
public:
    COMPONENT(UIFacebookWidget, Component, loginButton, loginContainer, loginRewardLabel)
    Required<Button> loginButton;
    Required<Object> loginContainer;
    Ref<Label> loginRewardLabel;

    void Setup();

protected:
    void Created() override;
    void Enabled() override { Setup(); }
};
