#pragma once
// Clouds that drift around the stadium, low enough to be seen from the pitch. The shadows
// that drift over it come from WeatherController.

#include "platform/draw/Renderer.h"

class Clouds : public Renderer {
public:
    COMPONENT(Clouds, Renderer, speed, overcast)

    float speed = 7;    // metres a second
    float overcast = 0; // at 1 they have closed up to a grey wall

    void Draw(View& ioView) override;
};
