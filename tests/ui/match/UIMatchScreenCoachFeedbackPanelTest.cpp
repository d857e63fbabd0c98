/*
 * Opens the coach's panel in the statistics overlay and checks whether it still offers a remedy.
 * Match time stands still, so an order that was just given has to count before it is carried out.
 */
#include "ui/match/UIMatchScreenCoachFeedbackPanel.h"

#include "match/engine/StrategyOrders.h"
#include "platform/ui/Button.h"
#include "tests/ui/match/MatchWidgetsFixture.h"
#include "ui/match/UIMatchScreenStatsOverlayWidget.h"

namespace {

TEST_F(MatchWidgetsTest, TheCoachKnowsWhatIsOrderedWhileTheClockStands) {
    shown.frame->timeStamp = 60; // without a shot
    Object& statistics = *screen.statsOverlay->panelContainer;
    screen.statsOverlay->pages.at(3)->SetActive(true);
    auto& coach = *statistics.FindAllBelow<UIMatchScreenCoachFeedbackPanel>(Hidden::Include).front();
    auto hasRemedy = [&] { return coach.confirmButton->GetObject().IsActiveWithParents(); };
    coach.OnEnter();
    coach.OnUpdate();
    statistics.SetActive(true);
    coach.ShowArea(TeamIssue::Area::Midfield);
    EXPECT_TRUE(hasRemedy());
    // Hiding and showing alone must not take the remedy away. This makes sure that the order below
    // is what removes it.
    statistics.SetActive(false);
    statistics.SetActive(true);
    EXPECT_TRUE(hasRemedy());

    statistics.SetActive(false);
    Match().AddOrder(std::make_shared<TacticsChangeOrder>()); // all-out attack, as he proposes
    statistics.SetActive(true);
    EXPECT_FALSE(hasRemedy());
}

}
