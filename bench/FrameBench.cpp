#include "bench/Bench.h"
#include "bench/Frames.h"

#include "app/Game.h"
#include "app/StartGame.h"
#include "platform/base/BackgroundWork.h"
#include "platform/base/Clock.h"
#include "platform/base/Files.h"
#include "platform/device/Host.h"
#include "platform/draw/Screen.h"
#include "platform/scene/World.h"
#include "platform/ui/Interface.h"
#include "platform/ui/Rectangle.h"
#include "platform/ui/Toggle.h"
#include "server/EmbeddedBackend.h"
#include "tools/match/NewCareer.h"
#include "tools/match/RunningMatch.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/match/MatchScreen.h"

#include <filesystem>
#include <thread>
#include <unistd.h>

namespace {

using MatchState = MatchManager::MatchState;

constexpr double frameSeconds = 1.0 / 60;

bool IsAt(std::string_view inScreen) {
    UIManager* ui = UIManager::instance.Find();
    return ui && ui->CurrentScreen() && ui->CurrentScreen()->GetObject().Name() == inScreen && ui->IsIdle() &&
           !ui->dialogBoxManager->IsShowingAnyDialog(false);
}

// From the press to the final whistle. A frame takes as long as it works, and at least what a phone gives it.
double SkipToTheEnd(World& ioWorld) {
    MatchManager& match = *Game::instance->matchManager;
    match.OnSkipToEnd();
    UIManager::instance->GetScreen<MatchScreen>()->SetPanel(MatchScreen::Panel::SkipMatch);
    double begin = Clock::RealSeconds();
    while (match.GetMatchState() != MatchState::MatchFinished) {
        auto start = std::chrono::steady_clock::now();
        ioWorld.Step();
        std::chrono::duration<double> taken = std::chrono::steady_clock::now() - start;
        std::this_thread::sleep_for(std::chrono::duration<double>(frameSeconds) - taken);
        Clock::Pass(std::max(taken.count(), frameSeconds));
    }
    return Clock::RealSeconds() - begin;
}

}

// Whole frames of the game at 60 a second, with all that it does in them.
BENCH(frame) {
    std::string folder = std::filesystem::temp_directory_path() / "frame-XXXXXX";
    Files::SetDataFolder(mkdtemp(folder.data()));
    Clock::StepByHand(DateTime(2026, 1, 1));
    BackendKit::Set(std::make_unique<EmbeddedBackend>(Files::DataFolder() + "/backend.db"));
    {
        World world;
        Host host(world, {.size = {Frames::width, Frames::height}, .isOffscreen = true});
        Interface ui(world);
        auto frame = [&] { Clock::Pass(frameSeconds), world.Step(); };
        auto waitForWorker = [] {
            while (BackgroundWork::IsUnderWay())
                std::this_thread::yield();
        };
        auto goTo = [&](std::string_view inScreen) {
            host.drawsEachFrame = false;
            for (int frames = 0; !IsAt(inScreen); frames++) {
                if (frames > 3600)
                    throw std::runtime_error("This screen does not come: " + std::string(inScreen));
                waitForWorker();
                NewCareer::SkipFounding();
                frame();
            }
            host.drawsEachFrame = true;
        };
        Bench::Print("ui.fill_ms", Frames::FillMilliseconds(), "ms");
        StartGame(host);
        goTo("HomeScreen");
        RunningMatch::Start();
        goTo("MatchScreen");
        // The half of the frames that takes longer is left to what else the machine does.
        auto measure = [&](const char* inName, int inCount) {
            std::vector<double> frames;
            for (int i = 0; i < inCount; i++) {
                waitForWorker();
                frames.push_back(Frames::BestMilliseconds(1, frame));
            }
            std::ranges::sort(frames);
            Bench::Print(inName, frames[frames.size() / 4], "ms");
        };
        measure("frame.match_ms", 600);
        Bench::Print("frame.match_draw_calls", static_cast<double>(Screen::Get().DrawCalls()), "");
        auto& screen = *UIManager::instance->GetScreen<MatchScreen>();
        screen.SetPanel(MatchScreen::Panel::Squad);
        measure("frame.squad_panel_ms", 100);
        screen.SetPanel(MatchScreen::Panel::Match);
        screen.statisticsToggle->SetValue(true);
        measure("frame.statistics_ms", 100);
        screen.statisticsToggle->SetValue(false);
        Bench::Print("match.skip_s", SkipToTheEnd(world), "s");
    }
    BackendKit::Set(nullptr);
    std::filesystem::remove_all(folder);
}
