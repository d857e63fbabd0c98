/*
 * Wraps colours and vectors in records and converts them to and from the types used for
 * calculation. Constructors copy the components in, and ToColour and ToVector copy them out, so
 * later changes to one side don't reach the other.
 */
#pragma once
// Colours and vectors as they are stored in records: separate objects, which may be null.

#include "platform/base/Colour.h"
#include "platform/base/Record.h"

#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <memory>

struct ColorClass {
    ColorClass() = default;
    ColorClass(float inR, float inG, float inB, float inA = 1) : r(inR), g(inG), b(inB), a(inA) {}
    // Explicit, so that a colour turns into a record only where the code asks for it.
    explicit ColorClass(const Colour& inColour)
        : ColorClass(inColour.r, inColour.g, inColour.b, inColour.a) {}

    // Opaque black for null.
    static Colour ToColour(const std::shared_ptr<ColorClass>& inColour) {
        return inColour ? Colour{inColour->r, inColour->g, inColour->b, inColour->a} : Colour();
    }

    // A default object is opaque white, unlike a null one, which ToColour makes black.
    float r = 1;
    float g = 1;
    float b = 1;
    float a = 1;
    RECORD(ColorClass, r, g, b, a)
};

struct Vector2Class {
    Vector2Class() = default;
    explicit Vector2Class(const glm::vec2& inVector) : x(inVector.x), y(inVector.y) {}
    // Drops z.
    explicit Vector2Class(const glm::vec3& inVector) : x(inVector.x), y(inVector.y) {}
    glm::vec2 ToVector() const { return {x, y}; }

    float x = 0;
    float y = 0;
    RECORD(Vector2Class, x, y)
};

struct Vector3Class {
    Vector3Class() = default;
    explicit Vector3Class(const glm::vec3& inVector) : x(inVector.x), y(inVector.y), z(inVector.z) {}
    glm::vec3 ToVector() const { return {x, y, z}; }

    float x = 0;
    float y = 0;
    // Not 0 like the others: a default object is (0, 0, 1), not the zero vector.
    float z = 1;
    RECORD(Vector3Class, x, y, z)
};
