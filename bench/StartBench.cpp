/*
 * Times the start of the whole game until a given screen can be used, first with an empty data
 * folder and then with the career that the first run left there, so the two runs can't be swapped.
 * Each run has its own world and backend and a clock moved by hand. It reports the time on that
 * clock and the bare work.
 */
#include "bench/Bench.h"

#include "app/StartGame.h"
#include "platform/base/BackgroundWork.h"
#include "platform/base/Clock.h"
#include "platform/base/Files.h"
#include "platform/device/Host.h"
#include "platform/scene/World.h"
#include "platform/ui/Interface.h"
#include "server/EmbeddedBackend.h"
#include "tools/match/NewCareer.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UIScreen.h"

#include <filesystem>
#include <thread>
#include <unistd.h>

namespace {

constexpr double frameSeconds = 1.0 / 60;

// Early frames, before there is a UIManager or a screen, count as not usable, and so does a screen
// that is still changing or has a dialog over it.
bool IsUsable(std::string_view inScreen) {
    UIManager* ui = UIManager::instance.Find();
    return ui && ui->CurrentScreen() && ui->CurrentScreen()->GetObject().Name() == inScreen && ui->IsIdle() &&
           !ui->dialogBoxManager->IsShowingAnyDialog(false);
}

// Measures the start of the game up to a screen, and then goes on to the home screen. A frame takes as long
// as its work, but at least as long as on a phone.
void Start(const char* inFigure, std::string_view inScreen) {
    Clock::StepByHand(DateTime(2026, 1, 1));
    BackendKit::Set(std::make_unique<EmbeddedBackend>(Files::DataFolder() + "/backend.db"));
    double worked = 0, seconds = 0;
    {
        World world;
        Host host(world, {.size = {1080, 1920}, .isOffscreen = true});
        host.drawsEachFrame = false;
        Interface ui(world);
        auto measure = [&](auto work) {
            auto start = std::chrono::steady_clock::now();
            work();
            double seconds = std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
            worked += seconds;
            // A step of 5 ms adds 5 ms to worked but passes a full frame of about 16.7 ms; one of
            // 40 ms adds 40 ms to both.
            Clock::Pass(std::max(seconds, frameSeconds));
        };
        measure([&] { StartGame(host); });
        while (!IsUsable(inScreen)) {
            if (Clock::RealSeconds() > 60)
                throw std::runtime_error("This screen does not come: " + std::string(inScreen));
            measure([&] {
                // Waiting inside the measured step charges background work to this frame and has
                // its results ready before the world steps.
                while (BackgroundWork::IsUnderWay())
                    std::this_thread::yield();
                NewCareer::AcceptNotice();
                world.Step();
            });
        }
        seconds = Clock::RealSeconds();
        while (!IsUsable("HomeScreen")) {
            NewCareer::SkipFounding();
            Clock::Pass(frameSeconds);
            world.Step();
        }
        // The queue of cloud functions forgets what it has sent, as in a new program.
        for (int i = 0; i < 60; i++) {
            Clock::Pass(1 / 3.0);
            world.Step();
        }
    }
    // Comes after the block, so the world, host and interface are gone before their backend is.
    BackendKit::Set(nullptr);
    Bench::Print(std::string("start.") + inFigure + "_ms", seconds * 1000, "ms");
    Bench::Print(std::string("start.") + inFigure + "_work_ms", worked * 1000, "ms");
}

}

BENCH(start) {
    std::string folder = std::filesystem::temp_directory_path() / "start-XXXXXX";
    // mkdtemp writes the real name into folder itself, which remove_all needs at the end.
    Files::SetDataFolder(mkdtemp(folder.data()));
    Start("first_screen", "CreateTeamScreen"); // a new career
    Start("next_start", "HomeScreen");
    std::filesystem::remove_all(folder);
}
