#pragma once
// Lays one large feature across the land, such as a river or the coast, once the main roads are there. What
// crosses them gets bridges and crossings.

#include "stadium/world/scenery/GeneratorMapData.h"

#include <memory>

class BaseGeographyGenerator {
public:
    BaseGeographyGenerator(GeographicFeature inFeature, Biome inBiome,
                           SectorCategory inCategory = SectorCategory::Any)
        : feature(inFeature), requiredBiome(inBiome), requiredCategory(inCategory) {}
    virtual ~BaseGeographyGenerator() = default;

    const GeographicFeature feature;
    const Biome requiredBiome; // None: all
    const SectorCategory requiredCategory;

    bool Serves(Biome inBiome, SectorCategory inCategory) const {
        return (requiredBiome == Biome::None || requiredBiome == inBiome) &&
               (requiredCategory == SectorCategory::Any || requiredCategory == inCategory);
    }
    // Some choose a side of their own. Returns the side of the stadium on which the feature lies.
    virtual OrientationMask Generate(GeneratorMapData& ioMap, OrientationMask inSide) const = 0;
};

// In the order from which one is drawn.
std::vector<std::unique_ptr<BaseGeographyGenerator>> MakeGeographyGenerators();
