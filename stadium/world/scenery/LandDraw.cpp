#include "stadium/world/scenery/LandDraw.h"

#include "platform/base/EngineRandom.h"
#include "stadium/world/scenery/SceneryPipeline.h"

LandDraw::Land LandDraw::Draw(const Place& inPlace, const SceneryTileDatabase& inTiles) {
    float urbanValue = EngineRandom::Range(inPlace.minUrbanValue, inPlace.maxUrbanValue);
    return {DrawSeed(inPlace, urbanValue, inTiles), urbanValue};
}

// Only a finished landscape shows whether it has a coast; making one takes a fraction of a millisecond. About
// every tenth has one, and every fortieth has it in sight from the stadium's screens.
int32_t LandDraw::DrawSeed(const Place& inPlace, float inUrbanValue, const SceneryTileDatabase& inTiles) {
    constexpr int mostTries = 600;
    SceneryPipeline pipeline(inTiles);
    int32_t seed = 0;
    for (int i = 0; i < mostTries; i++) {
        seed = EngineRandom::Range(1, INT32_MAX);
        if (!inPlace.hasCoast) break;
        auto land = pipeline.Generate({.seed = seed, .urbanValue = inUrbanValue, .biome = inPlace.biome});
        if (land.feature == GeographicFeature::Coast && land.featureSide == OrientationMask::North) break;
    }
    return seed;
}
