#pragma once
// How meshes look: one or more passes, read from content/shaders/NAME.glsl.
//
//     #pass blend twosided                begins a pass; see passWords in Shader.cpp
//     #vertex
//     void main() { gl_Position = toClip * (toWorld * vec4(position, 1.0)); }
//     #fragment
//     ...
//
// Head.glsl is put in front of each: attributes, matrices, and the block of global values.

#include "platform/draw/Program.h"
#include "platform/draw/ShaderValues.h"

#include <span>

class Shader {
public:
    static std::shared_ptr<Shader> Get(const std::string& inName); // throws if there is none
    // To call when the graphics context is gone, and all shaders with it.
    static void ForgetAll();

    explicit Shader(std::string_view inText);

    size_t PassCount() const { return mPasses.size(); }
    // Whether it is drawn after all that is opaque, from far to near.
    bool IsTransparent() const { return mPasses[0].blends || mPasses[0].adds; }

    // For all that is drawn from now on. A value is taken from the first list that has it; zero or white if
    // none does.
    void Use(size_t inPass, std::span<const ShaderValues* const> inValues) const;

private:
    struct Uniform {
        std::string name;
        int place;
        uint32_t kind;
        int textureUnit;
    };
    struct Version {
        std::unique_ptr<Program> program;
        std::vector<Uniform> uniforms;
    };
    struct Pass {
        std::string vertex;
        std::string fragment;
        bool blends = false; // with what is behind, by its opacity
        bool adds = false;   // its light to what is behind
        bool isTwoSided = false;
        bool ignoresDepth = false;
        bool isOnce = false; // overlapping parts are only drawn once, as for shadows
        Version whole;
        // Made when first needed, for scenes without shadows: looking for shadows takes half the time of a
        // picture.
        mutable Version shadowless;
    };

    static Version Link(const Pass& inPass, const std::string& inHead);
    const Version& Choose(const Pass& inPass, std::span<const ShaderValues* const> inValues) const;

    std::string mHead; // before each pass
    std::vector<Pass> mPasses;
};
