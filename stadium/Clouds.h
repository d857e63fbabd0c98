#pragma once
// Fair-weather clouds that drift by behind the stadium, low enough to be seen from the pitch. They throw no
// shadow.

#include "platform/draw/Renderer.h"

class Clouds : public Renderer {
public:
    COMPONENT(Clouds, Renderer, speed)

    float speed = 7; // metres a second, northwards

    void Draw(View& ioView) override;
};
