#pragma once
// Vibration. The user chooses how strong it is, or switches it off.

#include "platform/base/Enum.h"

#include <cstdint>

class HapticManager {
public:
    CLASS_ENUM(MMVibration, None, VeryLow, Low, Medium, Warning, Failure)
    CLASS_ENUM(MMVibrationLevel, Off, Low, Medium, High) // the user's setting

    static void Vibrate(MMVibration inVibration);
    // One step weaker or stronger, according to the user's setting.
    static MMVibration AdjustVibrationForPlayerPrefs(MMVibration inVibration);

    static MMVibrationLevel GetVibrationLevel();
    static void SetVibrationLevel(int32_t inLevel); // clamped to the existing levels
};
