/*
 * Checks two choices that need no running stadium: the graphics level that follows a measured
 * frame time, and the stand for the away fans. Both are made by static functions from plain
 * values.
 */
#include "stadium/world/BenchmarkManager.h"

#include "stadium/world/CrowdController.h"

#include <gtest/gtest.h>

namespace {

using enum GraphicsQualityManager::GraphicsQualitySetting;

TEST(BenchmarkManagerTest, NoLevelIsChosenThatStutters) {
    // The limits themselves still pass: 35 keeps VeryHigh, 35.1 drops to Medium, and 55.1 skips
    // Medium altogether.
    struct Case {
        GraphicsQualityManager::GraphicsQualitySetting measured;
        double milliseconds;
        GraphicsQualityManager::GraphicsQualitySetting next;
    } cases[] = {
        {VeryHigh, 35, VeryHigh}, {VeryHigh, 35.1, Medium}, {VeryHigh, 55.1, VeryLow},
        {Medium, 20, Medium},     {Medium, 36, VeryLow},
    };
    for (auto& [measured, milliseconds, next] : cases)
        EXPECT_EQ(BenchmarkManager::ChooseNext(measured, milliseconds), next) << milliseconds;
}

TEST(CrowdControllerTest, AwayFansGetAStandThatIsReady) {
    using enum Direction;
    // Nothing is built yet, and North is the answer for want of a better one.
    StadiumUserData::Stands stands(8);
    auto build = [&](Direction direction) { stands[static_cast<size_t>(Number(direction))].level = 1; };
    EXPECT_EQ(CrowdController::ChooseAwayStand(stands), North);
    build(South);
    EXPECT_EQ(CrowdController::ChooseAwayStand(stands), South);
    build(West);
    EXPECT_EQ(CrowdController::ChooseAwayStand(stands), West);
    build(East);
    EXPECT_EQ(CrowdController::ChooseAwayStand(stands), East);
    // East has its level but is being worked on, so the choice falls back to West, the next best.
    stands[static_cast<size_t>(Number(East))].buildJob = std::make_shared<BuildJob>();
    EXPECT_EQ(CrowdController::ChooseAwayStand(stands), West);
}

}
