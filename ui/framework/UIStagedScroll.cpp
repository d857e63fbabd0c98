/*
 * Scrolls a list to an offset over a fixed time along an eased curve. SetTarget turns an element
 * into an offset, limits it and restarts the timer; Step then moves the content in each frame
 * until the timer runs out. The list has no elasticity during the move.
 */
#include "ui/framework/UIStagedScroll.h"

#include "platform/base/Clock.h"
#include "ui/framework/EasingUtility.h"
#include "ui/framework/UILayout.h"

#include <glm/common.hpp>

COMPONENT_TYPE(UIStagedScroll)

void UIStagedScroll::Created() { mDefaultElasticity = scrollRect->Elasticity(); }

void UIStagedScroll::Reset() {
    scrollRect->SetPosition({0, 1});
    scrollRect->SetVelocity({0, 0});
}

void UIStagedScroll::SetTarget(const Rectangle& inTarget) {
    // Laid out first, so that the target is measured against current sizes.
    Rectangle::Of(scrollRect->GetObject()).LayOut();
    SetTarget(GameUtility::GetScrollRectTargetPosition(inTarget, *scrollRect, GameUtility::AnchorType::Y,
                                                       GameUtility::AnchorLocation::Top));
}

void UIStagedScroll::SetTarget(glm::vec2 inPosition) {
    glm::vec2 hidden =
        glm::max(scrollRect->Content().Size() - Rectangle::Of(scrollRect->GetObject()).Size(), glm::vec2(0));
    // The target can't pass the end: with content of 1000 in a view of 600, a target of 700
    // becomes 400. An axis on which everything fits gets 0.
    for (int axis : {0, 1})
        mTargetPosition[axis] = hidden[axis] > 0 ? std::min(hidden[axis], inPosition[axis]) : 0;
    mInitialPosition = scrollRect->Content().Offset();
    mTimer = 0;
    scrollRect->SetVelocity({0, 0});
    scrollRect->SetElasticity(0);
}

float UIStagedScroll::GetTargetYPosition(const Rectangle& inTarget) const {
    float hidden = scrollRect->Content().Height() - Rectangle::Of(scrollRect->GetObject()).Height();
    if (hidden <= 0) return 0;
    return std::min(hidden, GameUtility::GetScrollRectTargetPosition(inTarget, *scrollRect,
                                                                     GameUtility::AnchorType::Y,
                                                                     GameUtility::AnchorLocation::Top)
                                .y);
}

bool UIStagedScroll::WillScrollDownToTarget(const Rectangle& inTarget) const {
    return GetTargetYPosition(inTarget) - scrollRect->Content().Offset().y > 1;
}

void UIStagedScroll::Step() {
    if (!IsAnimating()) return;
    mTimer += Clock::UnscaledFrameSeconds();
    float share = EasingUtility::EaseByType(EasingUtility::Easing::InOutCubic, 0, 1, mTimer / animTime);
    scrollRect->Content().SetOffset(mInitialPosition + (mTargetPosition - mInitialPosition) * share);
    // Reached only in the frame that ends the move. The value dates from Created, so a new target
    // during a move can't replace it with 0.
    if (!IsAnimating()) scrollRect->SetElasticity(mDefaultElasticity);
}
