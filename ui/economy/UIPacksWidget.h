#pragma once

#include "platform/scene/Component.h"

class Button;
class Label;

// The packs that wait to be opened, with the way to the best one.
class UIPacksWidget : public Component {
public:
    COMPONENT(UIPacksWidget, Component, button, claimContainer, claimLabel)

    Required<Button> button;
    Required<Object> claimContainer;
    Required<Label> claimLabel;

    void Setup();

protected:
    void Created() override;
};
