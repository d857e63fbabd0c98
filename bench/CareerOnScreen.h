/*
 * Starts the whole game offscreen and brings it to an idle home screen, on a clock that moves only
 * by hand. The constructor prepares the data folder, clock and backend before the game starts, and
 * users then move time on with Frame, Pass or WaitFor.
 */
#pragma once
// A new career on its home screen, with data of its own, from which other screens can be measured.

#include "bench/Frames.h"

#include "app/StartGame.h"
#include "platform/base/BackgroundWork.h"
#include "platform/base/Clock.h"
#include "platform/base/Files.h"
#include "platform/device/Host.h"
#include "platform/scene/World.h"
#include "platform/ui/Interface.h"
#include "server/EmbeddedBackend.h"
#include "tools/match/NewCareer.h"
#include "ui/framework/Screens.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UIManager.h"

#include <filesystem>
#include <optional>
#include <thread>
#include <unistd.h>

// The data folder, clock and backend are set for the whole process, so two of these cannot live
// side by side.
class CareerOnScreen {
public:
    CareerOnScreen() {
        // mkdtemp writes the unique name over the X's in mFolder itself, so the destructor later
        // removes the very folder that was made here.
        Files::SetDataFolder(mkdtemp(mFolder.data()));
        Clock::StepByHand(DateTime(2026, 1, 1));
        BackendKit::Set(std::make_unique<EmbeddedBackend>(Files::DataFolder() + "/backend.db"));
        world.emplace();
        host.emplace(*world, Host::Options{.size = {Frames::width, Frames::height}, .isOffscreen = true});
        ui.emplace(*world);
        StartGame(*host);
        WaitFor(UIManager::Screen::HomeScreen);
    }
    ~CareerOnScreen() {
        // Interface and Host were given the world by reference, so they go before it. The explicit
        // resets also make all three go before the backend and the folder, which members would
        // otherwise outlive.
        ui.reset();
        host.reset();
        world.reset();
        BackendKit::Set(nullptr);
        std::filesystem::remove_all(mFolder);
    }

    static void WaitForWorkers() {
        while (BackgroundWork::IsUnderWay())
            std::this_thread::yield();
    }
    // Workers finish before time moves on, so what a frame finds done does not depend on how fast
    // other threads are.
    void Frame() {
        WaitForWorkers();
        Clock::Pass(1.0 / 60);
        world->Step();
    }
    void Pass(int inFrames) {
        for (int i = 0; i < inFrames; i++)
            Frame();
    }
    // On the way to the home screen the club is founded as the game suggests. Nothing is drawn.
    void WaitFor(UIManager::Screen inScreen) {
        // The manager may not exist yet in the first frames, hence the checks for null. Being
        // current is not enough: the screen must also be idle, with no dialog in front.
        auto isThere = [&] {
            UIManager* screens = UIManager::instance.Find();
            return screens && screens->CurrentScreen() &&
                   screens->CurrentScreen() == screens->GetScreen(inScreen) && screens->IsIdle() &&
                   !screens->dialogBoxManager->IsShowingAnyDialog(false);
        };
        host->drawsEachFrame = false;
        for (int frames = 0; !isThere(); frames++) {
            // 3600 frames are one minute of game time, after which waiting is given up instead of
            // hanging for good.
            if (frames > 3600) throw std::runtime_error("A screen does not come");
            NewCareer::SkipFounding();
            Frame();
        }
        host->drawsEachFrame = true;
    }

    std::optional<World> world;
    std::optional<Host> host;
    std::optional<Interface> ui;

private:
    std::string mFolder = std::filesystem::temp_directory_path() / "bench-XXXXXX";
};
