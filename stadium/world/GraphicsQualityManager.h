#pragma once

#include "platform/base/Enum.h"
#include "platform/base/Event.h"

// The graphics quality: found by the benchmark at the first start, or chosen by the user. Low and High only
// exist in stored settings, and count as the level below them.
class GraphicsQualityManager {
public:
    CLASS_ENUM(GraphicsQualitySetting, VeryLow, Low, Medium, High, VeryHigh, Count)
    static constexpr const char* QUALITY_SETTING_PREF = "GraphicsQuality";

    // Whether a match is shown in the stadium or from above; the user chooses.
    static inline bool use3DPlayers = false;

    void Setup(); // once the content is there
    void ApplyQuality(GraphicsQualitySetting inQuality, bool inUserInput);
    GraphicsQualitySetting CurrentQuality() const { return mCurrentQuality; }

    bool UseShadows() const { return mCurrentQuality >= GraphicsQualitySetting::Medium; }
    // The town around a match. Views that stand still are drawn only once, so they always show it.
    bool IsTownVisible() const { return mCurrentQuality >= GraphicsQualitySetting::Medium; }
    // Otherwise textures are half as wide.
    bool UseFullTextures() const { return mCurrentQuality >= GraphicsQualitySetting::High; }
    bool UseClouds() const { return mCurrentQuality >= GraphicsQualitySetting::Medium; }
    bool ShowTraffic() const { return mCurrentQuality >= GraphicsQualitySetting::High; } // all the time
    bool UseGoalNets() const { return mCurrentQuality >= GraphicsQualitySetting::Medium; }
    bool UseSmoothEdges() const { return mCurrentQuality >= GraphicsQualitySetting::Medium; }
    bool UseDetailedFigures() const { return mCurrentQuality >= GraphicsQualitySetting::Medium; }
    float GetCrowdDensity() const; // the share of the spectators that is drawn
    // Extras of a match: camera flashes in the stands, and people beside the pitch.
    bool UseAmbientParticles() const { return mCurrentQuality >= GraphicsQualitySetting::Medium; }
    bool ShowPitchsideStaff() const { return mCurrentQuality >= GraphicsQualitySetting::Medium; }
    bool UseUIParticles() const { return mCurrentQuality > GraphicsQualitySetting::VeryLow; }
    bool UseUIBackgroundEffects() const { return mCurrentQuality > GraphicsQualitySetting::Medium; }

    Event<GraphicsQualitySetting> OnQualityChanged;
    Event<> OnUserQualityChangeFinished; // after a change by the user, once the stadium is shown with it

private:
    GraphicsQualitySetting mCurrentQuality = GraphicsQualitySetting::Medium;
};
