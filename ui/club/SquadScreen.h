#pragma once

#include "ui/framework/UIScreen.h"

// The squad. It has no pop-ups yet.
class SquadScreen : public UIScreen {
public:
    COMPONENT(SquadScreen, UIScreen, mainCanvasGroup, backgroundContainer)
    Ref<OpacityGroup> mainCanvasGroup; // fades behind a pop-up,
    Ref<Object> backgroundContainer;   // and this comes

    bool AnyPopupVisible() const { return false; }
    void HidePopups() {}
};
