#include "stadium/world/GraphicsQualityManager.h"

#include "platform/base/Preferences.h"

#include <algorithm>

namespace {

using Quality = GraphicsQualityManager::GraphicsQualitySetting;

Quality InEffect(Quality inStored) {
    return inStored == Quality::Low ? Quality::VeryLow : inStored == Quality::High ? Quality::Medium : inStored;
}

}

void GraphicsQualityManager::Setup() {
    int32_t stored = Preferences::GetInt(QUALITY_SETTING_PREF, Number(Quality::VeryHigh));
    ApplyQuality(static_cast<Quality>(std::clamp(stored, 0, Number(Quality::VeryHigh))), false);
}

void GraphicsQualityManager::ApplyQuality(Quality inQuality, bool inUserInput) {
    if (inUserInput) Preferences::SetInt(QUALITY_SETTING_PREF, Number(inQuality));
    mCurrentQuality = InEffect(inQuality);
    OnQualityChanged(mCurrentQuality);
    if (inUserInput) OnUserQualityChangeFinished();
}

float GraphicsQualityManager::GetCrowdDensity() const {
    constexpr float densities[] = {0.3f, 0.65f, 1}; // of the levels in effect
    return densities[Number(mCurrentQuality) / 2];
}
