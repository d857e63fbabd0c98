#pragma once

#include "backend/GameStateUserData.h"
#include "platform/scene/Component.h"

// A part of the settings, shown only where it makes sense.
class OptionsPanelWidget : public Component {
public:
    COMPONENT(OptionsPanelWidget, Component, showOptionInState)
    std::vector<GameStateKind> showOptionInState;

    // Called whenever the settings are entered. An override must call the function of the base first.
    virtual void Setup();
};
