/*
 * Passes a click on to the subscribers of onClick and then to the method named in mClick, and
 * keeps the time from which a guard counts.
 */
#include "platform/ui/Button.h"

#include "platform/base/Clock.h"
#include "platform/ui/Methods.h"

COMPONENT_TYPE(Button)

void Button::Click() {
    onClick();
    if (!mClick.empty()) Methods::Call(GetObject(), mClick);
}

void Button::PointerClicked(const PointerEvent&) {
    if (CanBeUsed()) Click();
}

void Button::Enabled() {
    Control::Enabled();
    mGuardedSince = Clock::GameSeconds();
}

void Button::SetGuarded(bool inIsGuarded) {
    // Only the change from off to on restarts the time; setting it again while guarded doesn't.
    if (inIsGuarded && !mIsGuarded) mGuardedSince = Clock::GameSeconds(); // as if it had only just appeared
    mIsGuarded = inIsGuarded;
}

std::optional<ClickHandler::Guard> Button::GetGuard() const {
    // Without a value, the button has no guard.
    return mIsGuarded ? std::optional(Guard{mGuardedSince, mIsStrict}) : std::nullopt;
}

std::string Button::FindProblem() const {
    if (!mClick.empty() && !Methods::FindOwner(GetObject(), mClick))
        return fmt::format("click: no class above has a method '{}'", mClick);
    return Control::FindProblem();
}
