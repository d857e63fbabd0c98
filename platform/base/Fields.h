#pragma once
// Points and colours as fields of components and records. In a scene file: pivot="0.5 1", colour="amber".

#include "platform/base/Colour.h"
#include "platform/base/Record.h"

#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <glm/vec4.hpp>

// Distances from the four sides of a rectangle. In a scene file: "24", "24 16" (sides, then top and bottom),
// or all four in this order.
struct Insets {
    float left = 0;
    float top = 0;
    float right = 0;
    float bottom = 0;

    bool operator==(const Insets&) const = default;
    RECORD(Insets, left, top, right, bottom)
};

// The share is kept between 0 and 1.
Colour Blend(const Colour& inFrom, const Colour& inTo, float inShare);

namespace FieldsDetail {
const RecordType& ColourType();
const RecordType& Vec2Type();
const RecordType& Vec3Type();
const RecordType& Vec4Type();

template <class T> constexpr ValueType Numbers(const RecordType& (*inType)()) {
    ValueType type = RecordDetail::Plain<T>(ValueKind::Record);
    type.record = inType;
    return type;
}
}

template <> struct ValueTraits<Colour> {
    static constexpr ValueType Make() { return FieldsDetail::Numbers<Colour>(FieldsDetail::ColourType); }
};
template <> struct ValueTraits<glm::vec2> {
    static constexpr ValueType Make() { return FieldsDetail::Numbers<glm::vec2>(FieldsDetail::Vec2Type); }
};
template <> struct ValueTraits<glm::vec3> {
    static constexpr ValueType Make() { return FieldsDetail::Numbers<glm::vec3>(FieldsDetail::Vec3Type); }
};
template <> struct ValueTraits<glm::vec4> {
    static constexpr ValueType Make() { return FieldsDetail::Numbers<glm::vec4>(FieldsDetail::Vec4Type); }
};
