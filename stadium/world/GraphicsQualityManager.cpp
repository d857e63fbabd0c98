#include "stadium/world/GraphicsQualityManager.h"

#include "platform/base/Preferences.h"

#include <algorithm>

void GraphicsQualityManager::Setup() {
    ApplyQuality(GetCurrentQuality(), false);
    mIsReady = true;
}

GraphicsQualityManager::GraphicsQualitySetting GraphicsQualityManager::GetCurrentQuality() const {
    using enum GraphicsQualitySetting;
    int stored = Preferences::Exists(QUALITY_SETTING_PREF) ? Preferences::GetInt(QUALITY_SETTING_PREF)
                                                           : Number(Medium);
    // Always an even one.
    return static_cast<GraphicsQualitySetting>(std::clamp(stored, 0, Number(VeryHigh)) / 2 * 2);
}

void GraphicsQualityManager::ApplyQuality(GraphicsQualitySetting inQuality, bool inUserInput) {
    Preferences::SetInt(QUALITY_SETTING_PREF, Number(inQuality));
    OnQualityChanged(GetCurrentQuality());
    if (inUserInput) OnUserQualityChangeFinished();
}

float GraphicsQualityManager::GetCrowdDensity() const {
    constexpr float densities[] = {0.3f, 0.65f, 1};
    return densities[Number(GetCurrentQuality()) / 2];
}
