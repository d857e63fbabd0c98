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
