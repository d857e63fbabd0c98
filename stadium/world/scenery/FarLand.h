#pragma once
// What lies beyond the tiles, as far as one can see: fields, and hills at the horizon. The sea goes on there,
// and so do rivers for a while.

#include "platform/draw/Mesh.h"
#include "stadium/world/scenery/SceneryPipeline.h"

std::shared_ptr<Mesh> MakeFarLand(const SceneryPipeline::Landscape& inLandscape, int32_t inSeed);
// The trees on the nearer part of it.
std::shared_ptr<Mesh> MakeFarWoods(const SceneryPipeline::Landscape& inLandscape, int32_t inSeed);
