/*
 * Checks when the cards over the match appear and when they make way. Messages about top form,
 * stoppage time and the woodwork come with an update of the clock and are told once. Cards also
 * have to give way to something more important: the final whistle clears messages and the
 * captain's advice, and a penalty hides a booking.
 */
#include "ui/match/UIMatchScreenMessageWidget.h"

#include "match/engine/PlayStates.h"
#include "tests/ui/match/MatchWidgetsFixture.h"
#include "ui/match/UIMatchCaptainReccomendationWidget.h"
#include "ui/match/UIMatchEventEntries.h"

namespace {

// Top form is announced once for each of the user's footballers. Goals bring it, but only if the team leads.
TEST_F(MatchWidgetsTest, TopFormIsToldOnce) {
    auto& widget = *screen.GetObject().FindAllBelow<UIMatchScreenMessageWidget>(Hidden::Include).front();
    widget.OnEnter();
    auto isToldAt = [&](float inTime) {
        Match().SetCurrentTime(inTime);
        widget.OnUpdate();
        bool isTold = widget.contents->IsActive() && widget.topFormContainer->IsActive();
        // The card is put away by hand after each look. If the next look finds one, it has been
        // shown anew and isn't left over.
        widget.contents->SetActive(false);
        return isTold;
    };
    // An equal, modest form for the eleven makes sure that nobody is announced before the goals
    // are counted.
    for (int16_t id = 0; id < 11; id++)
        shown.frame->GetPlayerData({0, id})->form = 6;
    EXPECT_FALSE(isToldAt(1));
    shown.frame->GetPlayerData({1, 30})->goalsScored = 4;
    EXPECT_FALSE(isToldAt(2)) << "the opponent's";
    shown.frame->GetPlayerData({0, 9})->goalsScored = 4;
    EXPECT_FALSE(isToldAt(3)) << "in a draw";
    // The goals of footballer 9 were enough before. What this event adds is the lead.
    shown.Add(MatchEvent::Goal, {0, 9}, 3.5);
    EXPECT_TRUE(isToldAt(4));
    EXPECT_FALSE(isToldAt(5));
}

TEST_F(MatchWidgetsTest, StoppageTimeAndThePostAreTold) {
    shown.Add(MatchEvent::Woodwork, {0, 9}, 20);
    auto& widget = *screen.GetObject().FindAllBelow<UIMatchScreenMessageWidget>(Hidden::Include).front();
    widget.OnEnter();
    auto isToldAt = [&](float inTime) {
        Match().SetCurrentTime(inTime);
        widget.OnUpdate();
        bool isTold = widget.contents->IsActive();
        widget.contents->SetActive(false);
        return isTold;
    };
    EXPECT_FALSE(isToldAt(19));
    // The step from 19 to 21 passes the shot against the post at 20.
    EXPECT_TRUE(isToldAt(21));
    EXPECT_FALSE(isToldAt(44));
    EXPECT_TRUE(isToldAt(45.5f));
    EXPECT_EQ(widget.stoppageTimeLabel->Text(), "+1'");
    // The added minute was announced at 45.5 and isn't repeated half a minute later.
    EXPECT_FALSE(isToldAt(46));
}

// "Full time!" is shown there.
TEST_F(MatchWidgetsTest, NoCardLiesOverTheFinalWhistle) {
    auto& widget = *screen.GetObject().FindAllBelow<UIMatchScreenMessageWidget>(Hidden::Include).front();
    widget.OnEnter();
    widget.contents->SetActive(true);
    // The pause event alone has to clear the card, as no update follows.
    Match().OnMatchPauseEvent(SimulationData{.matchEvent = MatchEvent::SecondHalfEnd});
    EXPECT_FALSE(widget.contents->IsActive());

    auto& captain =
        *screen.GetObject().FindAllBelow<UIMatchCaptainReccomendationWidget>(Hidden::Include).front();
    captain.Activate("Another formation!", *player->GetFormation());
    shown.frame->playState = SecondHalfEndState();
    Match().SetCurrentTime(1);
    // The captain's card goes another way: it isn't told of the event but finds the new play state
    // in its own update.
    captain.OnUpdate();
    EXPECT_FALSE(captain.contents->IsActive());
}

// One whistle was for both, and the penalty matters more now.
TEST_F(MatchWidgetsTest, APenaltyTakesThePlaceOfTheBooking) {
    auto& booking = *screen.GetObject().FindAllBelow<UIMatchEventEntryYellowCard>(Hidden::Include).front();
    auto& penalty = *screen.GetObject().FindAllBelow<UIMatchEventEntryPenalty>(Hidden::Include).front();
    booking.Setup({.matchEvent = MatchEvent::YellowCard, .team = 0});
    // The two belong to different teams, so setting up one has to hide the other across both sides
    // of the screen.
    penalty.Setup({.matchEvent = MatchEvent::Penalty, .team = 1});
    EXPECT_FALSE(booking.GetObject().IsActive());
    EXPECT_TRUE(penalty.GetObject().IsActive());
}

}
