/*
 * Moves a sectioned list to a target position, which SetTarget derives from a section. A pressed
 * button sets the target directly; after a drag, LateStep waits for the release and lets
 * ReadjustTabs choose it. LateStep then moves the list a little each frame and calls the section's
 * method on arrival.
 */
#include "ui/framework/MultiScreenToggleController.h"

#include "platform/base/Clock.h"
#include "platform/base/Maths.h"
#include "platform/ui/Button.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Methods.h"
#include "platform/ui/Rectangle.h"
#include "platform/ui/ScrollView.h"
#include "ui/framework/UIManager.h"

#include <algorithm>
#include <glm/geometric.hpp>

RECORD_TYPE(MultiScreenToggleController::ToggleData)
COMPONENT_TYPE(MultiScreenToggleController)

void MultiScreenToggleController::Started() {
    scrollrect->onMove.ListenAlways([this](glm::vec2) { OnScrollRectChanged(); });
    // Starting where the list already is keeps LateStep still until a target is chosen.
    mTargetScroll = scrollrect->Position().y;
    // The handler keeps a reference into the vector, so toggles must not be resized after this.
    for (ToggleData& toggle : toggles)
        if (toggle.button) toggle.button->onClick.ListenAlways([this, &toggle] { SetTarget(toggle); });
}

void MultiScreenToggleController::OnScrollRectChanged() {
    // The list also moves by itself, and keeps gliding after the finger has left.
    if (!mIsAutoScrolling && UIManager::IsPlayerInteractingWithUI()) mIsInteracting = true;
}

void MultiScreenToggleController::SetTarget(const ToggleData& inTarget) {
    mOnTargetReached = inTarget.onTabReached;
    float middle = inTarget.target->LocalPosition().y + inTarget.target->Height() * 0.5f;
    // Position 1 is the top: a middle of -500 in a content 2000 high gives 0.75. The section's
    // target has to be set.
    mTargetScroll = 1 - std::abs(middle) / scrollrect->Content().Height();
}

glm::vec2 MultiScreenToggleController::GetScreenCenter() { return Canvas::ScreenSize() * 0.5f; }

void MultiScreenToggleController::ReadjustTabs() {
    auto distance = [](const ToggleData& toggle) {
        // A toggle without a section loses to any that has one. If none has, the check of
        // nearest->target below catches it.
        return toggle.target ? glm::distance(toggle.target->Position(), GetScreenCenter()) : INFINITY;
    };
    auto nearest = std::min_element(toggles.begin(), toggles.end(),
                                    [&](auto& a, auto& b) { return distance(a) < distance(b); });
    if (nearest != toggles.end() && nearest->target) SetTarget(*nearest);
}

void MultiScreenToggleController::LateStep() {
    mIsAutoScrolling = false;
    if (mIsInteracting) {
        if (UIManager::IsPlayerInteractingWithUI()) return;
        mIsInteracting = false;
        ReadjustTabs();
    }
    glm::vec2 position = scrollrect->Position();
    if (position.y == mTargetScroll) return;
    mIsAutoScrolling = true;
    // At most one whole scroll range per second.
    position.y = Maths::MoveTowards(position.y, mTargetScroll, Clock::FrameSeconds());
    bool isThere = std::abs(position.y - mTargetScroll) <= 0.01f;
    if (isThere) position.y = mTargetScroll;
    // Left-over speed would pull against the movement.
    scrollrect->SetVelocity({0, 0});
    scrollrect->SetPosition(position);
    if (!isThere) return;
    // The actual position: near its ends the list may stop earlier.
    mTargetScroll = scrollrect->Position().y;
    // Called once per arrival, because the target now equals the position and the next LateStep
    // returns early.
    if (!mOnTargetReached.empty()) Methods::Call(GetObject(), mOnTargetReached);
}
