#pragma once

#include "platform/scene/Object.h"

class Rectangle;

// Goes round a trophy that stands at its parent's place, and shows it in the room that its display has.
class TrophyCamera : public Component {
public:
    COMPONENT(TrophyCamera, Component, distance, height, lookAt, swing, period, startDistance, startHeight,
              arrival, backdrop)

    float distance = 4; // as the next two, in metres
    float height = 1;
    float lookAt = 0.3f;
    float swing = 35;  // degrees to both sides; 360 is all the way round, and on
    float period = 24; // seconds
    // It may begin elsewhere, and arrive after so many seconds.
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
