#pragma once
// A transformation of the plane: rotation, scale and translation.

#include <glm/vec2.hpp>

struct Affine {
    glm::vec2 right{1, 0}; // where one step to the right leads
    glm::vec2 up{0, 1};
    glm::vec2 origin{0, 0};

    glm::vec2 operator*(glm::vec2 inPoint) const { return right * inPoint.x + up * inPoint.y + origin; }
    // Applies the inner one first.
    Affine operator*(const Affine& inInner) const {
        return {right * inInner.right.x + up * inInner.right.y, right * inInner.up.x + up * inInner.up.y,
                *this * inInner.origin};
    }
    Affine Inverse() const {
        float area = right.x * up.y - right.y * up.x;
        float factor = area != 0 ? 1 / area : 0; // scaled to nothing, it has no inverse
        Affine inverse{{up.y * factor, -right.y * factor}, {-up.x * factor, right.x * factor}, {0, 0}};
        inverse.origin = inverse * -origin;
        return inverse;
    }
    bool IsUpright() const { return right.y == 0 && up.x == 0; }
};
