#pragma once
// Draws a random piece of land for a place, by the sea if the place promises one.

#include "stadium/management/SurroundingsDatabases.h"
#include "stadium/world/scenery/SceneryTileDatabase.h"

namespace LandDraw {

struct Land {
    int32_t seed = 0;
    float urbanValue = 0;
};

using Place = UIGenerationPresets::GenerationPresetInfo;

Land Draw(const Place& inPlace, const SceneryTileDatabase& inTiles);
int32_t DrawSeed(const Place& inPlace, float inUrbanValue, const SceneryTileDatabase& inTiles);

}
