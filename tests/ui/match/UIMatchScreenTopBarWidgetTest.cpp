/*
 * Sets the time of a match, updates the bar at the top of the match screen and reads its labels
 * and entries back as text. Events and orders go into the fixture's shown match, and what appears
 * depends on the current time, so the time is set before an update. Some tests go past the bar and
 * update a team's header themselves. The last one asks whose chat messages are let through.
 */
#include "ui/match/UIMatchScreenTopBarWidget.h"
#include "match/engine/StrategyOrders.h"
#include "tests/ui/match/MatchWidgetsFixture.h"
#include "ui/framework/GridList.h"
#include "ui/match/CurrentMatch.h"
#include "ui/match/UIMatchMenuWidget.h"
#include "ui/match/UIMatchScreenTeamHeader.h"
#include "ui/match/UIPostMatchEventEntry.h"

namespace {

class UIMatchScreenTopBarWidgetTest : public MatchWidgetsTest {
protected:
    UIMatchScreenTopBarWidgetTest() { bar.OnEnter(Match().GetTeams()); }

    void UpdateAt(float inTime) {
        Match().SetCurrentTime(inTime);
        bar.OnUpdate();
    }
    std::string Clock() const { return bar.timerLabel[0]->Text(); }
    // Gives the rows in list order as one string, such as "N9 10', 23'; ". Rows that are switched
    // off are left out, so the text is what a user would see.
    static std::string GetLines(UIMatchScreenTeamHeader& inHeader) {
        std::string text;
        GridList& list = *inHeader.matchEventList;
        for (int i = 0; i < list.ItemCount(); i++)
            if (auto* line = list.Get<UIPostMatchEventEntry>(i); line->GetObject().IsActive())
                text += line->nameLabel->Text() + " " + line->timeLabel->Text() + "; ";
        return text;
    }

