#pragma once
// Models that were made elsewhere and packed into files: content/models/*.models, by tools/models/pack.py.
//
// Their faces have plain colours. Some colours are set while the game runs, such as a club's: the first
// texture coordinate of a vertex is the number of that colour slot, or 0. The second one is how much of the
// sky the vertex sees, 0 to 1, plus 2 if it glows at night. World.glsl reads them like this.

#include "platform/draw/Mesh.h"

namespace ModelFile {

// A name can replace colours: "roof_slab_side_2 EFE2C8=6FA08B E6DAC1=5E8B7A" is the same roof in green.

bool Has(const std::string& inName);
// Null if no file holds it, or if its file is damaged.
std::shared_ptr<Mesh> Read(const std::string& inName);

}
