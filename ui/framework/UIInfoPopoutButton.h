#pragma once

#include "platform/base/Event.h"
#include "platform/scene/Component.h"

#include <string>

// Shows a short message when the button of its object is pressed.
class UIInfoPopoutButton : public Component {
public:
    COMPONENT(UIInfoPopoutButton, Component, text)
    std::string text; // the message itself, or the id of a text

    void OnClick();

protected:
    void Enabled() override;

private:
    Subscription mClick;
};
