#pragma once
// Models that were made elsewhere and packed into files: content/models/*.models, by tools/models/pack.py.
//
// Their faces are plain colours. Some wear one that is set while the game runs, a club's for instance: the
// first texture coordinate of a vertex is the number of that colour slot, or 0. The second one is how much of
// the sky it sees, 0 to 1, with 2 more where it glows at night. World.glsl draws them so.

#include "platform/draw/Mesh.h"

namespace ModelFile {

// A name can bring other colours: "roof_slab_side_2 EFE2C8=6FA08B E6DAC1=5E8B7A" is the same roof in green.

bool Has(const std::string& inName);
// Null if no file holds it, or if its file is damaged.
std::shared_ptr<Mesh> Read(const std::string& inName);

}
