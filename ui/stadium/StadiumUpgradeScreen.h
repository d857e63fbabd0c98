#pragma once

#include "ui/framework/UIScreen.h"

// Where stands are built. Nothing can be chosen yet.
class StadiumUpgradeScreen : public UIScreen {
public:
    COMPONENT(StadiumUpgradeScreen, UIScreen)

    void Revert() {} // a choice that was not confirmed
};
