/*
 * Checks that the light of a pulse moves from 0 towards 1 with time and starts over when its life
 * time has passed, on a clock that the test moves by hand.
 */
#include "ui/framework/UIEffects.h"

#include "platform/base/Clock.h"
#include "platform/scene/World.h"
#include "platform/ui/Interface.h"

#include <gtest/gtest.h>

namespace {

// Where the light is at its strongest on the way from 0 to 1
float FindBrightest(const UIEffects& inEffects) {
    float best = 0;
    for (float place = 0; place <= 1; place += 0.05f)
        if (inEffects.GetLight(place) > inEffects.GetLight(best)) best = place;
    return best;
}

TEST(UIEffectsTest, APulseRunsAlongAndBeginsAgain) {
    World world;
    Object& picture = world.LoadNow("world").AddRoot("Picture");
    Interface ui(world);
    Clock::StepByHand(DateTime(2026, 1, 1));
    auto& effects = picture.Add<UIEffects>();
    effects.pulseLifeTime = 2;
    EXPECT_EQ(effects.GetLight(0.5f), 1) << "without an effect it is as it was";
    effects.ApplyEffect(UIEffects::EffectType::Pulse);
    auto pass = [&](float inSeconds) {
        // The 0.01 keeps rounding in the sum of 0.1 steps from adding one step too many.
        for (float passed = 0; passed < inSeconds - 0.01f; passed += 0.1f) {
            Clock::Pass(0.1);
            world.Step();
        }
    };
    pass(0.5f);
    float early = FindBrightest(effects);
    pass(1);
    float late = FindBrightest(effects);
    EXPECT_LT(early, late);
    // After this 2.5 seconds are gone, which is 0.5 into the second run of 2.
    pass(1);
    EXPECT_LT(FindBrightest(effects), late);
    // The clock is shared, so it must not stay in manual mode for later tests.
    Clock::Reset();
}

}
