#pragma once
// Flat elements in the world: they lie in the plane z = 0 of their object, one unit to a pixel.

#include "platform/draw/Renderer.h"

class FlatRenderer : public Renderer {
public:
    COMPONENT(FlatRenderer, Renderer, isOnTop)

    bool isOnTop = false; // even of what stands before it

    virtual void Paint(Painter&) {}

    void Draw(View& ioView) override;
};
