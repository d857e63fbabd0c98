/*
 * Tests boxes against a camera's view, and keeps the list of renderers that cameras go through.
 */
#include "platform/draw/Renderer.h"

COMPONENT_TYPE(Renderer)

bool View::CanSee(const Mesh::Bounds& inBounds, const glm::mat4& inPlace) const {
    glm::mat4 matrix = toClip * inPlace;
    int beyond[6] = {};
    for (int corner = 0; corner < 8; corner++) {
        glm::vec4 point(corner & 1 ? inBounds.high.x : inBounds.low.x,
                        corner & 2 ? inBounds.high.y : inBounds.low.y,
                        corner & 4 ? inBounds.high.z : inBounds.low.z, 1);
        glm::vec4 clip = matrix * point;
        for (int axis = 0; axis < 3; axis++) {
            beyond[axis * 2] += clip[axis] < -clip.w;
            beyond[axis * 2 + 1] += clip[axis] > clip.w;
        }
    }
    // Hidden only if all 8 corners are beyond the same plane, so a box outside near a corner of
    // the view can still pass. Comparing with w avoids a division that would go wrong behind the
    // camera.
    return std::find(std::begin(beyond), std::end(beyond), 8) == std::end(beyond);
}

Renderer::Renderer() { sAll.push_back(this); }
Renderer::~Renderer() { std::erase(sAll, this); }
