#pragma once

#include "platform/base/Event.h"
#include "platform/ui/Control.h"
#include "platform/ui/Pointer.h"

class Button : public Control, public ClickHandler {
public:
    COMPONENT(Button, Control, mClick, mIsGuarded)

    Event<> onClick;
    // As if the player had pressed it, also while it is locked.
    void Click();

    // Of what spends something or gives it up. It takes no finger in its first moment, nor right after
    // another one was pressed: that was meant for what lay there before, such as the second of two quick
    // taps.
    void SetGuarded(bool inIsGuarded);

    void PointerClicked(const PointerEvent& inEvent) override;
    bool TakesTouch() const override;
    std::string FindProblem() const override;

protected:
    void Enabled() override;

private:
    std::string mClick; // a method of a component above, see platform/ui/Methods.h
    bool mIsGuarded = false;
    double mGuardedSince = 0; // real seconds
};
