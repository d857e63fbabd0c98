#pragma once

#include "platform/base/Enum.h"

// Lets the phone be felt: as strongly as the player has set it.
class HapticManager {
public:
    CLASS_ENUM(MMVibration, None, VeryLow, Low, Medium, Warning, Failure)
    CLASS_ENUM(MMVibrationLevel, Off, Low, Medium, High)

    static void Vibrate(MMVibration inVibration);
    static MMVibration AdjustVibrationForPlayerPrefs(MMVibration inVibration);

    static MMVibrationLevel GetVibrationLevel();
    static void SetVibrationLevel(int inLevel); // the nearest there is
};
