#pragma once
// Base of what is drawn in a rectangle: images, labels, lines.

#include "platform/scene/Component.h"
#include "platform/ui/Rectangle.h"

class Graphic : public Component {
public:
    COMPONENT(Graphic, Component)

    // What the content asks for.
    virtual SizeWish Wish(Axis) { return {}; }
    // Layout groups must not stretch it.
    virtual bool HasOwnSize(Axis) const { return false; }
};
