/*
 * Sets a current and a predicted value on a tactics entry and reads the colours of its pips back
 * as a string, one letter for each pip.
 */
#include "ui/club/UITacticsStats.h"

#include "platform/scene/World.h"
#include "platform/ui/Image.h"
#include "platform/ui/Interface.h"

#include <gtest/gtest.h>

namespace {

TEST(UITacticsStatsTest, PipsShowWhatAnotherTacticWouldChange) {
    World world;
    Object& root = world.LoadNow("world").AddRoot("Stat");
    Interface ui(world);
    auto& entry = root.Add<UITacticsStatsEntry>();
    // Each colour has one channel of its own and unfilled is black, so the channel that is lit
    // tells the state of a pip.
    entry.currentColor = {0, 0, 1};
    entry.positivePrediction = {0, 1, 0};
    entry.negativePrediction = {1, 0, 0};
    entry.unfilledColor = {0, 0, 0};
    // A value of 1 fills ten pips, so the eleventh has to stay dark in each case.
    for (int i = 0; i < 11; i++)
        entry.pips.emplace_back(root.AddChild("Pip").Add<Image>());

    // b: what it has; + and -: what it would gain and lose
    const struct {
        float current, next;
        const char* pips;
    } cases[] = {
        {0.5f, 0.5f, "bbbbb......"}, {0.5f, 0.3f, "bbb--......"}, {0.5f, 0.8f, "bbbbb+++..."},
        {0, 1, "++++++++++."},       {1, 0, "----------."},
    };
    for (auto& each : cases) {
        // From 0.5 to 0.3, five pips count as filled and the last two of them turn to the loss
        // colour: bbb--. From 0.5 to 0.8 three are added behind the five.
        entry.SetValue(each.current, each.next);
        std::string shown;
        for (auto& pip : entry.pips) {
            Colour colour = pip->GetColour();
            shown += colour.b > 0 ? 'b' : colour.g > 0 ? '+' : colour.r > 0 ? '-' : '.';
        }
        EXPECT_EQ(shown, each.pips) << each.current << " to " << each.next;
    }
}

}
