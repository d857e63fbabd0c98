#pragma once

#include "platform/base/Event.h"
#include "platform/ui/Control.h"
#include "platform/ui/Pointer.h"

class Button : public Control, public ClickHandler {
public:
    COMPONENT(Button, Control, mClick, mIsGuarded, mIsStrict)

    Event<> onClick;
    // As if the player had pressed it, also while it is locked.
    void Click();

    // Of what spends something or gives it up: no finger presses it by mistake, see Pointers::TakesTouch.
    void SetGuarded(bool inIsGuarded);
    // Off: only quick taps are kept off. For what costs nothing, and is pressed often by who knows the way.
    void SetStrict(bool inIsStrict) { mIsStrict = inIsStrict; }

    void PointerClicked(const PointerEvent& inEvent) override;
    std::optional<Guard> GetGuard() const override;
    std::string FindProblem() const override;

protected:
    void Enabled() override;

private:
    std::string mClick; // a method of a component above, see platform/ui/Methods.h
    bool mIsGuarded = false;
    bool mIsStrict = true;
    double mGuardedSince = 0; // game seconds
};
