/*
 * Feeds events into a shown match, moves its clock and checks what the commentary widget tells
 * about them, as a line of text and as entries that come and go. Events are added with a time
 * stamp and become visible once an update reaches it, apart from kick-offs, which are shown a
 * little earlier. Wait lets entries run out, while UpdateAt sets the match clock directly.
 */
#include "ui/match/UIMatchScreenCommentaryWidget.h"
#include "match/engine/StrategyOrders.h"
#include "match/session/MatchCommentaryDatabase.h"
#include "tests/ui/match/MatchWidgetsFixture.h"
#include "ui/match/UIMatchEventEntries.h"

namespace {

class UIMatchScreenCommentaryWidgetTest : public MatchWidgetsTest {
protected:
    UIMatchScreenCommentaryWidgetTest() {
        // The lines have to be in place before the widget is entered and told about events.
        app.databases->matchCommentaryDatabase.Set(lines);
        screen.panelContainers[0]->SetActive(true);
        widget.OnEnter();
    }

    void UpdateAt(float inTime) {
        // The clock jumps to inTime, so one update may have to deal with several events at once.
        Match().SetCurrentTime(inTime);
        widget.OnUpdate();
    }
    std::string Line() const { return widget.commentaryDescription->Text(); }
    int CountEntries(MatchEvent inEvent) {
        int count = 0;
        for (auto& mode : widget.matchEventModes)
            for (auto& entry : mode.matchEventEntries)
                count += entry->IsActive() && entry->GetMatchEvent() == inEvent;
        return count;
    }
    // Returns the first active entry of this type in the order of the modes. It throws if there is
    // none, so the test fails with a message instead of following a null pointer.
    template <class Entry> Entry& GetActive() {
        for (auto& mode : widget.matchEventModes)
            for (auto& entry : mode.matchEventEntries)
                if (auto* found = dynamic_cast<Entry*>(entry.Find()); found && found->IsActive())
                    return *found;
        throw std::runtime_error("Nothing of this kind is shown");
    }
    std::shared_ptr<MatchCommentaryDatabase> MakeLines() {
        auto database = std::make_shared<MatchCommentaryDatabase>();
        using enum SourceEnum::Source;
        for (auto source : {FirstHalfStart, FirstHalfEnd, SecondHalfStart, Pass, ShotOnTarget, GoalkeeperSave,
                            Goal, YellowCard})
            database->data.push_back({.source = source, .localisationID = NameOf(source)});
        return database;
    }

