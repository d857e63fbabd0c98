#pragma once

#include "platform/base/Event.h"
#include "platform/ui/Control.h"
#include "platform/ui/Pointer.h"

class Button : public Control, public ClickHandler {
public:
    COMPONENT(Button, Control, mClick, mIsGuarded, mIsStrict)

    Event<> onClick;
    // The same as a press by the user, but it also works while the button is disabled.
    void Click();

    // For buttons that spend something or give it up: ignores accidental taps, see Pointers::TakesTouch.
    void SetGuarded(bool inIsGuarded);
    // False: only ignores quick taps. For buttons that cost nothing and that practised users press often.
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
