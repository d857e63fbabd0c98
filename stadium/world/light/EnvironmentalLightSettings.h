#pragma once
// What is seen all around a place, for what shines there: windows, water and wet roads show it like a mirror,
// steel only dimly.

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

    bool enableIBLs = true; // else what shines has one colour all around
    // By the angle from which a surface is seen, and its roughness: how much is left of what it gives back
    // from straight ahead, and how much is added.
    std::shared_ptr<Texture> BRDFLookupTable;
    Cubemap Irradiance;                          // on what is matt: a pixel a face
    std::shared_ptr<Texture> Radiance;           // on what shines, from level to level rougher
    std::shared_ptr<Texture> RadianceInflatable; // on the skin of what is blown up, which is never sharp
    Colour slimAmbientColour{0, 0, 0, 0};        // the average; clear before anything is known

    void ApplyGlobally() const;
    // For things that have surroundings of their own, wherever they are shown. Their shader knows these as
    // _Local_RadianceTex and so on.
    void ApplyToMaterial(Material& outMaterial) const;

    // Also the average.
    void SetIrradiance(Cubemap inIrradiance);
    // All maps, from what ProcessCubemap has made.
    void SetRadiance(std::span<const Cubemap> inLevels);

    // A level for each roughness, as far as there are pixels for it.
    static std::vector<Cubemap> ProcessCubemap(const Cubemap& inSeen);
    // What a surface of that roughness shows of it; at 1 it is matt.
    static Cubemap PrefilterCubemap(const Cubemap& inSeen, int inSize, float inRoughness);
    static std::shared_ptr<Texture> CombineCubemapsToMipmaps(std::span<const Cubemap> inLevels);

private:
    void Apply(ShaderValues& outValues, const std::string& inPrefix) const;
};
