#pragma once

#include "platform/scene/Component.h"

class Button;
class Label;

// The offer to sign in with Facebook, and what that brings. Hidden for who has, and where there is no such
// sign-in.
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
