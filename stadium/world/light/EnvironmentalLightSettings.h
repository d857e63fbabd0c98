#pragma once
// The surroundings that shiny things reflect: windows, water and wet roads like a mirror, steel only dimly.

#include "platform/base/Colour.h"
#include "platform/base/Record.h"
#include "platform/draw/Cubemap.h"

#include <memory>
#include <span>
#include <string_view>

class ShaderValues;
class Texture;
struct Material;

struct EnvironmentalLightSettings {
    RECORD(EnvironmentalLightSettings, enableIBLs)

    static constexpr int MIP_MAP_COUNT = 8; // levels of roughness, from 0 to 1
    static constexpr std::string_view IBL_KEYWORD = "IBLS_ENABLED";

    bool enableIBLs = true; // otherwise shiny things reflect a single colour
    // By the angle from which a surface is seen, and its roughness: how much is left of what it reflects from
    // straight ahead, and how much is added.
    std::shared_ptr<Texture> BRDFLookupTable;
    Cubemap Irradiance;                          // for matt surfaces: one pixel a face
    std::shared_ptr<Texture> Radiance;           // for shiny ones, rougher with each level
    std::shared_ptr<Texture> RadianceInflatable; // for inflatables, whose reflections are never sharp
    Colour slimAmbientColour{0, 0, 0, 0};        // the average; transparent before anything is known

    void ApplyGlobally() const;
    // For things that have surroundings of their own, wherever they are shown. Their shader knows these as
    // _Local_RadianceTex and so on.
    void ApplyToMaterial(Material& outMaterial) const;

    // Sets the average as well.
    void SetIrradiance(Cubemap inIrradiance);
    // Sets all maps from the levels that ProcessCubemap has made.
    void SetRadiance(std::span<const Cubemap> inLevels);

    // A level for each roughness, as far as there are pixels for it.
    static std::vector<Cubemap> ProcessCubemap(const Cubemap& inSeen);
    // What a surface of that roughness reflects of it; at 1 it is matt.
    static Cubemap PrefilterCubemap(const Cubemap& inSeen, int inSize, float inRoughness);
    static std::shared_ptr<Texture> CombineCubemapsToMipmaps(std::span<const Cubemap> inLevels);

private:
    void Apply(ShaderValues& outValues, const std::string& inPrefix) const;
};
