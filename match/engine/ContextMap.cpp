/*
 * Collects the pulls of the steering behaviours in 16 slots around a full turn. Each write adds to
 * what is there, so several behaviours share the result. In the end danger is taken off interest
 * slot by slot, and what is left becomes one movement, which isn't cut to length 1.
 */
#include "match/engine/ContextMap.h"

#include "match/engine/SimDesignData.h"

void ContextMap::WriteToInterestMap(Fix inAngle, Fix inAmount) {
    if (inAmount > 0 && inAngle != -1) WriteToMap(mInterest, inAngle, inAmount);
}

void ContextMap::WriteToDangerMap(Fix inAngle, Fix inAmount) { WriteToMap(mDanger, inAngle, inAmount); }

void ContextMap::WriteToMap(Slots& ioSlots, Fix inAngle, Fix inAmount) {
    // Shares of a turn.
    constexpr Fix leekAmount = 0.2;
    Fix angle = inAngle / 360;
    Fix low = angle - leekAmount, high = angle + leekAmount;
    int center = (angle * 16).ToInt();
    for (int i = center - 2; i <= center + 2; i++) {
        int slot = i < 0 ? i + 16 : i >= 16 ? i - 16 : i;
        Fix place = slot * SimDesignData::mapIndexValue;
        Fix weight;
        // At angle 0 low is -0.2, so slot 15, at 15/16 if mapIndexValue is 1/16, gets 0.1375 / 0.2
        // = 0.6875, as much as slot 1 on the other side.
        if (low < 0 && place >= 1 + low) weight = (place - (1 + low)) / leekAmount;
        // Not the mirror image of the case above: it grows with the distance. Matches are tuned with it.
        else if (high > 1 && place <= high - 1)
            weight = (leekAmount - (high - 1) + place) / leekAmount;
        else if (place > angle)
            weight = (place - high) / -leekAmount;
        else
            weight = (place - low) / leekAmount;
        if (weight > 0) ioSlots[slot] += (weight * inAmount).Raw();
    }
}

FixVec2 ContextMap::GetDesiredMovement() const {
    FixVec2 movement;
    for (size_t i = 0; i < mInterest.size(); i++) {
        int32_t pull = mInterest[i] - mDanger[i];
        if (pull > 0) movement += SimDesignData::cachedDirections[i] * Fix::FromRaw(pull);
    }
    return movement;
}
