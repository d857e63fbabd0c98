#pragma once

#include "backend/GameStateUserData.h"
#include "platform/scene/Component.h"

// A part of the settings, shown only where it makes sense.
class OptionsPanelWidget : public Component {
public:
    COMPONENT(OptionsPanelWidget, Component, showOptionInState)
    std::vector<GameStateKind> showOptionInState;

    // Whenever the settings are entered. Who overrides it calls the base's first.
    virtual void Setup();
};
