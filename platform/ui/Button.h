#pragma once

#include "platform/base/Event.h"
#include "platform/ui/Control.h"
#include "platform/ui/Pointer.h"

class Button : public Control, public ClickHandler {
public:
    COMPONENT(Button, Control)

    Event<> onClick;
    // As if the player had pressed it, also while it is locked.
    void Click() { onClick(); }

    void PointerClicked(const PointerEvent& inEvent) override;
};
