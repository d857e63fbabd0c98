#pragma once
// Flat elements in the 3D scene. They lie in the plane of the object's Transform, where one layout unit is
// one unit: scale the Transform to fit.

#include "platform/draw/FlatRenderer.h"

// Added to every Canvas whose space is World.
class WorldCanvas : public FlatRenderer {
public:
    COMPONENT(WorldCanvas, FlatRenderer)
    void Paint(Painter& outPainter) override;
};
