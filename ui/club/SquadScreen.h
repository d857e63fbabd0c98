#pragma once

#include "ui/framework/UIScreen.h"

// The squad. It has no pop-ups yet.
class SquadScreen : public UIScreen {
public:
    COMPONENT(SquadScreen, UIScreen)

    bool AnyPopupVisible() const { return false; }
    void HidePopups() {}
};
