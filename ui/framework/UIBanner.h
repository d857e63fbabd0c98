#pragma once

#include "platform/scene/Component.h"
#include "platform/ui/Pointer.h"

// On the panel of a notice that goes by itself: swiped up it goes at once. What lies around it stays in
// reach.
class UIBanner : public Component, public DragHandler {
public:
    static constexpr const char* outState = "pushnotifationTransOut"; // of the panel's animation

    COMPONENT(UIBanner, Component)

    void Dragged(const PointerEvent&) override {}
    void DragEnded(const PointerEvent& inEvent) override;
};
