/*
 * Puts a foreign stadium in place of the player's, asks for the own one twice in a row and counts
 * how often land gets made until it stands again.
 */
#include "stadium/world/SceneryManager.h"

#include "backend/SaveData.h"
#include "club/Team.h"
#include "stadium/world/StadiumScene.h"
#include "stadium/world/Surroundings.h"
#include "tests/app/AppFixture.h"
#include "ui/framework/Screens.h"

namespace {

class SceneryManagerTest : public AppFixture {};

// What a replay or a visit has shown there must be gone when the player comes home.
TEST_F(SceneryManagerTest, TheOwnStadiumComesBackOnce) {
    Start();
    ASSERT_TRUE(RunTo(UIManager::Screen::HomeScreen));
    SceneryManager& scenery = *Game::instance->sceneryManager;
    ASSERT_TRUE(scenery.stadiumScene);
    *BaseGameManager::GetTeam().data->stadiumUserData = StadiumScene::MakePlainStadium(1);
    int made = 0;
    scenery.stadiumScene->surroundings->onMaking.ListenAlways([&] { made++; });
    scenery.stadiumScene->SetupOwnStadiumWithCustomSeed(4711, Biome::Temperate, 0.2f, nullptr);
    scenery.ResetStadium();
    scenery.ResetStadium();
    EXPECT_TRUE(scenery.IsResetting());
    EXPECT_TRUE(RunUntil([&] { return !scenery.IsResetting() && scenery.stadiumScene->IsReady(); }));
    // Two makings leave room for the foreign land and the own one; a third would mean that the
    // second request started the work again.
    EXPECT_LE(made, 2);
    EXPECT_TRUE(scenery.stadiumScene->IsPlayerStadium());
}

}
