#include "bench/Bench.h"
#include "bench/CareerOnScreen.h"

#include "career/App.h"
#include "career/Game.h"
#include "match/session/MatchManager.h"
#include "platform/draw/Camera.h"
#include "platform/draw/FirstUse.h"
#include "platform/draw/VertexBuffer.h"
#include "stadium/world/GraphicsQualityManager.h"
#include "stadium/world/MatchCamera.h"
#include "stadium/world/StadiumScene.h"
#include "tools/match/RunningMatch.h"
#include "ui/match/HighlightsController3D.h"
#include "ui/match/MatchScreen.h"

#include <fstream>
#include <malloc.h>

namespace {

double MemoryMegabytes() {
    malloc_trim(0); // free memory that the heap keeps is no growth
    std::ifstream file("/proc/self/statm");
    long all = 0, resident = 0;
    file >> all >> resident;
    return static_cast<double>(resident) * 4096 / 1e6;
}

using Quality = GraphicsQualityManager::GraphicsQualitySetting;

bool IsPlaying() {
    const MatchScreen* screen = UIManager::instance->GetScreen<MatchScreen>();
    return screen && screen == UIManager::instance->CurrentScreen() && UIManager::instance->IsIdle();
}

}

// A match in a stadium with three tiers all around, seen over the whole screen.
BENCH(stadium) {
    CareerOnScreen career;
    Bench::Print("ui.fill_ms", Frames::FillMilliseconds(), "ms");
    GraphicsQualityManager::use3DPlayers = true;
    RunningMatch::Start();
    while (!IsPlaying())
        career.Frame();
    auto& stadium = *ArtSceneManager::instance->GetScene<StadiumScene>();
    // The game does this during splash and loading screens. Else the driver's first drawings would count too.
    for (auto when : {FirstUse::When::Splash, FirstUse::When::Loading})
        while (FirstUse::DrawNext(when))
            continue;
    // Another stadium appears, with all that is made when it is first seen.
    double longest = 0;
    auto measure = [&](auto work) { longest = std::max(longest, Frames::BestMilliseconds(1, work)); };
    measure([&] { stadium.Preview(StadiumScene::MakePlainStadium(3)); });
    measure([&] { stadium.EnterMatch(*Game::instance->matchManager); });
    for (int i = 0; i < 10; i++)
        measure([&] { career.Frame(); });
    Bench::Print("stadium.longest_frame_ms", longest, "ms");
    career.host->drawsEachFrame = false;
    career.Pass(900);
    career.host->drawsEachFrame = true;

    Camera& view = *stadium.highlightsController3D->matchCamera->camera;
    for (auto [quality, name] : {std::pair(Quality::VeryHigh, "high"), std::pair(Quality::VeryLow, "low")}) {
        App::instance->qualityManager->ApplyQuality(quality, false);
        stadium.UpdateQualityFeatures(*App::instance->qualityManager);
        career.Pass(2);
        view.part = {0, 0, 1, 1};
        view.Render();
        VertexBuffer::Amount before = VertexBuffer::drawn;
        view.Render();
        auto print = [&](std::string_view figure, double value, std::string_view unit) {
            Bench::Print(fmt::format("stadium.{}_{}", figure, name), value, unit);
        };
        print("draw_calls", static_cast<double>(VertexBuffer::drawn.calls - before.calls), "");
        print("triangles", static_cast<double>(VertexBuffer::drawn.triangles - before.triangles), "");
        Bench::Print(fmt::format("stadium.frame_{}_ms", name),
                     Frames::BestMilliseconds(12, [&] { view.Render(); }), "ms");
    }

    // Many stadiums in turn, each with its land, must not fill the memory. They differ in size, so the lowest
    // value of several is compared.
    int32_t seed = 0;
    auto show = [&](int inCount) {
        double least = std::numeric_limits<double>::max();
        for (int i = 0; i < inCount; i++) {
            StadiumUserData other = StadiumScene::MakePlainStadium(1 + i % 3);
            stadium.SetupOwnStadiumWithCustomSeed(seed++, Biome::Temperate, 0.5f, nullptr);
            stadium.Preview(other);
            career.Pass(2); // the land comes a frame later
            least = std::min(least, MemoryMegabytes());
        }
        return least;
    };
    show(10);
    double before = show(10);
    show(40);
    Bench::Print("stadium.growth_after_50_mb", show(10) - before, "MB");
}
