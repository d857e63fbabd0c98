/*
 * Shares materials by their full name, so that equal names give the same object until ForgetAll.
 */
#include "platform/draw/Material.h"

namespace {

std::map<std::string, std::shared_ptr<Material>> materials;

}

std::shared_ptr<Material> Material::Get(const std::string& inName) {
    auto& material = materials[inName];
    // Without a colon, find gives npos and substr returns the whole name.
    if (!material)
        material = std::make_shared<Material>(inName, Shader::Get(inName.substr(0, inName.find(':'))),
                                              ShaderValues());
    return material;
}

// Materials still in use live on, but the next Get creates a new one.
void Material::ForgetAll() { materials.clear(); }
