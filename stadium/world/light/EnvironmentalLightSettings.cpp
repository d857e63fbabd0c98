/*
 * Turns a cube map of the surroundings into textures for reflections of growing roughness, and
 * hands them to shaders. ProcessCubemap does the filtering and touches no settings; SetRadiance
 * then takes its levels and sets the textures and the average colour. ApplyGlobally and
 * ApplyToMaterial pass on what has been set by then. GetMirrors serves both the filter and the
 * lookup table, so that the two agree on what a roughness means.
 */
#include "stadium/world/light/EnvironmentalLightSettings.h"

#include "platform/draw/Material.h"
#include "platform/draw/Screen.h"

#include <cmath>
#include <glm/common.hpp>
#include <glm/geometric.hpp>

RECORD_TYPE(EnvironmentalLightSettings)

namespace {

// The directions of the tiny mirrors that make up a rough surface, which itself faces along z. They are
// spread like the seeds of a sunflower.
std::vector<glm::vec3> GetMirrors(float inRoughness, int inCount) {
    constexpr float goldenAngle = 2.39996f;
    float spread = std::pow(inRoughness, 4.0f);
    std::vector<glm::vec3> mirrors;
    for (int i = 0; i < inCount; i++) {
        float share = (static_cast<float>(i) + 0.5f) / static_cast<float>(inCount);
        // At roughness 0, z is 1 and all mirrors face straight ahead; at 1 it is the root of 1 -
        // share. The half added to i keeps share below 1 and so z above 0, which matters as
        // MakeLookupTable divides by it.
        float z = std::sqrt((1 - share) / (1 + (spread - 1) * share)), aside = std::sqrt(1 - z * z);
        float turn = goldenAngle * static_cast<float>(i);
        mirrors.emplace_back(aside * std::cos(turn), aside * std::sin(turn), z);
    }
    return mirrors;
}

std::shared_ptr<Texture> MakeLookupTable() {
    constexpr int angles = 32, mirrorCount = 64;
    Picture table{angles, EnvironmentalLightSettings::MIP_MAP_COUNT, {}};
    for (int row = table.height - 1; row >= 0; row--) { // pictures begin at the top
        float roughness = static_cast<float>(row) / static_cast<float>(table.height - 1);
        std::vector<glm::vec3> mirrors = GetMirrors(roughness, mirrorCount);
        for (int column = 0; column < angles; column++) {
            glm::vec3 seen(0, 0, (static_cast<float>(column) + 0.5f) / angles);
            seen.x = std::sqrt(1 - seen.z * seen.z);
            float left = 0, added = 0;
            for (const glm::vec3& mirror : mirrors) {
                float facing = glm::dot(seen, mirror);
                float out = 2 * facing * mirror.z - seen.z; // the height of the reflected light
                if (out <= 0 || facing <= 0) continue;
                float half = roughness * roughness / 2; // mirrors that hide each other
                auto open = [half](float height) { return height / (height * (1 - half) + half); };
                float shown = open(out) * open(seen.z) * facing / (mirror.z * seen.z) / mirrorCount;
                float edge = std::pow(1 - facing, 5.0f);
                // At roughness 0 each mirror has a shown of 1 / 64, so left and added sum to 1. In
                // the first column seen.z is 0.0156 and edge 0.924, which gives 0.076 left and
                // 0.924 added.
                left += (1 - edge) * shown;
                added += edge * shown;
            }
            table.pixels.push_back(Colour{left, added, 0, 1}.Packed());
        }
    }
    return std::make_shared<Texture>(table, Texture::Options{.isMultiplied = false, .isSmooth = false});
}

}

void EnvironmentalLightSettings::Apply(ShaderValues& outValues, const std::string& inPrefix) const {
    // This key has no prefix, so it is the same for the screen and for a material. Without
    // Radiance it is off, even if reflections are enabled.
    outValues.Set(IBL_KEYWORD, enableIBLs && Radiance ? 1.0f : 0.0f);
    outValues.Set(inPrefix + "BRDFLUTTex", BRDFLookupTable);
    outValues.Set(inPrefix + "RadianceTex", Radiance);
    outValues.Set(inPrefix + "AveragedAmbientColor", slimAmbientColour);
}

