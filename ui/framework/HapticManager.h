#pragma once
// Lets the phone be felt. The player chooses how strongly, or not at all.

#include "platform/base/Enum.h"

#include <cstdint>

class HapticManager {
public:
    CLASS_ENUM(MMVibration, None, VeryLow, Low, Medium, Warning, Failure)
    CLASS_ENUM(MMVibrationLevel, Off, Low, Medium, High) // what the player has chosen

    static void Vibrate(MMVibration inVibration);
    // One step weaker or stronger, as the player likes it.
    static MMVibration AdjustVibrationForPlayerPrefs(MMVibration inVibration);

    static MMVibrationLevel GetVibrationLevel();
    static void SetVibrationLevel(int32_t inLevel); // the nearest that there is
};
