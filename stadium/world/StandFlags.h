#pragma once
// What home fans bring to a match: banners along the front of each tier, and flags that wave above the rows.

#include "platform/draw/Mesh.h"
#include "stadium/management/StadiumDatabase.h"

class SeededRandom;

// For the material "Flags", in the space of a stand of this kind and level. Their places are fixed;
// `inPercentage` of them are drawn at random.
std::shared_ptr<Mesh> MakeStandFlags(StadiumPiece inPiece, int32_t inLevel, bool inIsCurved,
                                     float inPercentage, SeededRandom& ioRandom);
