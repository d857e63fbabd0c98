#pragma once

#include "platform/scene/Component.h"

#include <vector>

class Button;

// An answer of the user to what the match asks him.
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