void EnvironmentalLightSettings::ApplyGlobally() const {
    Screen* screen = Screen::Find();
    if (!screen) return;
    Apply(screen->values, "_");
    Material::Get("World:Inflatable")->values.Set("_RadianceTex", RadianceInflatable);
}

void EnvironmentalLightSettings::ApplyToMaterial(Material& outMaterial) const {
    Apply(outMaterial.values, "_Local_");
}

void EnvironmentalLightSettings::SetIrradiance(Cubemap inIrradiance) {
    Irradiance = std::move(inIrradiance);
    glm::vec3 average(0);
    for (const glm::vec3& side : Irradiance.pixels)
        average += side / static_cast<float>(Irradiance.pixels.size());
    // The root turns light into a colour: 0.25 becomes 0.5. A map without pixels gives black,
    // since the loop that divides by their number doesn't run.
    slimAmbientColour = {std::sqrt(average.r), std::sqrt(average.g), std::sqrt(average.b), 1};
}

void EnvironmentalLightSettings::SetRadiance(std::span<const Cubemap> inLevels) {
    constexpr size_t skin = 2; // the first level for inflatables
    if (!BRDFLookupTable) BRDFLookupTable = MakeLookupTable();
    Radiance = CombineCubemapsToMipmaps(inLevels);
    // There have to be at least two levels, as subspan can't start beyond the end.
    RadianceInflatable = CombineCubemapsToMipmaps(inLevels.subspan(skin));
    SetIrradiance(inLevels.back()); // the roughest level is matt
}

std::vector<Cubemap> EnvironmentalLightSettings::ProcessCubemap(const Cubemap& inSeen) {
    std::vector<Cubemap> levels{inSeen};
    // Each level is made from inSeen and not from the one before, whose blur would add up. A size
    // of 128 gives eight levels, down to one pixel; 32 gives only six, the last with a roughness
    // of 5 / 7.
    for (int i = 1; i < MIP_MAP_COUNT && inSeen.size >> i > 0; i++)
        levels.push_back(
            PrefilterCubemap(inSeen, inSeen.size >> i, static_cast<float>(i) / (MIP_MAP_COUNT - 1)));
    return levels;
}

Cubemap EnvironmentalLightSettings::PrefilterCubemap(const Cubemap& inSeen, int inSize, float inRoughness) {
    // More for rougher ones, which have fewer pixels.
    int count = static_cast<int>(std::exp2(2 + 7 * inRoughness));
    std::vector<glm::vec3> ways; // from which its light comes, around z
    // Each mirror turns the look from straight ahead to another way, and those that end below the
    // surface are left out. At roughness 1, 256 of the 512 remain, spread evenly over the half
    // sphere, and the weight way.z then gathers light as a matt surface does.
    for (const glm::vec3& mirror : GetMirrors(inRoughness, count))
        if (glm::vec3 way = 2 * mirror.z * mirror - glm::vec3(0, 0, 1); way.z > 0) ways.push_back(way);
    float weight = 0;
    for (const glm::vec3& way : ways)
        weight += way.z;
    return Cubemap::Make(inSize, [&](glm::vec3 ahead) {
        // The helper axis must not be nearly parallel to ahead, or the cross product would be
        // close to zero.
        glm::vec3 aside = std::abs(ahead.y) < 0.9f ? glm::vec3(0, 1, 0) : glm::vec3(1, 0, 0);
        glm::vec3 right = glm::normalize(glm::cross(aside, ahead)), up = glm::cross(ahead, right), light(0);
        for (const glm::vec3& way : ways)
            light += way.z * inSeen.At(way.x * right + way.y * up + way.z * ahead);
        return light / weight;
    });
}

std::shared_ptr<Texture>
EnvironmentalLightSettings::CombineCubemapsToMipmaps(std::span<const Cubemap> inLevels) {
    return std::make_shared<Texture>(inLevels);
}
