#include "platform/base/Fields.h"

#include "platform/base/Maths.h"

RECORD_TYPE(Insets)

Colour Blend(const Colour& inFrom, const Colour& inTo, float inShare) {
    return {Maths::Lerp(inFrom.r, inTo.r, inShare), Maths::Lerp(inFrom.g, inTo.g, inShare),
            Maths::Lerp(inFrom.b, inTo.b, inShare), Maths::Lerp(inFrom.a, inTo.a, inShare)};
}

namespace {

template <class T>
RecordType Describe(std::string_view inName, std::initializer_list<std::string_view> inNames) {
    RecordType type;
    type.name = inName;
    type.size = sizeof(T);
    type.create = []() -> void* { return new T(); };
    type.destroy = [](void* record) { delete static_cast<T*>(record); };
    for (std::string_view name : inNames)
        type.fields.push_back(
            {name, static_cast<uint32_t>(type.fields.size() * sizeof(float)), &ValueTypeOf<float>});
    return type;
}

}

const RecordType& FieldsDetail::ColourType() {
    static const RecordType type = Describe<Colour>("Colour", {"r", "g", "b", "a"});
    return type;
}
const RecordType& FieldsDetail::Vec2Type() {
    static const RecordType type = Describe<glm::vec2>("vec2", {"x", "y"});
    return type;
}
const RecordType& FieldsDetail::Vec3Type() {
    static const RecordType type = Describe<glm::vec3>("vec3", {"x", "y", "z"});
    return type;
}
const RecordType& FieldsDetail::Vec4Type() {
    static const RecordType type = Describe<glm::vec4>("vec4", {"x", "y", "z", "w"});
    return type;
}
