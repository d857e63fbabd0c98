#include "stadium/world/BenchmarkManager.h"

#include "analytics/AnalyticsManager.h"
#include "analytics/TrevastManager.h"
#include "career/App.h"
#include "platform/base/Clock.h"
#include "platform/base/Log.h"
#include "platform/base/Preferences.h"
#include "platform/device/Device.h"
#include "platform/device/Host.h"
#include "platform/draw/Camera.h"
#include "platform/draw/FirstUse.h"
#include "platform/draw/Screen.h"
#include "stadium/world/StadiumScene.h"

#include <chrono>

namespace {

constexpr const char* unsentReport = "BenchmarkReport";

double MillisecondsSince(std::chrono::steady_clock::time_point inStart) {
    return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - inStart).count();
}

constexpr RenderTarget::Options options{.hasDepth = true, .samples = 4};

// Whether the device can fill the picture as often as a match needs, since ground, pitch, footballers and
// crowd lie on top of each other. Measured on a part of it, which takes little memory, and several times, as
// other programs may interfere.
bool CanFill(glm::ivec2 inSize) {
    constexpr int parts = 4, layers = 4, attempts = 3;
    RenderTarget part(inSize.x, inSize.y / parts + 1, options);
    constexpr double longest = BenchmarkManager::ACCEPTABLE_FRAME_TIME / 3; // for all parts and layers
    for (int attempt = 0; attempt < attempts; attempt++) {
        auto start = std::chrono::steady_clock::now();
        for (int i = 0; i < parts * layers; i++) {
            part.Clear({0, 0, 0, 1});
            part.Finish();
        }
        part.Read(0, 0, 1, 1); // waits until it is drawn
        if (MillisecondsSince(start) <= longest) return true;
    }
    return false;
}

}

void BenchmarkManager::Start(bool inOverridePreference) {
    if (mIsComplete || (!inOverridePreference && Preferences::GetInt(HAS_BENCHMARKED_PREF) == 1)) {
        mIsComplete = true;
        return;
    }
    Leave(); // a benchmark that a restart of the game has cut short
    mStadium = StadiumScene::Find();
    if (!Screen::Find() || !mStadium) {
        mIsComplete = true; // there is nothing to measure; the next start tries again
        return;
    }
    constexpr int littleMemory = 1000; // megabytes
    bool hasMuchToFill = Device::Model().starts_with("iPad");
    mLevel = hasMuchToFill || Device::MemoryMegabytes() <= littleMemory ? Quality::Medium : Quality::VeryHigh;
    mPictures = 0;
    mQuality.ApplyQuality(mLevel, false);
}

void BenchmarkManager::Leave() {
    for (auto& camera : std::exchange(mKept, {}))
        if (camera) camera->keepsPicture = false;
    if (mStadium) mStadium->LeaveBenchmark();
    mTarget = mFirstTarget = nullptr;
    mGenerationStart = mGenerationMilliseconds = mFramesWaited = 0;
}

// The user mustn't see this stadium: the screen's picture is drawn before, and stays as it is.
void BenchmarkManager::SetupStadium() {
    constexpr float share = 0.47f; // of the screen, for a match
    const Screen& screen = Screen::Get();
    const glm::ivec2 size(screen.Width(), static_cast<float>(screen.Height()) * share + 1);
    if (!mFirstTarget) {
        // A device that can hardly fill the picture needn't try the stadium.
        if (!CanFill(size)) return End(Quality::VeryLow);
        mFirstTarget = std::make_shared<RenderTarget>(64, 64, options);
        return;
    }
    // Allocating this much memory gets a frame of its own.
    if (!mTarget) {
        mTarget = std::make_shared<RenderTarget>(size.x, size.y, options);
        return;
    }
    constexpr int mostFrames = 60; // to wait until all cameras have a picture
    std::vector<Camera*> cameras = Camera::AllOn();
    bool isDrawn =
        std::none_of(cameras.begin(), cameras.end(), [](Camera* each) { return !each->ScreenPicture(); });
    if (Host::IsWatched() && !isDrawn && ++mFramesWaited < mostFrames) return;
    for (Camera* camera : cameras) {
        camera->keepsPicture = true;
        mKept.emplace_back(*camera);
    }
    mGenerationStart = Clock::RealSeconds();
    mStadium->SetupBenchmarkStadium();
}

