#include "bench/Bench.h"
#include "bench/Frames.h"

#include "app/BaseGameManager.h"
#include "app/SaveData.h"
#include "app/StartGame.h"
#include "club/Team.h"
#include "platform/base/BackgroundWork.h"
#include "platform/base/Clock.h"
#include "platform/base/Files.h"
#include "platform/device/Host.h"
#include "platform/scene/World.h"
#include "platform/ui/Interface.h"
#include "server/EmbeddedBackend.h"
#include "tools/match/NewCareer.h"
#include "ui/club/SquadScreen.h"
#include "ui/framework/UIDialogBoxManager.h"

#include <filesystem>
#include <thread>
#include <unistd.h>

namespace {

constexpr int32_t footballerCount = 40;

void Frame(World& ioWorld) {
    while (BackgroundWork::IsUnderWay())
        std::this_thread::yield();
    Clock::Pass(1.0 / 60);
    ioWorld.Step();
}

bool IsOn(UIManager::Screen inScreen) {
    UIManager* ui = UIManager::instance.Find();
    return ui && ui->CurrentScreen() && ui->CurrentScreen() == ui->GetScreen(inScreen) && ui->IsIdle() &&
           !ui->dialogBoxManager->IsShowingAnyDialog(false);
}

void FillSquad() {
    Team& team = BaseGameManager::GetTeam();
    auto squad = std::make_shared<SquadUserData>(DeepCopy(*team.data->squadUserData));
    for (int32_t id = 0; team.squadManager.GetFootballers().size() + squad->reserveFootballers.size() < 100;
         id++) {
        size_t size =
            squad->startingEleven.size() + squad->subFootballers.size() + squad->reserveFootballers.size();
        if (size >= footballerCount) break;
        if (squad->ContainsFootballer(id)) continue;
        auto footballer = std::make_shared<FootballerUserData>();
        footballer->id = id;
        squad->reserveFootballers.push_back(footballer);
    }
    team.ParseResult(nullptr, squad);
}

}

// From the tap on the tab to the first frame, and a frame while a card is dragged over the others.
BENCH(squad) {
    std::string folder = std::filesystem::temp_directory_path() / "squad-XXXXXX";
    Files::SetDataFolder(mkdtemp(folder.data()));
    Clock::StepByHand(DateTime(2026, 1, 1));
    BackendKit::Set(std::make_unique<EmbeddedBackend>(Files::DataFolder() + "/backend.db"));
    {
        World world;
        Host host(world, {.size = {Frames::width, Frames::height}, .isOffscreen = true});
        Interface ui(world);
        StartGame(host);
        while (!IsOn(UIManager::Screen::HomeScreen)) {
            NewCareer::SkipFounding();
            Frame(world);
        }
        FillSquad();
        for (int i = 0; i < 60; i++)
            Frame(world);
        Bench::Print("ui.fill_ms", Frames::FillMilliseconds(), "ms");

        Bench::Print("squad.open_ms",
                     Frames::BestMilliseconds(1,
                                              [&] {
                                                  UIManager::instance->ChangeScreen<SquadScreen>(true);
                                                  Frame(world);
                                              }),
                     "ms");
        for (int i = 0; i < 60; i++)
            Frame(world);
        const auto& cards = UIManager::instance->GetScreen<SquadScreen>()->startingElevenPlayers;
        auto touch = [&](InputEvent::Kind kind, size_t card) {
            InputEvent event{kind};
            event.position = Rectangle::Of(cards[card]->GetObject()).Position();
            ui.GetPointers().Handle(event);
        };
        touch(InputEvent::Kind::PointerDown, 3);
        size_t next = 0;
        Bench::Print("squad.drag_frame_ms",
                     Frames::BestMilliseconds(60,
                                              [&] {
                                                  touch(InputEvent::Kind::PointerMove, next++ % cards.size());
                                                  Frame(world);
                                              }),
                     "ms");
    }
    BackendKit::Set(nullptr);
    std::filesystem::remove_all(folder);
}
