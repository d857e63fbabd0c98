#pragma once

#include "platform/base/Event.h"
#include "platform/scene/Component.h"

// Makes its element the largest centred square that fits into its parent, but no larger than `largest`.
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
