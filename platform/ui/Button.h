#pragma once

#include "platform/base/Event.h"
#include "platform/ui/Control.h"
#include "platform/ui/Pointer.h"

class Button : public Control, public ClickHandler {
public:
    COMPONENT(Button, Control, mClick)

    Event<> onClick;
    // As if the player had pressed it, also while it is locked.
    void Click();

    void PointerClicked(const PointerEvent& inEvent) override;
    std::string FindProblem() const override;

private:
    std::string mClick; // a method of a component above, see platform/ui/Methods.h
};
