#pragma once

#include "platform/scene/Component.h"

// The statistics of both clubs.
class UIMatchOverviewWidget : public Component {
public:
    COMPONENT(UIMatchOverviewWidget, Component)

    void Setup(bool /*inIsMatchEnd*/) {}
};
