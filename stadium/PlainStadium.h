#pragma once

#include "platform/draw/Mesh.h"

// A full house on a sunny afternoon: four stands around the pitch, in the colours of a club. It stands for
// every club's stadium as long as nobody has built anything.
std::shared_ptr<Mesh> MakePlainStadium(Colour32 inFirst, Colour32 inSecond);
