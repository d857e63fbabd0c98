#pragma once
// How richly this device draws: chosen at the first start by the benchmark, later by the user, and kept as a
// preference. The 3D scenes ask it for what they may show.

#include "platform/base/Enum.h"
#include "platform/base/Event.h"

class GraphicsQualityManager {
public:
    // In effect are VeryLow, Medium and VeryHigh; the others count as the one below.
    CLASS_ENUM(GraphicsQualitySetting, VeryLow, Low, Medium, High, VeryHigh, Count)
    static constexpr const char* QUALITY_SETTING_PREF = "GraphicsQuality";

    Event<GraphicsQualitySetting> OnQualityChanged;
    Event<> OnUserQualityChangeFinished; // all that it changes has been set up anew

    void Setup();
    bool IsReady() const { return mIsReady; }
    GraphicsQualitySetting GetCurrentQuality() const;
    void ApplyQuality(GraphicsQualitySetting inQuality, bool inUserInput);

    bool IsTownVisible() const { return IsAbove(GraphicsQualitySetting::Low); } // around a match
    bool UseClouds() const { return IsAbove(GraphicsQualitySetting::Low); }
    bool UseGoalNets() const { return IsAbove(GraphicsQualitySetting::Low); }
    bool UseUIBackgroundEffects() const { return IsAbove(GraphicsQualitySetting::Medium); }
    bool UseSmoothEdges() const { return IsAbove(GraphicsQualitySetting::Low); }
    bool UseDetailedFigures() const { return IsAbove(GraphicsQualitySetting::Low); }
    float GetCrowdDensity() const; // 0 to 1

private:
    bool IsAbove(GraphicsQualitySetting inQuality) const {
        return Number(GetCurrentQuality()) > Number(inQuality);
    }

    bool mIsReady = false;
};
