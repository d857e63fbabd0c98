/*
 * Holds values by name and a count that rises when one of them changes, so that whoever remembers
 * the count can tell whether to read the values again.
 */
#pragma once
// Values for shaders, by the names they have there.

#include "platform/base/Colour.h"

#include <glm/mat4x4.hpp>
#include <map>
#include <memory>
#include <string>
#include <variant>
#include <vector>

class Texture;

class ShaderValues {
public:
    using Value = std::variant<float, glm::vec4, glm::mat4, std::vector<glm::vec4>, std::shared_ptr<Texture>>;

    void Set(std::string_view inName, Value inValue) {
        // An equal value leaves the count as it is. Textures are compared by pointer, so new
        // pixels in the same texture aren't a change.
        if (const Value* old = Find(inName); old && *old == inValue) return;
        mValues.insert_or_assign(std::string(inName), std::move(inValue));
        mChanges++;
    }
    void Set(std::string_view inName, const Colour& inColour) {
        Set(inName, glm::vec4(inColour.r, inColour.g, inColour.b, inColour.a));
    }
    void Clear() {
        mValues.clear();
        mChanges++;
    }

    const Value* Find(std::string_view inName) const {
        auto found = mValues.find(inName);
        return found == mValues.end() ? nullptr : &found->second;
    }
    auto begin() const { return mValues.begin(); }
    auto end() const { return mValues.end(); }

    // Grows with each change.
    uint64_t Changes() const { return mChanges; }

private:
    uint64_t mChanges = 1;
    // std::less<> lets Find look up a string_view without making a string.
    std::map<std::string, Value, std::less<>> mValues;
};
