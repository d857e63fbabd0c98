#include "match/base/FormationPosition.h"

#include <gtest/gtest.h>

namespace {

using enum FootballerPosition;

struct Case {
    const char* name;
    FixVec2 ball;
    bool isAttacking;
    float placeX, placeY;
    FootballerPosition position;
    int mentality;
    int32_t x, y;
    bool isInverted = false;
    bool hasStrategies = false;
};

constexpr Case cases[] = {
    {"attacking centre back", {0.5, 0.5}, true, 0.3f, 0.2f, DefenderCentre, 2, 23364, 13107},
    {"defending centre back", {0.5, 0.5}, false, 0.3f, 0.2f, DefenderCentre, 2, 21127, 13107},
    {"parked bus with the ball", {0.5, 0.5}, true, 0.7f, 0.5f, Striker, 4, 46531, 32768},
    {"cautious centre back", {0.5, 0.5}, false, 0.3f, 0.2f, DefenderCentre, 3, 20224, 13107},
    {"ball deep on the other wing", {0.25, 0.75}, false, 0.15f, 0.8f, DefenderLeft, 0, 18472, 54110},
    {"goalkeeper", {0.5, 0.5}, false, 0.05f, 0.5f, GoalKeeper, 2, 410, 32768},
    {"goalkeeper far from the ball", {1, 0.5}, false, 0.05f, 0.5f, GoalKeeper, 2, 13107, 32768},
    {"other side", {0.5, 0.5}, true, 0.3f, 0.2f, DefenderCentre, 2, 42172, 52429, true},
    {"high and wide", {0.5, 0.5}, true, 0.3f, 0.2f, DefenderCentre, 2, 27624, 17039, false, true},
    {"a whole line keeps its place", {0.5, 0.5}, true, 0.3f, 0.2f, Defender, 2, 19661, 13107},
};

TEST(FormationPositionTest, Places) {
    constexpr int32_t strategies[] = {1, 2, 1, 1, 2, 1, 1, 2, 0, 1};
    for (const Case& test : cases) {
        Formation::FootballerData slot = {.slotPosition = test.position,
                                          .pitchPosition01 = {test.placeX, test.placeY}};
        FixVec2 result = Pitch::GetFormationPositionOnField(
            test.ball, test.isAttacking, slot, test.isInverted, test.mentality,
            test.hasStrategies ? std::span(strategies) : std::span<const int32_t>());
        EXPECT_EQ(result.x.Raw(), test.x) << test.name;
        EXPECT_EQ(result.y.Raw(), test.y) << test.name;
    }
}

}
