/*
 * Keeps the quality in two forms: the preference holds the level as chosen, mCurrentQuality what
 * InEffect makes of it. ApplyQuality updates both, then tells the stadium, then the listeners of
 * OnQualityChanged. A change by the user also ends in OnUserQualityChangeFinished, at once or when
 * the stadium has been set up again.
 */
#include "stadium/world/GraphicsQualityManager.h"

#include "platform/base/Preferences.h"
#include "platform/scene/Object.h"
#include "stadium/world/StadiumScene.h"

#include <algorithm>

namespace {

using Quality = GraphicsQualityManager::GraphicsQualitySetting;

Quality InEffect(Quality inStored) {
    return inStored == Quality::Low    ? Quality::VeryLow
           : inStored == Quality::High ? Quality::Medium
                                       : inStored;
}

}

void GraphicsQualityManager::Setup() {
    int32_t stored = Preferences::GetInt(QUALITY_SETTING_PREF, Number(Quality::Medium));
    ApplyQuality(static_cast<Quality>(std::clamp(stored, 0, Number(Quality::VeryHigh))), false);
}

void GraphicsQualityManager::ApplyQuality(GraphicsQualitySetting inQuality, bool inUserInput) {
    Preferences::SetInt(QUALITY_SETTING_PREF, Number(inQuality));
    GraphicsQualitySetting next = InEffect(inQuality);
    // Compares levels in effect: from Medium to High nothing changes, so the stadium isn't set up
    // again.
    bool hasChanged = std::exchange(mCurrentQuality, next) != next;
    auto* stadium = StadiumScene::Find();
    if (stadium) stadium->UpdateQualityFeatures(*this);
    OnQualityChanged(mCurrentQuality);
    if (!inUserInput) return;
    // One that is hidden is set up when it is seen again.
    if (hasChanged && stadium && stadium->IsPlayerStadium() && stadium->GetObject().IsActive())
        stadium->SetupOwnStadium([this] { OnUserQualityChangeFinished(); });
    else
        OnUserQualityChangeFinished();
}

float GraphicsQualityManager::GetCrowdDensity() const {
    constexpr float densities[] = {0.3f, 0.65f, 1}; // of the levels in effect
    // The levels in effect are 0, 2 and 4, which gives the indices 0, 1 and 2.
    return densities[Number(mCurrentQuality) / 2];
}
