#pragma once

#include "platform/scene/Component.h"

#include <vector>

class Button;

// The user's answer to a question of the match.
ENUM(UserInput, None = -1, Option1, Option2, Option3, WaitingOnInput)

class UIMatchScreenPlayerChoiceWidget : public Component {
public:
    COMPONENT(UIMatchScreenPlayerChoiceWidget, Component, buttons)
    std::vector<Ref<Button>> buttons; // by UserInput

    void Show();
    void Hide();

protected:
    void Created() override;

private:
    void OnButton(UserInput inInput);
};
