/*
 * Calls onPress at the press and onRelease when the pointer lifts, or 1.6 seconds later if that
 * was a tap shorter than 0.4 seconds.
 */
#include "ui/club/UIHoldButton.h"

#include "platform/base/Clock.h"

COMPONENT_TYPE(UIHoldButton)

namespace {

constexpr double longestTap = 0.4;
constexpr float secondsAfterTap = 1.6f;

}

void UIHoldButton::PointerPressed(const PointerEvent&) {
    if (!CanBeUsed()) return;
    mPresses++;
    mPressedAt = Clock::RealSeconds();
    onPress();
}

void UIHoldButton::PointerReleased(const PointerEvent&) {
    if (Clock::RealSeconds() < mPressedAt + longestTap)
        StartRoutine(ReleaseLater(mPresses));
    else
        onRelease();
}

Routine UIHoldButton::ReleaseLater(int inPress) {
    co_await RealSeconds(secondsAfterTap);
    // A newer press has raised mPresses and must not be cut short.
    if (inPress == mPresses) onRelease();
}
