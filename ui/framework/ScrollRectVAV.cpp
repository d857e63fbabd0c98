/*
 * Lengthens the vertical way of a drag before ScrollView handles it.
 */
#include "ui/framework/ScrollRectVAV.h"

COMPONENT_TYPE(ScrollRectVAV)

void ScrollRectVAV::DragStarted(const PointerEvent& inEvent) {
    ScrollView::DragStarted(inEvent);
    mPreviousHeight = inEvent.position.y;
    onStartDrag();
}

void ScrollRectVAV::Dragged(const PointerEvent& inEvent) {
    PointerEvent event = inEvent;
    // Comes on top of the finger's own way: at a multiplier of 1, 10 becomes 20.
    event.position.y += (event.position.y - mPreviousHeight) * yDragMultiplier;
    ScrollView::Dragged(event);
}

void ScrollRectVAV::DragEnded(const PointerEvent& inEvent) {
    ScrollView::DragEnded(inEvent);
    onEndDrag();
}
