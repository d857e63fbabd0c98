#include "stadium/world/StadiumScene.h"

#include "club/PlayerVAV.h"
#include "tests/app/AppFixture.h"
#include "tests/match/ShownMatch.h"
#include "ui/framework/Screens.h"

namespace {

class StadiumSceneTest : public AppFixture {};

TEST_F(StadiumSceneTest, NoShowpieceStandsWhereAMatchIsPlayed) {
    Start();
    ASSERT_TRUE(RunTo(UIManager::Screen::HomeScreen));
    StadiumScene& stadium = *ArtSceneManager::instance->GetScene<StadiumScene>();
    Object& showpiece = *stadium.pitchCentreTransform;
    stadium.SetCosmetics(1);
    EXPECT_TRUE(showpiece.IsActive());
    MatchManager& match = *Game::instance->matchManager;
    for (int team : {0, 1})
        match.SetupTeam(Game::instance->player->team, team);
    ShownMatch::In(match);
    stadium.EnterMatch(match);
    EXPECT_FALSE(showpiece.IsActive());
    stadium.LeaveMatch();
    EXPECT_TRUE(showpiece.IsActive());
}

TEST_F(StadiumSceneTest, AStandIsFoundWhereItIsSeen) {
    using enum Direction;
    Start();
    ASSERT_TRUE(RunTo(UIManager::Screen::HomeScreen));
    StadiumScene& stadium = *ArtSceneManager::instance->GetScene<StadiumScene>();
    for (Direction stand : {North, South, East, West, NorthEast, NorthWest, SouthEast, SouthWest})
        EXPECT_EQ(stadium.FindStand(stadium.GetScreenPoint(stand)), stand);
}

}
