/*
 * Holds three sets of factors for each biome, and hands a chosen one to the shaders as global
 * values. GetAll finds the sets of a biome, and Show writes one of them. A factor of 1 leaves a
 * colour as it is.
 */
#include "stadium/world/scenery/BiomeTints.h"

#include "platform/draw/ShaderValues.h"

void BiomeTint::Show(ShaderValues& outGlobals) const {
    outGlobals.Set("_GlobalDirtTint", dirt);
    outGlobals.Set("_GlobalRoadTint", road);
    outGlobals.Set("_GlobalGrassTint", grass);
}

std::span<const BiomeTint> BiomeTint::GetAll(Biome inBiome) {
    constexpr glm::vec4 plain(1);
    // In the order dirt, road, grass. These tables are static because the returned span points
    // into them.
    static const BiomeTint temperate[] = {{plain, plain, plain},
                                          {plain, {0.96f, 0.98f, 1, 1}, {0.9f, 1.03f, 0.88f, 1}},
                                          {{1.04f, 0.98f, 0.92f, 1}, plain, {1.08f, 0.99f, 0.82f, 1}}};
    static const BiomeTint mediterranean[] = {
        {plain, plain, {1.05f, 1, 0.88f, 1}},
        {{1.05f, 0.95f, 0.88f, 1}, {1.04f, 0.97f, 0.92f, 1}, {1.12f, 0.98f, 0.8f, 1}},
        {plain, {1.02f, 1.02f, 1.04f, 1}, {0.96f, 1.01f, 0.9f, 1}}};
    // What is green elsewhere is sand here.
    static const BiomeTint desert[] = {
        {plain, plain, plain},
        {{1.04f, 0.92f, 0.82f, 1}, {1.02f, 0.92f, 0.84f, 1}, {1.04f, 0.92f, 0.82f, 1}},
        {{1.03f, 1.04f, 1.1f, 1}, {1.02f, 1.03f, 1.08f, 1}, {1.03f, 1.04f, 1.1f, 1}}};
    switch (inBiome) {
    case Biome::Temperate:
        return temperate;
    case Biome::Mediterranean:
        return mediterranean;
    case Biome::Desert:
        return desert;
    case Biome::None:
    case Biome::Count:
        break;
    }
    // None and Count have no tints, so whoever picks from the span must expect it to be empty.
    return {};
}
