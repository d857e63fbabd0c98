#pragma once
// A country's colours differ from place to place: lush or dry, red sand or white. The colours of its grass,
// ground and roads are multiplied with these.

#include "stadium/world/WorldTypes.h"

#include <glm/vec4.hpp>
#include <span>

class ShaderValues;

struct BiomeTint {
    glm::vec4 dirt, road, grass;

    void Show(ShaderValues& outGlobals) const;

    static std::span<const BiomeTint> GetAll(Biome inBiome);
};
