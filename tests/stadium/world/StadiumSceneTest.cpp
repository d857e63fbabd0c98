/*
 * Drives the stadium inside the running app: through matches and cups, camera moves, portraits and
 * passing cars. Each test first opens the home screen, then takes the scene from there and changes
 * it directly. What needs several frames is awaited with Frame or RunUntil, as the view and the
 * cars move on with the app's frames.
 */
#include "stadium/world/StadiumScene.h"

#include "club/PlayerVAV.h"
#include "competitions/LeagueManager.h"
#include "competitions/LeagueUserData.h"
#include "net/online/NetworkManager.h"
#include "platform/draw/Camera.h"
#include "stadium/world/CrowdController.h"
#include "stadium/world/GraphicsQualityManager.h"
#include "stadium/world/OrbitCamera.h"
#include "stadium/world/Surroundings.h"
#include "stadium/world/WeatherController.h"
#include "stadium/world/scenery/SceneryVehiclesController.h"
#include "tests/app/AppFixture.h"
#include "tests/match/ShownMatch.h"
#include "ui/framework/Screens.h"

#include <glm/geometric.hpp>

namespace {

class StadiumSceneTest : public AppFixture {
protected:
    StadiumScene& OpenStadium() {
        Start();
        EXPECT_TRUE(RunTo(UIManager::Screen::HomeScreen));
        return *StadiumScene::Find();
    }
    // Needs a started app, because it works on the game's one match manager. The player's own team
    // takes both sides, so no opponent has to be made.
    static MatchManager& MakeMatch() {
        MatchManager& match = *Game::instance->matchManager;
        for (int team : {0, 1})
            match.SetupTeam(Game::instance->player->team, team);
        ShownMatch::In(match);
        return match;
    }
};

TEST_F(StadiumSceneTest, NoShowpieceStandsWhereAMatchIsPlayed) {
    StadiumScene& stadium = OpenStadium();
    Object& showpiece = *stadium.pitchCentreTransform;
    stadium.SetCosmetics(1);
    EXPECT_TRUE(showpiece.IsActive());
    MatchManager& match = MakeMatch();
    stadium.EnterMatch(match);
    EXPECT_FALSE(showpiece.IsActive());
    stadium.LeaveMatch();
    EXPECT_TRUE(showpiece.IsActive());
}

TEST_F(StadiumSceneTest, TheLastRoundsOfACupArePlayedInTheArena) {
    StadiumScene& stadium = OpenStadium();
    MatchManager& match = MakeMatch();
    app->networkManager->SetMatchType(MatchType::CareerCupMatch);
    auto& rounds = Game::instance->leagueManager->GetLeagueData()->careerCupData->knockoutData->matchData;
    for (int32_t next : {0, 2, 3, 4, 5}) {
        // The player's match is in round next, and the list ends with round 5. So the arena is due
        // from 3 on, two rounds before the last, and round 2 is still too early.
        rounds = {{{}, "PLAYER", "ROVERS", nullptr, next}, {{}, "", "", nullptr, 5}};
        stadium.SetupCareerMatch(match);
        EXPECT_EQ(stadium.IsSpecialStadium(), next >= 3) << next;
    }
}

// Every fifth match is played at night. The team is seen once more after it, when the season has moved on.
TEST_F(StadiumSceneTest, AMatchKeepsItsLightWhenTheSeasonGoesOn) {
    StadiumScene& stadium = OpenStadium();
    MatchManager& match = MakeMatch();
    app->networkManager->SetMatchType(MatchType::CareerLeagueMatch);
    auto& season = Game::instance->leagueManager->GetCareerLeagueData()->leagueData->matchData;
    // With 4 played, the next match is the fifth and dark. With 5 played it would be the sixth, by
    // day, but LeaveMatch wasn't called in between, so it is still the same match and has to stay
    // dark. The order of the two matters.
    for (int32_t played : {4, 5}) {
        season.clear();
        for (int32_t round = played; round < 14; round++)
            season.push_back({{}, "PLAYER", "ROVERS", nullptr, round});
        stadium.EnterMatch(match);
        EXPECT_TRUE(stadium.weatherController->IsDark()) << played;
    }
}

TEST_F(StadiumSceneTest, FansOfBothClubsAreFoundInAFullStadium) {
    StadiumScene& stadium = OpenStadium();
    stadium.SetupBenchmarkStadium();
    for (int i = 0; i < 200; i++)
        ASSERT_TRUE(stadium.crowdController->FindSeat(i % 2 == 0, {}));
    stadium.LeaveBenchmark();
}

TEST_F(StadiumSceneTest, TheViewGoesOnToItsGoalWhileAPictureIsTaken) {
    StadiumScene& stadium = OpenStadium();
    stadium.SetStadiumDevelopmentCamera(StadiumScene::CameraState::PitchFocus, Direction::None);
    Frame(5);
    // The portrait is taken while the view is still on its way. If it ended the move, the pitch
    // would not get past 51.
    stadium.RenderPortrait(32, 32);
    constexpr float steeply = 51;
    EXPECT_TRUE(RunUntil([&] { return stadium.orbitCamera->GetPose().pitch > steeply; }));
}

TEST_F(StadiumSceneTest, AStandIsFoundWhereItIsSeen) {
    using enum Direction;
    StadiumScene& stadium = OpenStadium();
    // Goes there and back: the point on the screen that belongs to a stand has to lead to the same
    // stand.
    for (Direction stand : {North, South, East, West, NorthEast, NorthWest, SouthEast, SouthWest})
        EXPECT_EQ(stadium.FindStand(stadium.GetScreenPoint(stand)), stand);
}

// Otherwise it would soon be hidden behind the home screen's panels.
TEST_F(StadiumSceneTest, TheGroundStaysInPlaceWhileTheViewCircles) {
    StadiumScene& stadium = OpenStadium();
    glm::vec2 before = stadium.GetScreenPoint(Direction::None);
    stadium.orbitCamera->turnSpeed = 300;
    // Each comparison is with the first point, not the last one, so a slow drift over the 24
    // frames can't slip through.
    for (int i = 0; i < 8; i++) {
        Frame(3);
        EXPECT_LT(glm::distance(stadium.GetScreenPoint(Direction::None), before), 1) << i;
    }
}

// Cars move only now and then, so that the still view stays cheap. On slow devices it is drawn once.
TEST_F(StadiumSceneTest, CarsDriveWhereTheyCanBeDrawn) {
    using Quality = GraphicsQualityManager::GraphicsQualitySetting;
    StadiumScene& stadium = OpenStadium();
    Surroundings& land = *stadium.surroundings;
    land.Show({.seed = 7, .urbanValue = 0.9f, .biome = Biome::Temperate}, nullptr);
    ASSERT_TRUE(RunUntil([&] { return !land.vehicles->GetVehicles().empty(); }));
    auto getPlace = [&] { return land.vehicles->GetVehicles().front().place; };
    for (auto [quality, drives] : {std::pair(Quality::VeryHigh, true), {Quality::VeryLow, false}}) {
        App::instance->qualityManager->ApplyQuality(quality, false);
        Frame(5);
        glm::vec2 place = getPlace();
        int moves = 0;
        for (int i = 0; i < 30; i++) {
            Frame();
            // exchange hands back the place of the frame before and keeps the new one, so a frame
            // counts when the first car moved in it.
            moves += std::exchange(place, getPlace()) != getPlace();
        }
        EXPECT_EQ(moves > 0, drives);
        EXPECT_LE(moves, 10);
        EXPECT_TRUE(stadium.camera->isStill);
    }
    // Cars move on before a photo, but baked shadows stay where they are: so cars must not cast any.
    stadium.RenderPortrait(16, 16);
    // The list is taken after a first portrait, so it only differs if the second one changes what
    // casts shadows.
    auto casters = MeshRenderer::DescribeCasters();
    stadium.RenderPortrait(16, 16);
    EXPECT_TRUE(MeshRenderer::DescribeCasters() == casters);
}

}
