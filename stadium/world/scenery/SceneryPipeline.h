#pragma once
// Makes the landscape around a stadium: from a seed, a biome, how built-up it is and the levels of the stands
// comes the same one on every device, so that it is never sent or stored.

#include "stadium/world/scenery/BaseGenerator.h"
#include "stadium/world/scenery/BiomeTints.h"
#include "stadium/world/scenery/GeographyGenerators.h"

class SceneryPipeline {
public:
    static constexpr int gridSize = 30;
    static constexpr float tileSize = 20; // metres

    struct Request {
        int32_t seed = 0;
        float urbanValue = 0.5f; // 0: open country, 1: a big city
        Biome biome = Biome::Temperate;
        std::array<int32_t, 8> standLevels{1}; // by Direction
        bool isTownVisible = true;             // without it the land is grass and main roads
    };
    struct Landscape {
        GeneratorMapData map;
        const BiomeTint* tint = nullptr;
        std::optional<GeographicFeature> feature;
        OrientationMask featureSide{}; // of the stadium
        std::vector<SectorRect> lots;
        std::array<const StadiumBaseTileDatabaseEntry*, 8> baseTiles{}; // by Direction
    };
    // Where a model stands: its place in metres, and its turn in degrees.
    struct Placement {
        const std::string* model;
        float x, z, yaw;
    };

    explicit SceneryPipeline(const SceneryTileDatabase& inDatabase);

    Landscape Generate(const Request& inRequest);
    static std::vector<Placement> GetPlacements(const Landscape& inLandscape);
    static SectorCategory GetMainCategory(float inUrbanValue);

private:
    struct SubGeneratorInfo {
        std::unique_ptr<BaseGenerator> generator;
        int currentAmount = 0; // lots that it has filled
    };

    static void LayMainRoads(GeneratorMapData& ioMap);
    void LayFeature(Landscape& ioLandscape) const;
    static void LayHeroTile(GeneratorMapData& ioMap, OrientationMask inSide);
    static void LayStadiumGround(Landscape& ioLandscape, const Request& inRequest);
    static void SliceLots(GeneratorMapData& ioMap, std::vector<SectorRect>& ioLots);
    void SubGenerateAreas(Landscape& ioLandscape);
    bool GenerateSector(GeneratorMapData& ioMap, const SectorRect& inLot, SectorCategory inCategory);
    static void FallbackGeneration(GeneratorMapData& ioMap, const SectorRect& inLot);
    static void LinkStreets(GeneratorMapData& ioMap);
    static void RemoveIdleRoads(GeneratorMapData& ioMap);
    static void ShapeRoads(GeneratorMapData& ioMap);

    const SceneryTileDatabase& mDatabase;
    std::vector<SubGeneratorInfo> mSubGenerationTable;
    std::vector<std::unique_ptr<BaseGeographyGenerator>> mGeographyGenerators;
};