void BenchmarkManager::Update() {
    if (mIsComplete) return;
    if (!mStadium) return End(Quality::VeryLow);
    if (mGenerationStart == 0) return SetupStadium();
    if (!mStadium->IsReady()) return;
    if (mGenerationMilliseconds == 0) {
        constexpr int slowGeneration = 6000;
        mGenerationMilliseconds = static_cast<int>((Clock::RealSeconds() - mGenerationStart) * 1000) + 1;
        if (mGenerationMilliseconds >= slowGeneration || mHasLowMemory) return End(Quality::VeryLow);
    }
    mStadium->UpdateQualityFeatures(mQuality);
    if (!mStadium->PrepareMatch() || (Host::IsWatched() && FirstUse::DrawNext(FirstUse::When::Loading)))
        return;
    // The first picture is tiny: it creates what the others only use.
    constexpr int pictures = 4;
    double milliseconds = Measure(mPictures == 0 ? mFirstTarget : mTarget);
    mBest = mPictures <= 1 ? milliseconds : std::min(mBest, milliseconds);
    if (++mPictures == 1 || (mPictures < pictures && milliseconds < 2 * JUMP_TO_LOW_FRAME_TIME)) return;
    Log::Info(fmt::format("Benchmarked {} - Average frame {:.1f}ms", NameOf(mLevel), mBest));
    mTimes.at(static_cast<size_t>(Number(mLevel))) = mBest;
    Quality next = ChooseNext(mLevel, mBest);
    if (next == mLevel) return End(next);
    if (next == Quality::VeryLow || mHasLowMemory) return End(Quality::VeryLow);
    mLevel = next;
    mPictures = 0;
    mQuality.ApplyQuality(mLevel, false);
}

BenchmarkManager::Quality BenchmarkManager::ChooseNext(Quality inMeasured, double inMilliseconds) {
    if (inMilliseconds <= ACCEPTABLE_FRAME_TIME) return inMeasured;
    if (inMilliseconds > JUMP_TO_LOW_FRAME_TIME || inMeasured != Quality::VeryHigh) return Quality::VeryLow;
    return Quality::Medium;
}

double BenchmarkManager::Measure(const std::shared_ptr<RenderTarget>& inTarget) {
    auto start = std::chrono::steady_clock::now();
    mStadium->DrawMatchOn(inTarget);
    inTarget->Read(0, 0, 1, 1); // waits until it is drawn
    return MillisecondsSince(start);
}

void BenchmarkManager::End(Quality inLevel) {
    const int generationMilliseconds = mGenerationMilliseconds;
    mQuality.ApplyQuality(inLevel, false);
    Leave();
    Preferences::SetInt(HAS_BENCHMARKED_PREF, 1);
    Preferences::SetText(SELECTED_BENCHMARKED_PREF, NameOf(inLevel));
    Json::Object report{{"SelectedQuality", NameOf(inLevel)}, {"GenerationMS", generationMilliseconds}};
    // Levels below the chosen one weren't measured, and are reported as 0.
    for (int level = 0; level <= Number(inLevel); level++)
        report.emplace_back(NameOf(static_cast<Quality>(level)), mTimes[static_cast<size_t>(level)]);
    Preferences::SetText(unsentReport, Json(std::move(report)).ToText());
    Report();
    Log::Info("Set acceptable quality to: " + NameOf(inLevel));
    mIsComplete = true;
}

void BenchmarkManager::Report() {
    if (!AnalyticsManager::HasConsent() || !Preferences::Exists(unsentReport)) return;
    Json report = Json::Parse(Preferences::GetText(unsentReport));
    Preferences::Delete(unsentReport);
    TrevastManager::SendAnalyticsEvent(TrevastManager::AnalyticsEvent::InitialBenchmark, report.Members());
    if (App::instance) App::instance->analytics->SendAzureAnalytics("InitialBenchmark", report);
}
