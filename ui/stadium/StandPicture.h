#pragma once

#include "platform/ui/Sprite.h"

struct StadiumDatabaseGroupEntry;
struct StadiumStandUserData;

namespace StandPicture {

// A stand of this look by itself, in the club's colours as the stadium wears them now.
Sprite Draw(const StadiumDatabaseGroupEntry& inLook);
Sprite Draw(const StadiumStandUserData& inStand);

}
