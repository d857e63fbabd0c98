#pragma once
// The bar below the match: what opens the panels of the match screen, and leads back and on from them.

#include "ui/match/MatchScreen.h"

class UIMatchScreenNavigationWidget : public UIBase {
public:
    COMPONENT(UIMatchScreenNavigationWidget, UIBase)

    void OnPanelChange(MatchScreen::Panel) {}
    // False while a goal is played again, unless they are forced on.
    bool SetContainersActive(bool inForceOn) { return inForceOn; }
};