    UIMatchScreenTopBarWidget& bar = *screen.topBarWidget;
};

TEST_F(UIMatchScreenTopBarWidgetTest, TheClockNeverRunsBackwards) {
    // The half starts at 1, so 8.5 is 7.5 minutes into it, or 07:30. Going back to 7 would give
    // 06:00, but the label keeps the later time. At 48.25 the half has run for 47.25 minutes: the
    // main clock stops at 45:00 and the other shows the 2.25 left over, 2:15.
    shown.frame->halfTimeStamps = {.firstHalfStart = 1, .firstHalfEnd = 49};
    UpdateAt(8.5f);
    EXPECT_EQ(Clock(), "07:30");
    UpdateAt(7);
    EXPECT_EQ(Clock(), "07:30");
    EXPECT_FALSE(bar.injuryTimeContainer[0]->IsActive());
    UpdateAt(48.25f);
    EXPECT_EQ(Clock(), "45:00") << "in stoppage time another one runs";
    EXPECT_TRUE(bar.injuryTimeContainer[0]->IsActive());
    EXPECT_EQ(bar.injuryTimeLabel[0]->Text(), "2:15");
}

TEST_F(UIMatchScreenTopBarWidgetTest, WhoHasScoredAndBeenBooked) {
    // Two goals of one player share a line, a yellow card followed by a red one leaves just the
    // minute of the red, and the injury gives no line.
    shown.Add(MatchEvent::Goal, {0, 9}, 10);
    shown.Add(MatchEvent::YellowCard, {0, 4}, 11);
    shown.Add(MatchEvent::YellowCard, {0, 5}, 12);
    shown.Add(MatchEvent::Goal, {0, 9}, 23);
    shown.Add(MatchEvent::RedCard, {0, 4}, 30);
    shown.Add(MatchEvent::MajorInjury, {0, 6}, 31);
    UpdateAt(32);
    EXPECT_EQ(GetLines(bar.GetHomeTeam()), "N9 10', 23'; N4 30'; N5 12'; ");
    EXPECT_EQ(GetLines(bar.GetAwayTeam()), "");
    EXPECT_EQ(bar.GetHomeTeam().scoreLabel[0]->Text(), "2");
    // The next match on the same screen begins without any lines.
    bar.OnEnter(Match().GetTeams());
    Match().SetCurrentTime(0);
    // The old events are still in the shown match, so their lines must be gone because the bar was
    // entered again and the time is 0.
    bar.GetHomeTeam().OnUpdateSimData(CurrentMatch::GetSimulated(), 0, false);
    EXPECT_EQ(GetLines(bar.GetHomeTeam()), "");
}

// The user can go back in a replay.
TEST_F(UIMatchScreenTopBarWidgetTest, OrdersAreAnnouncedFromTheirMinuteOn) {
    shown.frame->halfTimeStamps.firstHalfStart = 0;
    auto order = std::make_shared<TacticsChangeOrder>();
    order->SetTimeStamp(30);
    shown.AddOrder(order, true);
    UIMatchScreenTeamHeader& header = bar.GetHomeTeam();
    // The order stands at 30. It is announced at 28.5, which is 1.5 minutes early, but not at 28,
    // which is 2 early, even after the time has already been at 30.
    auto isAnnouncedAt = [&](float inTime) {
        Match().SetCurrentTime(inTime);
        header.OnUpdateSimData(CurrentMatch::GetSimulated(), Fix::FromFloat(inTime), false);
        auto entries = header.GetObject().FindAllBelow<UIMatchScreenTeamOrderEntry>();
        return !entries.empty();
    };
    EXPECT_TRUE(isAnnouncedAt(28.5f)) << "the clock may stand";
    EXPECT_FALSE(isAnnouncedAt(20));
    EXPECT_TRUE(isAnnouncedAt(30));
    EXPECT_FALSE(isAnnouncedAt(28)) << "by the mark of a goal that it follows";
    EXPECT_TRUE(isAnnouncedAt(29));
}

// The header is hidden while the user gives the next one.
TEST_F(UIMatchScreenTopBarWidgetTest, OrdersUnderWayStandSideBySide) {
    shown.frame->halfTimeStamps.firstHalfStart = 0;
    auto getShown = [&] { return bar.GetHomeTeam().GetObject().FindAllBelow<UIMatchScreenTeamOrderEntry>(); };
    // The order is stamped 1.5 minutes after the update, near enough to be announced at once. It
    // is added while the bar is compact, so the entries of earlier orders have to outlast that.
    auto countAfter = [&](std::shared_ptr<BaseStrategyOrder> inOrder, float inTime) {
        bar.SetCompact(true);
        inOrder->SetTimeStamp(Fix::FromFloat(inTime + 1.5f));
        shown.AddOrder(std::move(inOrder), true);
        bar.SetCompact(false);
        UpdateAt(inTime);
        return getShown().size();
    };
    auto attack = std::make_shared<TacticsChangeOrder>();
    attack->id = 1;
    EXPECT_EQ(countAfter(std::make_shared<SubstitutionOrder>(), 10), 1);
    auto substitution = getShown().at(0);
    EXPECT_EQ(countAfter(std::make_shared<TacticsChangeOrder>(), 11), 2);
    substitution->GetObject().SetActive(false); // it is done
    EXPECT_EQ(countAfter(attack, 12), 1) << "it takes the place of the other style";
}

// Messages come from another device, so what they say about themselves can be anything.
TEST_F(UIMatchScreenTopBarWidgetTest, WhoseMessagesAreShown) {
    struct Case {
        int32_t team;
        bool isMuted, isShown;
    };
    // Team 0 is shown even while the opponent is muted, team 1 just while he isn't. 2 and -1
    // belong to neither side and stay hidden, 2 even though nobody is muted.
    for (const Case& each : {Case{0, false, true}, Case{1, false, true}, Case{0, true, true},
                             Case{1, true, false}, Case{2, false, false}, Case{-1, true, false}}) {
        UIMatchMenuWidget::opponentMuted = each.isMuted;
        EXPECT_EQ(CurrentMatch::IsChatShown({.teamID = each.team}), each.isShown) << each.team;
    }
    // The flag is static and would otherwise stay set for the tests that follow.
    UIMatchMenuWidget::opponentMuted = false;
}

}
