#pragma once
// The boards around the pitch: they change their colours together, in turn, while a match is on, and are
// plain at other times.

#include "platform/base/Colour.h"
#include "platform/base/Fields.h"
#include "platform/scene/Component.h"

class SponsorController : public Component {
public:
    COMPONENT(SponsorController, Component, colors, pauseInterval, transitionTime)

    std::vector<Colour> colors;
    float pauseInterval = 1, transitionTime = 0.5f; // seconds; the transition is the end of the pause

protected:
    void Step() override;
    void Disabled() override;

private:
    double mAnimationTimer = 0; // when the next colour is there
    size_t currentIndex = 0;
};
