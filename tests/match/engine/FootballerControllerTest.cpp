/*
 * Checks figures a footballer's controller works out from the frame: his overall stat, his running
 * speed and whom he sees. The tests write form, tactics or positions straight into the fixture's
 * frame and read the getters back. Where a value is settled at the start of a frame, NextFrame()
 * has to run between the change and the check.
 */
#include "tests/match/MatchFixture.h"

namespace {

using FootballerControllerTest = FrameTest;

TEST_F(FootballerControllerTest, PerformanceBoostLastsOneFrame) {
    // A value of 10 adds 0.1, so form 8 gives 0.8 + 0.1 = 0.9 for one frame. Form 4 stays below
    // the 5 set here and gets nothing.
    inputs->halfTimeTactics[0].effects = {{.bonusKey = BonusKey::HFT_PerformanceBoost, .value = 10}};
    inputs->halfTimeForms[0] = 5;
    frame.ChangeTeamData(0).SetHalfTimeTactic(frame, 0);
    Home(9).playerData.baseForm = 8;
    Home(8).playerData.baseForm = 4;
    frame.OnAnyTeamOrdersApplied();
    EXPECT_EQ(Home(9).GetStat01(), Fix(8) / 10 + Fix(10) * 0.01);
    EXPECT_EQ(Home(8).GetStat01(), Fix(4) / 10) << "not good enough";
    NextFrame();
    EXPECT_EQ(Home(9).GetStat01(), Fix(8) / 10);
}

TEST_F(FootballerControllerTest, ATalkForTheDefenceIsSharedAmongIt) {
    inputs->halfTimeTactics[0].effects = {{.bonusKey = BonusKey::HFT_Defence, .value = 40}};
    Fix before = Home(1).GetStat01();
    frame.ChangeTeamData(0).SetHalfTimeTactic(frame, 0);
    frame.OnAnyTeamOrdersApplied();
    // The 40 is split four ways, so one defender gains 10, which is 0.1.
    EXPECT_EQ(Home(1).GetStat01() - before, Fix(10) * 0.01) << "four defenders";
}

TEST_F(FootballerControllerTest, RunsSlowerWhereHeDoesNotLook) {
    FootballerController& striker = Home(9);
    striker.facingForward = striker.forward = {1, 0};
    Fix speed = striker.GetMoveSpeed(frame);
    EXPECT_EQ(speed, Fix::FromRaw(5998));
    striker.forward = {-1, 0};
    EXPECT_EQ(striker.GetMoveSpeed(frame), speed * 0.2);
    striker.forward = {1, 0};
    frame.playState = ThrowInState(0);
    EXPECT_EQ(striker.GetMoveSpeed(frame), speed * 1.5);
}

TEST_F(FootballerControllerTest, SeesWhoIsNearOrInFrontOfHim) {
    FootballerController& striker = Home(9);
    striker.facingForward = {1, 0};
    striker.position = {0.5, 0.5};
    struct Case {
        Fix x;
        bool isSeen;
    };
    // He stands at 0.5 and looks towards 1: 0.9 is in front, 0.4 is behind but only 0.1 away, and
    // 0.1 is behind and too far.
    for (auto [x, isSeen] : {Case{0.9, true}, Case{0.4, true}, Case{0.1, false}}) {
        Away(1).position = {x, 0.5};
        NextFrame();
        EXPECT_EQ(Home(9).IsInConeOfVision(frame, Away(1)), isSeen) << x.ToText();
    }
}

}
