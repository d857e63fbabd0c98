#pragma once

#include "platform/base/Event.h"
#include "platform/scene/Component.h"

// Makes its element a square as large as fits into its parent, and no larger than wanted. It stands in the
// middle.
class KeepSquare : public Component {
public:
    COMPONENT(KeepSquare, Component, largest)
    float largest = 10000;

protected:
    void Enabled() override;
    void Disabled() override { mOnResize.End(); }

private:
    void Follow();

    Subscription mOnResize;
};
