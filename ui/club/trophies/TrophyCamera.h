#pragma once

#include "platform/scene/Object.h"

class Rectangle;

// Moves around a trophy at the position of its parent, and fits it into the part of the screen that its
// display has.
class TrophyCamera : public Component {
public:
    COMPONENT(TrophyCamera, Component, distance, height, lookAt, swing, period, startDistance, startHeight,
              arrival, backdrop)

    float distance = 4; // as the next two, in metres
    float height = 1;
    float lookAt = 0.3f;
    float swing = 35;  // degrees to both sides; 360: keeps going all the way round
    float period = 24; // seconds
    // It may start elsewhere, and takes `arrival` seconds to get to its distance and height.
    float startDistance = 0;
    float startHeight = 0;
    float arrival = 0;
    Ref<Object> backdrop; // always behind the trophy

protected:
    void Enabled() override;
    void LateStep() override;

private:
    void FitInto(const Rectangle& inRoom);

    float mSeconds = 0;
};
