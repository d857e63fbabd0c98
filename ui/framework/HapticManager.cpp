/*
 * Turns a requested vibration into one of the device's haptic effects. Vibrate passes the request
 * through AdjustVibrationForPlayerPrefs, which shifts it by the level stored in the preferences,
 * and plays what comes out.
 */
#include "ui/framework/HapticManager.h"

#include "data/Localisation.h"
#include "platform/base/EnumUtility.h"
#include "platform/base/Preferences.h"
#include "platform/device/Device.h"

#include <algorithm>

namespace {

constexpr const char* vibration = "Vibration";

using Level = HapticManager::MMVibrationLevel;
// Run for its side effect when the program starts: it ties each level to the ID of its localised
// name. Nothing reads the constant itself.
[[maybe_unused]] const bool named = GameUtility::SetAttributes<Level, LocalisationIDAttribute>({
    {Level::Off, {"VAV_F_Frontend_10004050"}},
    {Level::Low, {"VAV_F_Frontend_10004051"}},
    {Level::Medium, {"VAV_F_Frontend_10004052"}},
    {Level::High, {"VAV_F_Frontend_10004053"}},
});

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

HapticManager::MMVibration HapticManager::AdjustVibrationForPlayerPrefs(MMVibration inVibration) {
    Level level = GetVibrationLevel();
    // Both cases have to leave before the sum: High would raise None to VeryLow, and Off would
    // merely weaken a Failure.
    if (level == Level::Off || inVibration == MMVibration::None) return MMVibration::None;
    // Medium leaves the request as it is. High turns Low into Medium, and the Low level turns
    // VeryLow into None, which is silent.
    int32_t adjusted = Number(inVibration) + Number(level) - Number(Level::Medium);
    return static_cast<MMVibration>(
        std::clamp(adjusted, Number(MMVibration::None), Number(MMVibration::Failure)));
}

HapticManager::MMVibrationLevel HapticManager::GetVibrationLevel() {
    int32_t level = Preferences::GetInt(vibration, Number(Level::Medium));
    // A stored number outside the range is brought back to an existing level before the cast.
    return static_cast<Level>(std::clamp(level, Number(Level::Off), Number(Level::High)));
}

void HapticManager::SetVibrationLevel(int32_t inLevel) {
    Preferences::SetInt(vibration, std::clamp(inLevel, Number(Level::Off), Number(Level::High)));
}
