#pragma once

#include "platform/base/Enum.h"
#include "platform/base/Event.h"

// How richly the game is drawn: as the benchmark has found at the first start, or as the player has chosen.
// Low and High exist in stored settings only: they count as the level below them.
class GraphicsQualityManager {
public:
    CLASS_ENUM(GraphicsQualitySetting, VeryLow, Low, Medium, High, VeryHigh, Count)
    static constexpr const char* QUALITY_SETTING_PREF = "GraphicsQuality";

    // Whether a match is shown in the stadium, else from above; the player chooses.
    static inline bool use3DPlayers = false;

    void Setup(); // once the content is there
    void ApplyQuality(GraphicsQualitySetting inQuality, bool inUserInput);
    GraphicsQualitySetting CurrentQuality() const { return mCurrentQuality; }

    bool UseShadows() const { return mCurrentQuality >= GraphicsQualitySetting::Medium; }
    // Around a match. Where nothing moves it is drawn once, so it always is.
    bool IsTownVisible() const { return mCurrentQuality >= GraphicsQualitySetting::Medium; }
    // Else they are half as wide.
    bool UseFullTextures() const { return mCurrentQuality >= GraphicsQualitySetting::High; }
    bool UseClouds() const { return mCurrentQuality >= GraphicsQualitySetting::Medium; }
    bool ShowTraffic() const { return mCurrentQuality >= GraphicsQualitySetting::High; } // that never rests
    bool UseGoalNets() const { return mCurrentQuality >= GraphicsQualitySetting::Medium; }
    bool UseSmoothEdges() const { return mCurrentQuality >= GraphicsQualitySetting::Medium; }
    bool UseDetailedFigures() const { return mCurrentQuality >= GraphicsQualitySetting::Medium; }
    float GetCrowdDensity() const; // the share of the spectators that is drawn
    // Beside a match: flashes in the stands, and who stands beside the pitch.
    bool UseAmbientParticles() const { return mCurrentQuality >= GraphicsQualitySetting::Medium; }
    bool ShowPitchsideStaff() const { return mCurrentQuality >= GraphicsQualitySetting::Medium; }
    bool UseUIParticles() const { return mCurrentQuality > GraphicsQualitySetting::VeryLow; }
    bool UseUIBackgroundEffects() const { return mCurrentQuality > GraphicsQualitySetting::Medium; }

    Event<GraphicsQualitySetting> OnQualityChanged;
    Event<> OnUserQualityChangeFinished; // after a change by the player, when his stadium is seen so

private:
    GraphicsQualitySetting mCurrentQuality = GraphicsQualitySetting::Medium;
};
