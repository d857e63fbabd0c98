/*
 * Links a handle and a ScrollView both ways: a drag sets the view's position, and each late step
 * places the handle from that position.
 */
#include "platform/ui/ScrollBar.h"

#include "platform/base/Maths.h"

COMPONENT_TYPE(ScrollBar)

void ScrollBar::Dragged(const PointerEvent& inEvent) {
    if (!mView || !mHandle) return;
    const Rectangle& track = Rectangle::Of(GetObject());
    float half = mHandle->Height() / 2;
    Area own = track.Own();
    SetValue(
        Maths::InverseLerp(own.min.y + half, own.max.y - half, track.PointFromWorld(inEvent.position).y));
}

void ScrollBar::LateStep() {
    if (!mView || !mView->HasContent() || !mHandle) return;
    float length = std::max(1.0f, mView->Content().Height());
    float part = std::clamp(mView->Viewport().Height() / length, 0.08f, 1.0f);
    // The handle's middle keeps half the handle's length away from both ends.
    float middle = part / 2 + (1 - part) * Maths::Clamp01(Value());
    // A view of 300 on a content of 1200 gives part 0.25; at the top, the middle is 0.875 and the
    // anchors are 0.75 and 1.
    mHandle->SetAnchors({0, middle - part / 2}, {1, middle + part / 2});
    mHandle->SetOffsets({0, 0}, {0, 0});
    mHandle->GetObject().SetActive(part < 1);
}
