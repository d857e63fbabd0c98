#pragma once

#include "platform/ui/ScrollView.h"

// A list that reports when it is dragged, and can move further than the finger.
class ScrollRectVAV : public ScrollView {
public:
    COMPONENT(ScrollRectVAV, ScrollView, yDragMultiplier)
    float yDragMultiplier = 1; // how many times further than the finger

    Event<> onStartDrag, onEndDrag;
    bool IsDragging() const { return IsDragged(); }

    void DragStarted(const PointerEvent& inEvent) override;
    void Dragged(const PointerEvent& inEvent) override;
    void DragEnded(const PointerEvent& inEvent) override;

private:
    float mPreviousHeight = 0; // of the finger when the drag began
};
