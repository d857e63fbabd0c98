/*
 * Turns a requested vibration into one of the device's haptics, shifted by the strength the player
 * has chosen. The level lives in the preferences and is read again for each vibration, so a change
 * takes effect at once.
 */
#include "app/HapticManager.h"

#include "platform/base/Preferences.h"
#include "platform/device/Device.h"

namespace {

constexpr const char* levelPreference = "Vibration";

}

HapticManager::MMVibrationLevel HapticManager::GetVibrationLevel() {
    int level = Preferences::GetInt(levelPreference, Number(MMVibrationLevel::Medium));
    // Clamped on reading as well, since a stored number outside the enum would make the cast
    // meaningless.
    return static_cast<MMVibrationLevel>(std::clamp(level, 0, Number(MMVibrationLevel::High)));
}

void HapticManager::SetVibrationLevel(int inLevel) {
    Preferences::SetInt(levelPreference, std::clamp(inLevel, 0, Number(MMVibrationLevel::High)));
}

HapticManager::MMVibration HapticManager::AdjustVibrationForPlayerPrefs(MMVibration inVibration) {
    MMVibrationLevel level = GetVibrationLevel();
    if (level == MMVibrationLevel::Off) return MMVibration::None;
    // Medium is the neutral level: Low shifts by -1 and High by +1. A Low vibration (2) at level
    // Low becomes VeryLow (1), and a VeryLow one becomes None. Failure (5) at High would be 6 and
    // is clamped to 5. Reordering either enum changes these results.
    int change = Number(level) - Number(MMVibrationLevel::Medium);
    return static_cast<MMVibration>(std::clamp(Number(inVibration) + change, 0, Number(MMVibration::Failure)));
}

void HapticManager::Vibrate(MMVibration inVibration) {
    if (!Device::HasHaptics()) return;
    switch (AdjustVibrationForPlayerPrefs(inVibration)) {
    case MMVibration::None:
        return;
    case MMVibration::VeryLow:
        return Device::Play(Device::Haptic::Selection);
    case MMVibration::Low:
        return Device::Play(Device::Haptic::LightImpact);
    case MMVibration::Medium:
        return Device::Play(Device::Haptic::MediumImpact);
    case MMVibration::Warning:
        return Device::Play(Device::Haptic::Warning);
    case MMVibration::Failure:
        return Device::Play(Device::Haptic::Failure);
    }
}
