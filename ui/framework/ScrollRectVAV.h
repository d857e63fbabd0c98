#pragma once

#include "platform/ui/ScrollView.h"

// A list that tells when it is dragged, and runs ahead of the finger.
class ScrollRectVAV : public ScrollView {
public:
    COMPONENT(ScrollRectVAV, ScrollView, yDragMultiplier)
    float yDragMultiplier = 1; // so much further than the finger

    Event<> onStartDrag, onEndDrag;
    bool IsDragging() const { return IsDragged(); }

    void DragStarted(const PointerEvent& inEvent) override;
    void Dragged(const PointerEvent& inEvent) override;
    void DragEnded(const PointerEvent& inEvent) override;

private:
    float mPreviousHeight = 0; // of the finger when the drag began
};
