#pragma once

#include "ui/framework/UIScreen.h"

class StoreScreen : public UIScreen {
public:
    CLASS_ENUM(Mode, None = -1, Money, Influence, Packs, VIP)

    COMPONENT(StoreScreen, UIScreen)

    // From any screen, to one of its sections; back leads there again.
    static void Open(Mode inMode);
    void SetStoreScrollTarget(Mode inMode) { mScrollTarget = inMode; }

private:
    Mode mScrollTarget = Mode::None;
};
