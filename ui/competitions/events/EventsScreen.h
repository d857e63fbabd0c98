#pragma once

#include "ui/framework/UIScreen.h"

// The tournaments that come and go. There are none yet.
class EventsScreen : public UIScreen {
public:
    COMPONENT(EventsScreen, UIScreen)

    static void EnterPostMatchScreen() {}
};
