#pragma once
// Flat elements in the 3D scene. They lie in the plane of the object's Transform, one layout unit to one of
// its own: scale the Transform to fit.

#include "platform/draw/FlatRenderer.h"

// Comes with every Canvas whose space is the world.
class WorldCanvas : public FlatRenderer {
public:
    COMPONENT(WorldCanvas, FlatRenderer)
    void Paint(Painter& outPainter) override;
};

// Keeps 3D objects below a flat element where the element lies: figures that follow their markers.
class StandsOnCanvas : public Component {
public:
    COMPONENT(StandsOnCanvas, Component)
    void Follow(); // at once

protected:
    void LateStep() override { Follow(); }
};
