#pragma once

#include "platform/scene/Component.h"
#include "platform/ui/Pointer.h"

// On the panel of a notice that closes by itself: a swipe up closes it at once. Everything around it can
// still be tapped.
class UIBanner : public Component, public DragHandler {
public:
    static constexpr const char* outState = "pushnotifationTransOut"; // of the panel's animation

    COMPONENT(UIBanner, Component)

    void Dragged(const PointerEvent&) override {}
    void DragEnded(const PointerEvent& inEvent) override;
};
