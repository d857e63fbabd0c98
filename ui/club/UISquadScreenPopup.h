#pragma once

#include "platform/scene/Component.h"

// Base of the pop-ups in the scene of the squad screen, which is hidden behind them. In other scenes they
// only open and close.
class UISquadScreenPopup : public Component {
public:
    COMPONENT(UISquadScreenPopup, Component)

    virtual void Show();
    virtual void Hide();
    bool IsVisible() const;
};
