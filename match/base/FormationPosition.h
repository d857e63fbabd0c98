#pragma once
// Where a footballer's place in the formation lies on the pitch at this moment.

#include "match/base/Formation.h"

#include <span>

namespace Pitch {

// The formation moves with the ball, closes up and spreads with mentality, and follows the team's strategies:
// the option chosen for each TeamStrategy, or nothing to leave them out.
FixVec2 GetFormationPositionOnField(FixVec2 inBallPosition, bool inIsAttacking,
                                    const Formation::FootballerData& inSlot, bool inInverted, int inMentality,
                                    std::span<const int32_t> inStrategies);

}
