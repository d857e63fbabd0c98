#include "bench/Bench.h"
#include "bench/Frames.h"

#include "app/StartGame.h"
#include "platform/base/BackgroundWork.h"
#include "platform/base/Clock.h"
#include "platform/base/Files.h"
#include "platform/device/Host.h"
#include "platform/scene/World.h"
#include "platform/ui/Interface.h"
#include "platform/ui/ScrollView.h"
#include "server/EmbeddedBackend.h"
#include "tools/match/NewCareer.h"
#include "ui/economy/StoreScreen.h"
#include "ui/framework/UIDialogBoxManager.h"

#include <filesystem>
#include <thread>
#include <unistd.h>

namespace {

void Frame(World& ioWorld) {
    while (BackgroundWork::IsUnderWay())
        std::this_thread::yield();
    Clock::Pass(1.0 / 60);
    ioWorld.Step();
}

bool IsAtHome() {
    UIManager* ui = UIManager::instance.Find();
    return ui && ui->CurrentScreen() && ui->CurrentScreen() == ui->GetScreen(UIManager::Screen::HomeScreen) &&
           ui->IsIdle() && !ui->dialogBoxManager->IsShowingAnyDialog(false);
}

}

// From the tap on the tab to the first frame with all that is sold, and a frame while it scrolls.
BENCH(store) {
    std::string folder = std::filesystem::temp_directory_path() / "store-XXXXXX";
    Files::SetDataFolder(mkdtemp(folder.data()));
    Clock::StepByHand(DateTime(2026, 1, 1));
    BackendKit::Set(std::make_unique<EmbeddedBackend>(Files::DataFolder() + "/backend.db"));
    {
        World world;
        Host host(world, {.size = {Frames::width, Frames::height}, .isOffscreen = true});
        Interface ui(world);
        StartGame(host);
        while (!IsAtHome()) {
            NewCareer::SkipFounding();
            Frame(world);
        }
        for (int i = 0; i < 60; i++)
            Frame(world);
        Bench::Print("ui.fill_ms", Frames::FillMilliseconds(), "ms");
        Bench::Print("store.open_ms",
                     Frames::BestMilliseconds(1,
                                              [&] {
                                                  UIManager::instance->ChangeScreen<StoreScreen>(true);
                                                  Frame(world);
                                              }),
                     "ms");
        for (int i = 0; i < 60; i++)
            Frame(world);
        ScrollView& scroll = *UIManager::instance->GetScreen<StoreScreen>()->scroll;
        float place = 0;
        Bench::Print("store.scroll_frame_ms",
                     Frames::BestMilliseconds(60,
                                              [&] {
                                                  scroll.SetPosition({0, place += 1.0f / 60});
                                                  Frame(world);
                                              }),
                     "ms");
    }
    BackendKit::Set(nullptr);
    std::filesystem::remove_all(folder);
}
