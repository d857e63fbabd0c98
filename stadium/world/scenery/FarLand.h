#pragma once
// What lies beyond the tiles, as far as one can see: fields, and hills at the horizon. The sea ends there in
// a bay, and rivers go on for a while.

#include "platform/draw/Mesh.h"
#include "stadium/world/scenery/SceneryPipeline.h"

std::shared_ptr<Mesh> MakeFarLand(const SceneryPipeline::Landscape& inLandscape, int32_t inSeed);
// The trees on the nearer part of it, packed, a mesh for each side of the map: together they would need much
// memory while they are made and drawn.
std::vector<std::shared_ptr<Mesh>> MakeFarWoods(const SceneryPipeline::Landscape& inLandscape,
                                                int32_t inSeed);
