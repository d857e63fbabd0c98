#pragma once

#include "platform/scene/Component.h"

// The panel of the final whistle.
class UIMatchEventEntryFullTime : public Component {
public:
    COMPONENT(UIMatchEventEntryFullTime, Component)

    void Setup() {}
    bool AreAnimationsComplete() { return true; } // a press completes them
};
