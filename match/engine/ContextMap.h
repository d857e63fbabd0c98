#pragma once
// How much a footballer is drawn in each of 16 directions. The steering behaviours write interest and danger
// into it, and the sum over all directions is how he moves.

#include "match/base/FixVec.h"

#include <array>

class ContextMap {
public:
    // Adds the amount, spread over the five slots around the angle, which is in degrees from 0 up. Interest
    // is ignored if the amount is 0 or less, or if the angle is -1, which stands for a target already
    // reached.
    void WriteToInterestMap(Fix inAngle, Fix inAmount);
    void WriteToDangerMap(Fix inAngle, Fix inAmount);

    // A direction with more danger than interest counts as 0: it doesn't push him away.
    FixVec2 GetDesiredMovement() const;

private:
    using Slots = std::array<int32_t, 16>; // raw Fix

    static void WriteToMap(Slots& ioSlots, Fix inAngle, Fix inAmount);

    Slots mInterest{};
    Slots mDanger{};
};
