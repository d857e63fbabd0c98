/*
 * Steps a penalty kick through its states for 200 seeds and each of four results, and checks where
 * the ball is just before it arrives. Until the shot is in progress the ball has to lie on its
 * spot.
 */
#include "ui/match/PenaltyShootoutController.h"

#include <gtest/gtest.h>

namespace {

using Kicks = PenaltyShootoutController;
using enum PenaltiesData::ShotResult;

// Whatever the random draws, the ball's way has to show the result of the kick.
TEST(PenaltyShootoutControllerTest, TheBallGoesWhereTheResultHasIt) {
    // The goal's middle is at z = 0, so half its width is the distance to either post.
    constexpr float post = Kicks::goalSize.x / 2, bar = Kicks::goalSize.y;
    for (int seed = 0; seed < 200; seed++)
        for (auto result : {Goal, Miss, Save, Woodwork}) {
            SCOPED_TRACE(testing::Message() << "seed " << seed << ", result " << static_cast<int>(result));
            // Both get the same seed. One goes in small steps and the other in a single one, and
            // they have to agree: the ball's place depends on the time, not on the steps.
            Kicks kicks(seed), same(seed);
            kicks.Setup(result);
            same.Setup(result);
            while (kicks.GetState() != Kicks::State::ShotInProgress) {
                EXPECT_EQ(kicks.GetBall(), Kicks::ballPosition);
                kicks.Step(0.01f);
            }
            // Stops 0.0001 seconds short of the arrival, while the ball is still on its way.
            kicks.Step(kicks.GetTimeOfArrival() - kicks.GetTime() - 0.0001f);
            glm::vec3 ball = kicks.GetBall(), keeper = kicks.GetGoalkeeper();
            bool isBetweenPosts = std::abs(ball.z) < post && ball.y < bar;
            if (result == Goal) {
                EXPECT_TRUE(isBetweenPosts);
                EXPECT_LT(ball.x, Kicks::goalLine);
            } else if (result == Miss) {
                EXPECT_GT(ball.y, bar);
                EXPECT_GT(std::abs(ball.z), post);
            } else if (result == Save) {
                EXPECT_NEAR(ball.x, keeper.x, 0.1f);
                EXPECT_NEAR(ball.z, keeper.z, 0.1f);
            } else {
                EXPECT_NEAR(ball.x, Kicks::goalLine, 0.1f);
                EXPECT_TRUE(std::abs(std::abs(ball.z) - post) < 0.1f || std::abs(ball.y - bar) < 0.1f);
            }
            same.Step(kicks.GetTime());
            EXPECT_EQ(same.GetBall(), ball);
        }
}

}