    std::shared_ptr<MatchCommentaryDatabase> lines = MakeLines();
    UIMatchScreenCommentaryWidget& widget =
        *screen.GetObject().FindBelow<UIMatchScreenCommentaryWidget>(Hidden::Include);
};

TEST_F(UIMatchScreenCommentaryWidgetTest, SaysWhatHappensBetweenItsSteps) {
    shown.Add(MatchEvent::Pass, {0, 3}, 5);
    shown.Add(MatchEvent::ThrowIn, {0, 3}, 6);
    shown.Add(MatchEvent::YellowCard, {1, 25}, 7);
    // The first step is tiny and ends long before the first event. It must not upset the steps
    // that follow.
    UpdateAt(0.001f); // a very short frame, as on a fast display
    UpdateAt(5);
    EXPECT_EQ(Line(), "Pass") << "also what happens at this very moment";
    UpdateAt(5.5f);
    EXPECT_EQ(Line(), "Pass");
    UpdateAt(6.5f);
    EXPECT_EQ(Line(), "Pass") << "nobody comments on throw-ins";
    UpdateAt(7.5f);
    EXPECT_EQ(Line(), "YellowCard");
    EXPECT_EQ(GetActive<UIMatchEventEntryYellowCard>().timeLabel->Text(), "7'");
}

TEST_F(UIMatchScreenCommentaryWidgetTest, ASaveIsToldAfterItsShot) {
    shown.Add(MatchEvent::ShotOnTarget, {1, 25}, 5);
    shown.Add(MatchEvent::GoalKeeperSave, {0, 1}, 5.1f);
    // Both events lie within this one step, and the later one has to win.
    UpdateAt(6);
    EXPECT_EQ(Line(), "GoalkeeperSave") << "the shot leaves open how it ended";
}

TEST_F(UIMatchScreenCommentaryWidgetTest, TheKickOffHoldsTheClockOnce) {
    shown.Add(MatchEvent::FirstHalfStart, {}, 1);
    UpdateAt(0.8f);
    EXPECT_EQ(CountEntries(MatchEvent::FirstHalfStart), 1) << "before it is taken";
    // The step to 0.8 is cut back to a quarter before the kick-off at 1, and the clock is held
    // there while the entry is read.
    EXPECT_EQ(Match().GetCurrentTime(), 0.75f);
    EXPECT_TRUE(Match().gameTimer.IsPaused(GameTimer::InputSource::UIEvent));
    Wait(4);
    EXPECT_FALSE(Match().gameTimer.IsPaused());
    // These steps pass the time stamp of the kick-off itself, which must not show the entry a
    // second time or hold the clock again.
    UpdateAt(1.1f);
    UpdateAt(1.3f);
    EXPECT_EQ(CountEntries(MatchEvent::FirstHalfStart), 0) << "and not for ever";
}

TEST_F(UIMatchScreenCommentaryWidgetTest, TellsThatATimeOutIsOver) {
    Match().StartTacticalPause();
    // There is no update after this call, so the entry has to come from the call itself and not
    // from the next step of the clock.
    Match().ReadyToResumeTacticalPause();
    EXPECT_EQ(CountEntries(MatchEvent::TacticalPauseEnd), 1);
}

TEST_F(UIMatchScreenCommentaryWidgetTest, GoesOnAfterTheBreak) {
    shown.Add(MatchEvent::FirstHalfEnd, {}, 47);
    shown.frame->halfTimeStamps.firstHalfEnd = 47;
    shown.Add(MatchEvent::SecondHalfStart, {}, 50);
    UpdateAt(47.5f);
    EXPECT_EQ(Line(), "FirstHalfEnd") << "or an emptying pitch looks like a fault";
    EXPECT_EQ(widget.commentaryTime->Text(), "46'") << "with what was added";
    Wait(1);
    // Match time stays at 48 through all these updates. Only the step to 51 passes the start of
    // the second half at 50.
    for (int i = 0; i < 30; i++) // frames, until the entry has been read
        UpdateAt(48);
    UpdateAt(51);
    EXPECT_EQ(Line(), "SecondHalfStart");
}

TEST_F(UIMatchScreenCommentaryWidgetTest, AMissingLineIsNoText) {
    // With no lines at all, the entries still have to appear. Only the text stays empty, and later
    // events must not be held up by it.
    lines->data.clear();
    shown.Add(MatchEvent::Goal, {0, 9}, 3);
    shown.Add(MatchEvent::YellowCard, {0, 9}, 4);
    UpdateAt(3.5f);
    UpdateAt(3.6f);
    EXPECT_EQ(CountEntries(MatchEvent::Goal), 1);
    UpdateAt(4.5f);
    EXPECT_EQ(CountEntries(MatchEvent::YellowCard), 1);
    EXPECT_EQ(Line(), "");
}

TEST_F(UIMatchScreenCommentaryWidgetTest, AFrameThatIsDrawnInPlayDoesNotCountTwice) {
    shown.frame->RecordEvent(MatchEvent::YellowCard, 0, {0, 9});
    // The same booking now exists twice, once recorded in the frame and once among the events of
    // the match.
    shown.Add(MatchEvent::YellowCard, {0, 9}, 0);
    // Handing over a new frame in play shows nothing yet. The entry comes with the next update.
    Match().matchHighlightManager.OnNewFrame(Match().GetCurrentFrame());
    EXPECT_EQ(CountEntries(MatchEvent::YellowCard), 0);
    UpdateAt(1);
    EXPECT_EQ(CountEntries(MatchEvent::YellowCard), 1);
    // Reading the frame directly finds a booking that is shown already, and the count has to stay
    // at 1.
    widget.SetCommentary(Match().GetCurrentFrame());
    EXPECT_EQ(CountEntries(MatchEvent::YellowCard), 1) << "the same event again";

    shown.frame->timeStamp = 1;
    log.clear();
    for (int i = 0; i < 3; i++)
        Match().matchHighlightManager.ShowReplay(1, Match().GetCurrentFrame(), 0);
    EXPECT_EQ(log.size(), 1u) << "a replay shows each frame several times, but its sounds are heard once";
}

TEST_F(UIMatchScreenCommentaryWidgetTest, WhatEntriesShow) {
    PlayerData& sentOff = *shown.frame->GetPlayerData({0, 4});
    // Set before the event is told, so that the entry can tell a second yellow card from a
    // straight red one.
    sentOff.yellowCards = 2;
    shown.Add(MatchEvent::RedCard, {0, 4}, 1);
    shown.Add(MatchEvent::RedCard, {1, 25}, 1);
    UpdateAt(2);
    // Mode 1 belongs to the user's team and mode 2 to the opponent. The casts below are to
    // references, so they throw if place 2 holds another kind of entry.
    auto& own = *widget.matchEventModes[1].matchEventEntries[2];
    auto& other = *widget.matchEventModes[2].matchEventEntries[2];
    EXPECT_TRUE(dynamic_cast<UIMatchEventEntryRedCard&>(own).twoYellowsContainer->IsActive());
    EXPECT_FALSE(dynamic_cast<UIMatchEventEntryRedCard&>(other).twoYellowsContainer->IsActive());
    // They lie on each other, so the second one is seen after the first.
    Wait(4);
    EXPECT_EQ(CountEntries(MatchEvent::RedCard), 1);
    // The backing has to outlast the first of the two entries and go with the second.
    EXPECT_TRUE(widget.homeMatchEventBackings.front()->IsActive());
    Wait(4);
    EXPECT_EQ(CountEntries(MatchEvent::RedCard), 0);
    EXPECT_FALSE(widget.homeMatchEventBackings.front()->IsActive());
}

// As in the stadium, the opponent's substitution waits below it.
TEST_F(UIMatchScreenCommentaryWidgetTest, TheUsersOwnSubstitutionIsSeenFirst) {
    // The opponent's substitution is added first and both have the same time, so the order of
    // arrival can't be what puts the user's own on top.
    shown.Add(MatchEvent::Substitution, {1, 25}, 1);
    shown.Add(MatchEvent::Substitution, {0, 4}, 1);
    UpdateAt(2);
    ASSERT_EQ(CountEntries(MatchEvent::Substitution), 2);
    const Object& own = GetActive<UIMatchEventEntrySubstituition>().GetObject();
    // Siblings are drawn in order, so the last one lies above the others.
    EXPECT_EQ(own.SiblingIndex(), own.Parent()->ChildCount() - 1);
}

TEST_F(UIMatchScreenCommentaryWidgetTest, AKnockIsShownUntilItIsOver) {
    struct Case {
        const char* what;
        PlayerData::Injury injury;
        bool isFit;
    };
    for (const Case& each : {Case{"it heals", PlayerData::Injury::None, true},
                             Case{"he can't go on", PlayerData::Injury::Major, false}}) {
        PlayerData& data = *shown.frame->GetPlayerData({1, 25});
        data.injury = PlayerData::Injury::Minor;
        // The second case goes on in the same match, so its event is placed after the time that
        // the first one has reached.
        float time = Match().GetCurrentTime();
        shown.Add(MatchEvent::MinorInjury, {1, 25}, Fix::FromFloat(time + 1));
        UpdateAt(time + 2);
        // Other entries are gone after a few seconds, but this one has to stay while the injury is
        // still minor.
        Wait(20);
        auto& entry = GetActive<UIMatchEventEntryMinorInjury>();
        EXPECT_TRUE(entry.potentialInjuryContainer->IsActive()) << each.what;
        // The entry follows the data of the footballer. No further event is added to say how the
        // knock ended.
        data.injury = each.injury;
        Wait(1);
        EXPECT_EQ(entry.fitContainer->IsActive(), each.isFit) << each.what;
        EXPECT_EQ(entry.injuredContainer->IsActive(), !each.isFit) << each.what;
        Wait(3);
        EXPECT_FALSE(entry.IsActive()) << each.what;
    }
}

}
