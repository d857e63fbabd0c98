/*
 * Checks that a gain of experience can be undone for display, giving the progress from before it
 * even where it crossed into a new step.
 */
#include "economy/CareerXPUserData.h"

#include <gtest/gtest.h>

TEST(CareerXPUserDataTest, AGainIsTakenBackThroughTheStepsThatItPassed) {
    CareerXPDatabase road;
    for (int32_t needed : {0, 35, 40, 45})
        road.data.push_back({.ID = static_cast<int32_t>(road.data.size()), .requiredXP = needed});
    CareerXPUserData club;
    club.userXP = 25;
    club.currentXPLevel = 2;
    club.amountOfXPToNextLevel = 40;
    // The club has 25 of 40. Taking back 30 uses up those 25, and the other 5 come off the full 35
    // of the step before, which leaves 30 of 35. A gain of 100 goes past the first step and stops
    // at 0 of 0.
    struct {
        const char* name;
        int32_t gain, xp, needed;
    } cases[] = {
        {"nothing", 0, 25, 40},
        {"within the step", 10, 15, 40},
        {"from its start", 25, 0, 40},
        {"from the step before", 30, 30, 35},
        {"more than there ever was", 100, 0, 0},
    };
    for (auto& [name, gain, xp, needed] : cases) {
        auto before = club.GetProgressBefore(gain, road);
        EXPECT_EQ(before.xp, xp) << name;
        EXPECT_EQ(before.needed, needed) << name;
    }
}
