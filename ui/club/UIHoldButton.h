#pragma once

#include "platform/ui/Button.h"

// A button that does something for as long as it is held.
class UIHoldButton : public Button, public PressHandler {
public:
    COMPONENT(UIHoldButton, Button)

    Event<> onPress, onRelease;

    void PointerPressed(const PointerEvent&) override {
        if (CanBeUsed()) onPress();
    }
    void PointerReleased(const PointerEvent&) override { onRelease(); }
};
