#pragma once
// What draws a footballer where, in 16 directions. The behaviours write interest and danger into it, and
// their sum is how he moves.

#include "match/base/FixVec.h"

#include <array>

class ContextMap {
public:
    // Spread over five slots around the direction, in degrees from 0; added to what is there. Interest of 0
    // or less, or towards -1, the direction of a target that is reached, is none.
    void WriteToInterestMap(Fix inAngle, Fix inAmount);
    void WriteToDangerMap(Fix inAngle, Fix inAmount);

    // Where there is more danger than interest nothing draws, but nothing pushes away either.
    FixVec2 GetDesiredMovement() const;

private:
    using Slots = std::array<int32_t, 16>; // raw Fix

    static void WriteToMap(Slots& ioSlots, Fix inAngle, Fix inAmount);

    Slots mInterest{};
    Slots mDanger{};
};
