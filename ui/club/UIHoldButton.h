#pragma once

#include "platform/ui/Button.h"

// A button that does something for as long as it is held, and for a moment if it is only tapped.
class UIHoldButton : public Button, public PressHandler {
public:
    COMPONENT(UIHoldButton, Button)

    Event<> onPress, onRelease;

    void PointerPressed(const PointerEvent&) override;
    void PointerReleased(const PointerEvent&) override;

private:
    Routine ReleaseLater(int inPress);

    int mPresses = 0;
    double mPressedAt = 0; // real seconds
};
