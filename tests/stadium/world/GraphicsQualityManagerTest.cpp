/*
 * Turns stored numbers into quality levels and follows a player's choice from one manager to the
 * next. Preferences outlives the managers, so the tests use it to stand for an earlier run.
 */
#include "stadium/world/GraphicsQualityManager.h"

#include "platform/base/Preferences.h"

#include <gtest/gtest.h>

namespace {

using enum GraphicsQualityManager::GraphicsQualitySetting;

TEST(GraphicsQualityManagerTest, EveryStoredLevelLeadsToOneInEffect) {
    // A number between two levels falls to the lower one, as 3 gives Medium, and numbers beyond
    // the ends are held at the nearest level, as 99 gives VeryHigh.
    struct Case {
        int32_t stored;
        GraphicsQualityManager::GraphicsQualitySetting expected;
    } cases[] = {{-5, VeryLow}, {0, VeryLow},  {1, VeryLow},  {2, Medium},
                 {3, Medium},   {4, VeryHigh}, {99, VeryHigh}};
    for (auto& [stored, expected] : cases) {
        Preferences::SetInt(GraphicsQualityManager::QUALITY_SETTING_PREF, stored);
        GraphicsQualityManager quality;
        quality.Setup();
        EXPECT_EQ(quality.CurrentQuality(), expected) << stored;
    }
}

TEST(GraphicsQualityManagerTest, PlayerIsToldOnceHisChoiceHolds) {
    GraphicsQualityManager quality;
    int told = 0;
    auto token = quality.OnUserQualityChangeFinished.Listen([&] { told++; });
    quality.ApplyQuality(VeryLow, false);
    EXPECT_EQ(told, 0);
    quality.ApplyQuality(VeryHigh, true);
    EXPECT_EQ(told, 1);
    GraphicsQualityManager atNextStart;
    atNextStart.Setup();
    EXPECT_EQ(atNextStart.CurrentQuality(), VeryHigh);
}

}
