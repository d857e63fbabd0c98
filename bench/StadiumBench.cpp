#include "bench/Bench.h"
#include "bench/CareerOnScreen.h"

#include "app/BaseGameManager.h"
#include "app/SaveData.h"
#include "club/Team.h"
#include "stadium/world/StadiumScene.h"
#include "ui/stadium/StadiumUpgradeScreen.h"

// The builder: at rest, while the view turns, and from a choice until it is seen.
BENCH(stadium) {
    CareerOnScreen game;
    game.Pass(60);
    double fill = Frames::FillMilliseconds();
    Bench::Print("ui.fill_ms", fill, "ms");
    auto print = [&](const char* name, int rounds, const std::function<void()>& work) {
        Bench::Print(name, Frames::BestMilliseconds(rounds, work), "ms");
    };
    print("stadium.open_ms", 1, [&] {
        UIManager::instance->ChangeScreen<StadiumUpgradeScreen>(true);
        game.Frame();
    });
    game.Pass(120);
    print("stadium.rest_frame_ms", 30, [&] { game.Frame(); });
    StadiumScene& scene = *ArtSceneManager::instance->GetScene<StadiumScene>();
    scene.SetCamera(StadiumScene::CameraType::SequenceCamera);
    game.Pass(60);
    print("stadium.turn_frame_ms", 30, [&] { game.Frame(); });

    StadiumUserData changed = *BaseGameManager::GetTeam().data->stadiumUserData;
    scene.SetCamera(StadiumScene::CameraType::TutorialStadiumCamera);
    game.Pass(120);
    print("stadium.stand_ms", 4, [&] {
        changed.sectionData[1].claddingId = changed.sectionData[1].claddingId == 43 ? 16 : 43;
        scene.Preview(changed);
        game.Frame();
    });
    print("stadium.land_ms", 4, [&] {
        changed.seed++;
        scene.Preview(changed);
        game.Frame();
    });
}
