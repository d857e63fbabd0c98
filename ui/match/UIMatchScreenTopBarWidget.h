#pragma once

#include "ui/match/MatchScreen.h"

// The strip above the match: both clubs, the score and the clock.
class UIMatchScreenTopBarWidget : public UIBase {
public:
    COMPONENT(UIMatchScreenTopBarWidget, UIBase)

    void OnPanelChange(MatchScreen::Panel) {}
    void OnExitHalftime() {}
};
