#pragma once
// A shader with its values. Meshes of one material look alike and can be combined, which goes by the object:
// share it.

#include "platform/draw/Shader.h"

struct Material {
    // The one of this name, made when first asked for: "Flat" and "Flat: Roofs" both from the shader Flat.
    static std::shared_ptr<Material> Get(const std::string& inName);
    static void ForgetAll();

    std::string name;
    std::shared_ptr<Shader> shader;
    ShaderValues values;
};
