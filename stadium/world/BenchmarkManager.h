#pragma once
// Finds out at the first start which graphics quality suits this device. It draws a match in a large stadium
// off screen, first at full quality and then with less, until that is fast enough. A few pictures are enough,
// so nobody has to wait.

#include "platform/base/Ref.h"
#include "stadium/world/GraphicsQualityManager.h"

#include <array>

class Camera;
class RenderTarget;
class StadiumScene;

class BenchmarkManager {
public:
    using Quality = GraphicsQualityManager::GraphicsQualitySetting;

    static constexpr const char* HAS_BENCHMARKED_PREF = "HasRunBenchmarkerPref";
    static constexpr const char* SELECTED_BENCHMARKED_PREF = "SelectedBenchmarkerPref"; // the level's name
    static constexpr double ACCEPTABLE_FRAME_TIME = 35;                                 // milliseconds
    static constexpr double JUMP_TO_LOW_FRAME_TIME = 55;

    explicit BenchmarkManager(GraphicsQualityManager& ioQuality) : mQuality(ioQuality) {}

    void Start(bool inOverridePreference);
    void Update(); // in each frame until it is complete
    bool IsComplete() const { return mIsComplete; }
    void OnLowMemory() { mHasLowMemory = true; } // the device says so
    void Report();                               // the result to analytics, once the user has agreed to that

    // The quality to try after one that took this long; the same one if it was fast enough.
    static Quality ChooseNext(Quality inMeasured, double inMilliseconds);

private:
    void SetupStadium();
    void Leave();
    double Measure(const std::shared_ptr<RenderTarget>& inTarget); // milliseconds
    void End(Quality inLevel);

    GraphicsQualityManager& mQuality;
    Ref<StadiumScene> mStadium;
    std::shared_ptr<RenderTarget> mFirstTarget, mTarget;
    Quality mLevel = Quality::VeryHigh;
    std::vector<Ref<Camera>> mKept; // cameras that keep showing their last picture
    int mFramesWaited = 0;
    int mPictures = 0; // of this level
    double mGenerationStart = 0;
    int mGenerationMilliseconds = 0;                     // 0 until the stadium is there
    std::array<double, Number(Quality::Count)> mTimes{}; // of a picture, by level; 0 if it was not measured
    double mBest = 0;                                    // milliseconds
    bool mHasLowMemory = false;
    bool mIsComplete = false;
};
