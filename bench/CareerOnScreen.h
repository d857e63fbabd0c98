#pragma once
// A new career on its home screen, with data of its own, to measure the screens behind it.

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
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UIManager.h"

#include <filesystem>
#include <optional>
#include <thread>
#include <unistd.h>

class CareerOnScreen {
public:
    CareerOnScreen() {
        Files::SetDataFolder(mkdtemp(mFolder.data()));
        Clock::StepByHand(DateTime(2026, 1, 1));
        BackendKit::Set(std::make_unique<EmbeddedBackend>(Files::DataFolder() + "/backend.db"));
        world.emplace();
        host.emplace(*world, Host::Options{.size = {Frames::width, Frames::height}, .isOffscreen = true});
        ui.emplace(*world);
        StartGame(*host);
        while (!IsOnHomeScreen()) {
            NewCareer::SkipFounding();
            Frame();
        }
    }
    ~CareerOnScreen() {
        ui.reset();
        host.reset();
        world.reset();
        BackendKit::Set(nullptr);
        std::filesystem::remove_all(mFolder);
    }

    void Frame() {
        while (BackgroundWork::IsUnderWay())
            std::this_thread::yield();
        Clock::Pass(1.0 / 60);
        world->Step();
    }
    void Pass(int inFrames) {
        for (int i = 0; i < inFrames; i++)
            Frame();
    }

    std::optional<World> world;
    std::optional<Host> host;
    std::optional<Interface> ui;

private:
    static bool IsOnHomeScreen() {
        UIManager* screens = UIManager::instance.Find();
        return screens && screens->CurrentScreen() &&
               screens->CurrentScreen() == screens->GetScreen(UIManager::Screen::HomeScreen) &&
               screens->IsIdle() && !screens->dialogBoxManager->IsShowingAnyDialog(false);
    }

    std::string mFolder = std::filesystem::temp_directory_path() / "bench-XXXXXX";
};
