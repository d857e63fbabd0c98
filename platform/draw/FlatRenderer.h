#pragma once
// Flat elements in the world: they lie in the plane z = 0 of their object, one unit to a pixel.

#include "platform/draw/Renderer.h"

class FlatRenderer : public Renderer {
public:
    COMPONENT(FlatRenderer, Renderer, isOnTop)

    bool isOnTop = false; // drawn over everything, even what is nearer

    virtual void Paint(Painter&) {}

    void Draw(View& ioView) override;
};
