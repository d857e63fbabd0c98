#pragma once
// A shader with its values. Meshes can only be combined if they share the same Material object, so reuse it.

#include "platform/draw/Shader.h"

struct Material {
    // The material of this name, created on first use: "Flat" and "Flat: Roofs" both use the shader Flat.
    static std::shared_ptr<Material> Get(const std::string& inName);
    static void ForgetAll();

    std::string name;
    std::shared_ptr<Shader> shader;
    ShaderValues values;
};
