/*
 * Glides a horizontal strip until a given rectangle is in the middle of the view. SetTarget notes
 * both ends of the way and Step moves the content along it; a drag breaks the glide off. mTimer
 * also serves as the state: below animTime a glide is running.
 */
#include "ui/economy/StoreScreenScroll.h"

#include "platform/base/Clock.h"
#include "ui/framework/EasingUtility.h"

#include <algorithm>

COMPONENT_TYPE(StoreScreenScroll)

void StoreScreenScroll::Created() { mDefaultElasticity = scrollRect->Elasticity(); }

// Adds to the present offset the shift that centres the target. In a view from 0 to 400, with a
// strip 1000 wide at its start, start is 0 and hidden is 600: a target centred at 900 would need
// 200 - 900 = -700 and gets -600.
float StoreScreenScroll::GetTargetXPosition(const Rectangle& inTarget) const {
    const Rectangle &view = scrollRect->Viewport(), &content = scrollRect->Content();
    float now = content.Offset().x;
    float way = view.Own().Centre().x - view.PointFromWorld(inTarget.PointToWorld(inTarget.Own().Centre())).x;
    // Neither end of the strip comes away from the edge of the view.
    float start = view.Own().min.x - view.PointFromWorld(content.PointToWorld(content.Own().min)).x;
    float hidden = content.Width() - view.Width();
    return now + (hidden > 0 ? std::clamp(way, start - hidden, start) : start);
}

bool StoreScreenScroll::WillScrollToTarget(const Rectangle& inTarget) const {
    return std::abs(GetTargetXPosition(inTarget) - scrollRect->Content().Offset().x) > 1;
}

void StoreScreenScroll::SetTarget(const Rectangle& inTarget) {
    Rectangle::LayOutAll(); // elements beside the strip may just have grown
    // A running glide is replaced even if the strip is just passing the new target, or it would go
    // on to the old one.
    if (!IsAnimating() && !WillScrollToTarget(inTarget)) return;
    mInitialPosition = scrollRect->Content().Offset().x;
    mTargetPosition = GetTargetXPosition(inTarget);
    mTimer = 0;
    scrollRect->SetVelocity({0, 0});
    scrollRect->SetElasticity(0);
}

void StoreScreenScroll::SetStage(size_t inStage) {
    if (inStage < stages.size() && stages[inStage]) SetTarget(*stages[inStage]);
}

void StoreScreenScroll::ResetStoreScroll() {
    mTimer = animTime;
    // Step returns early once the timer is full, so the elasticity that SetTarget took away must
    // be given back here.
    scrollRect->SetElasticity(mDefaultElasticity);
    scrollRect->SetPosition({0, scrollRect->Position().y});
    scrollRect->SetVelocity({0, 0});
}

void StoreScreenScroll::Step() {
    if (!IsAnimating()) return;
    mTimer = scrollRect->IsDragged() ? animTime : mTimer + Clock::UnscaledFrameSeconds();
    if (!IsAnimating()) scrollRect->SetElasticity(mDefaultElasticity);
    if (scrollRect->IsDragged()) return;
    float x = EasingUtility::EaseByType(EasingUtility::Easing::OutCubic, mInitialPosition, mTargetPosition,
                                        mTimer / animTime);
    scrollRect->Content().SetOffset({x, scrollRect->Content().Offset().y});
}
