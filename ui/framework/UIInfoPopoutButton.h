#pragma once

#include "platform/base/Event.h"
#include "platform/scene/Component.h"

#include <string>

// The button of its object tells something in a few words.
class UIInfoPopoutButton : public Component {
public:
    COMPONENT(UIInfoPopoutButton, Component, text)
    std::string text; // in full letters, or the id of a text

    void OnClick();

protected:
    void Enabled() override;

private:
    Subscription mClick;
};
