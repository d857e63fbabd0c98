#include "platform/ui/Button.h"

#include "platform/base/Clock.h"
#include "platform/ui/Methods.h"

#include <cmath>

COMPONENT_TYPE(Button)

static double lastClick = -1; // of any button, in real seconds

void Button::Click() {
    onClick();
    if (!mClick.empty()) Methods::Call(GetObject(), mClick);
}

void Button::PointerClicked(const PointerEvent&) {
    if (!CanBeUsed()) return;
    lastClick = Clock::RealSeconds();
    Click();
}

void Button::Enabled() {
    Control::Enabled();
    mGuardedSince = Clock::RealSeconds();
}

void Button::SetGuarded(bool inIsGuarded) {
    if (inIsGuarded && !mIsGuarded) mGuardedSince = Clock::RealSeconds(); // it was free until now
    mIsGuarded = inIsGuarded;
}

bool Button::TakesTouch() const {
    constexpr double longestPause = 0.4; // seconds between two taps that mean the same
    auto isLongAgo = [](double time) { return std::abs(Clock::RealSeconds() - time) >= longestPause; };
    return !mIsGuarded || (isLongAgo(mGuardedSince) && isLongAgo(lastClick));
}

std::string Button::FindProblem() const {
    if (!mClick.empty() && !Methods::FindOwner(GetObject(), mClick))
        return fmt::format("click: no class above has a method '{}'", mClick);
    return Control::FindProblem();
}
