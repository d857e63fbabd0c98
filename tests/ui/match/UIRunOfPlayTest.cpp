/*
 * Puts events into a match and checks how the widgets sum them up: a danger value that fades, a
 * pip for each five minutes, shares for the thirds of the pitch, and marks where shots were taken.
 * The meter, the pips and the marks carry something over from one update to the next, so the order
 * of the times matters as well as the events.
 */
#include "ui/match/UIRunOfPlay.h"
#include "platform/scene/Transform.h"
#include "platform/ui/Animator.h"
#include "platform/ui/Image.h"
#include "stadium/world/MatchPitchScene.h"
#include "tests/ui/match/MatchWidgetsFixture.h"
#include "ui/match/MatchEventPing.h"
#include "ui/match/UIMatchScreenStatsOverlayWidget.h"
#include "ui/match/UIStatsOverlays.h"

namespace {

class UIRunOfPlayTest : public MatchWidgetsTest {
protected:
    // Hidden widgets are included, as the one wanted needn't be open. front() needs at least one T
    // below the screen.
    template <class T> T& Find() { return *screen.GetObject().FindAllBelow<T>(Hidden::Include).front(); }

    void UpdateAt(UIBase& ioWidget, float inTime) {
        Match().SetCurrentTime(inTime);
        ioWidget.OnUpdate();
    }
};

TEST_F(UIRunOfPlayTest, ChancesRaiseAClubsDangerAndMinutesTakeItAway) {
    auto& meter = Find<UIMatchScreenSwingOMeterWidget>();
    meter.OnEnter();
    shown.Add(MatchEvent::Shot, {0, 9}, 20);
    shown.Add(MatchEvent::ShotOnTarget, {0, 9}, 22);
    shown.Add(MatchEvent::AttacksStopped, {1, 30}, 22);
    UpdateAt(meter, 20); // it looks five minutes ahead
    EXPECT_FLOAT_EQ(meter.GetAttackValue(0), 0.4f);
    EXPECT_FLOAT_EQ(meter.GetDefenseValue(1), 0.2f);
    EXPECT_NEAR(meter.GetGoalThreatValue(), 0.9f / 1.5f, 0.001f);
    // Four minutes take the value from 0.4 to 0.2. By 40 it has reached zero, and it stays there
    // rather than going below.
    UpdateAt(meter, 24);
    EXPECT_NEAR(meter.GetAttackValue(0), 0.2f, 0.001f);
    UpdateAt(meter, 40);
    EXPECT_EQ(meter.GetAttackValue(0), 0);
    // Entering again at 40 must not count the shots of minutes 20 and 22 afresh.
    meter.OnEnter();
    UpdateAt(meter, 40.1f);
    EXPECT_EQ(meter.GetAttackValue(0), 0) << "after an interruption";
}

TEST_F(UIRunOfPlayTest, EachFiveMinutesGoToWhoHadMoreChances) {
    auto& pips = Find<UIPossessionPipsWidget>();
    pips.OnEnter();
    shown.Add(MatchEvent::Shot, {0, 9}, 2);
    shown.Add(MatchEvent::Shot, {1, 30}, 6);
    shown.Add(MatchEvent::Shot, {1, 30}, 12);
    shown.Add(MatchEvent::Goal, {0, 9}, 13);
    // At 4.9 the first five minutes aren't over, so their pip is empty although a shot fell in
    // minute 2. At 15.1 three pips are decided: a shot for team 0, a shot for team 1, then a shot
    // against a goal, which count the same here and make a draw.
    UpdateAt(pips, 4.9f);
    // Inside the lambda, shown is the pip's animator and hides the fixture's match of that name.
    auto isEmpty = [&](size_t pip) {
        const Animator& shown = *pips.possessionPips.at(pip)->animator;
        return !shown.IsIn("Activate") && !shown.IsIn("ActivateDraw");
    };
    EXPECT_TRUE(isEmpty(0));
    UpdateAt(pips, 15.1f); // a fast match passes several at once
    EXPECT_TRUE(isEmpty(3));
    EXPECT_EQ(pips.possessionPips[0]->fill->GetColour(), Match().GetTeamByID(0).GetTeamColor(false));
    EXPECT_EQ(pips.possessionPips[1]->fill->GetColour(), Match().GetTeamByID(1).GetTeamColor(false));
    EXPECT_TRUE(pips.possessionPips[2]->animator->IsIn("ActivateDraw"));
    pips.OnEnter();
    EXPECT_TRUE(isEmpty(0)) << "the next match has its own";
}

TEST_F(UIRunOfPlayTest, AGoalWeighsTenTimesInItsThird) {
    // An x of 0.1 puts the goal in the first third. The thirds then count 11, 1 and 1 out of 13:
    // 11/13 is 85% and 1/13 is 8%. Momentum is 0.5 less the first share plus the last, about
    // -0.27.
    shown.Add(MatchEvent::Goal, {1, 30}, 8, {0.1, 0, 0.5});
    Match().SetCurrentTime(9);
    auto& shownBars = Find<UIMatchBarsWidget>();
    shownBars.OnUpdate();
    EXPECT_EQ(shownBars.actionLabels[0]->Text(), "85%");
    EXPECT_EQ(shownBars.actionLabels[2]->Text(), "8%");
    EXPECT_NEAR(shownBars.GetMomentumValue(), 0.5f - 11.0f / 13 + 1.0f / 13, 0.001f);
}

// The user may look into the stadium in between, and watch a replay of another match later.
TEST_F(UIRunOfPlayTest, ShotsStayOnThePitchOnlyForTheirMatch) {
    auto& scene = world.LoadNow("Match_Scene").Root(0).Get<MatchPitchScene>();
    shown.Add(MatchEvent::Shot, {0, 9}, 8);
    Match().SetCurrentTime(9);
    // The second visit shows that leaving hides the mark without using up the shot: it has to come
    // back when the scene is entered again.
    for (int visit = 0; visit < 2; visit++) {
        scene.OnEnter();
        scene.eventPings->SetMode(MatchEventPingMode::KeepShots);
        scene.eventPings->OnUpdate();
        const Object& mark = scene.eventPings->GetObject().Child(1);
        EXPECT_TRUE(mark.IsActive());
        scene.OnExit();
        EXPECT_FALSE(mark.IsActive());
    }
}

TEST_F(UIRunOfPlayTest, AfterTheBreakAClubsShotsLieWhereItAttacks) {
    auto& pings = *world.LoadNow("Match_Scene").Root(0).Get<MatchPitchScene>().eventPings;
    shown.Add(MatchEvent::Shot, {0, 9}, 8, {0.8, 0, 0.4});
    pings.SetMode(MatchEventPingMode::KeepShots);
    Match().SetCurrentTime(9);
    pings.OnUpdate();
    auto getPlace = [&] { return pings.GetObject().Child(1).GetTransform().position; };
    glm::vec3 before = getPlace();
    shown.frame->halfTimeStamps.firstHalfEnd = 46;
    Match().SetState(MatchState::SecondHalf);
    Match().SetCurrentTime(50);
    pings.OnUpdate();
    EXPECT_NEAR(before.x, MatchEventPingManager::GetPlace({0.8f, 0.4f}).x, 0.01f) << "where the ball was";
    // The sides change at the break, so the mark moves to the opposite point, mirrored through the
    // origin of its parent.
    EXPECT_EQ(getPlace(), -before);

    shown.Add(MatchEvent::Shot, {0, 10}, 51);
    // Two updates are needed: the first brings the new mark with its name, and in the second the
    // mark is kept, which must not hide the name again.
    for (float time : {51.0f, 51.05f}) {
        Match().SetCurrentTime(time);
        pings.OnUpdate();
    }
    EXPECT_TRUE(pings.GetObject().Child(2).Get<MatchEventPing>().nameRow->GetObject().IsActive())
        << "the mark that stays doesn't take it away";
}

}
