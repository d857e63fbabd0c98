#include "bench/Bench.h"
#include "bench/Frames.h"

#include "app/StartGame.h"
#include "platform/base/BackgroundWork.h"
#include "platform/base/Clock.h"
#include "platform/base/Files.h"
#include "platform/device/Host.h"
#include "platform/draw/Screen.h"
#include "platform/scene/World.h"
#include "platform/ui/Interface.h"
#include "server/EmbeddedBackend.h"
#include "tools/match/RunningMatch.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UIScreen.h"

#include <filesystem>
#include <thread>
#include <unistd.h>

namespace {

bool IsAt(std::string_view inScreen) {
    UIManager* ui = UIManager::instance.Find();
    return ui && ui->CurrentScreen() && ui->CurrentScreen()->GetObject().Name() == inScreen && ui->IsIdle() &&
           !ui->dialogBoxManager->IsShowingAnyDialog(false);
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
        auto frame = [&] { Clock::Pass(1.0 / 60), world.Step(); };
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
        std::vector<double> frames;
        for (int i = 0; i < 600; i++) {
            waitForWorker();
            frames.push_back(Frames::BestMilliseconds(1, frame));
        }
        std::ranges::sort(frames);
        Bench::Print("frame.match_ms", frames[frames.size() / 4], "ms");
        Bench::Print("frame.match_draw_calls", static_cast<double>(Screen::Get().DrawCalls()), "");
    }
    BackendKit::Set(nullptr);
    std::filesystem::remove_all(folder);
}
