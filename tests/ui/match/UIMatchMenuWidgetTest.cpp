/*
 * Enters the match menu again and again under changed match settings and checks what it applies
 * each time. The chosen playback speed has to survive a match in which it can't be used, and the
 * mute control has to follow whether the bot chats.
 */
#include "ui/match/UIMatchMenuWidget.h"
#include "platform/base/Preferences.h"
#include "platform/ui/Toggle.h"
#include "tests/ui/match/MatchWidgetsFixture.h"

namespace {

class UIMatchMenuWidgetTest : public MatchWidgetsTest {
protected:
    UIMatchMenuWidgetTest() { menu.OnStart(); }
    // The chosen speed is kept in the preferences, which outlive the widget, so a later test would
    // start with Double.
    ~UIMatchMenuWidgetTest() override { Preferences::Delete(UIMatchMenuWidget::matchSpeedKey); }

    UIMatchMenuWidget& menu = *screen.menuWidget;
};

TEST_F(UIMatchMenuWidgetTest, KeepsTheSpeedThatTheUserHasChosen) {
    using Speed = GameTimer::Speed;
    menu.OnEnter();
    EXPECT_EQ(Match().gameTimer.speed, Speed::Normal);
    menu.speedControls[Number(Speed::Double)]->SetValue(true);
    EXPECT_EQ(Match().gameTimer.speed, Speed::Double);

    // Others watch this match at the same time, so its speed can't be changed.
    Match().settings.matchType = MatchType::TournamentEventMatch;
    menu.OnEnter();
    EXPECT_EQ(Match().gameTimer.speed, Speed::Normal);
    EXPECT_FALSE(menu.playbackSpeedContainer->IsActive());

    Match().settings.matchType = MatchType::CareerLeagueMatch;
    menu.OnEnter();
    // Normal was only imposed on the tournament match and didn't overwrite the user's choice.
    EXPECT_EQ(Match().gameTimer.speed, Speed::Double);
    EXPECT_TRUE(menu.speedControls[Number(Speed::Double)]->Value());
    EXPECT_FALSE(menu.speedControls[Number(Speed::Normal)]->Value());
}

// A bot that takes a user's place in a cup writes messages as well.
TEST_F(UIMatchMenuWidgetTest, WhoeverWritesCanBeMuted) {
    for (bool isChatting : {true, false}) {
        Match().settings.isPlayingBot = isChatting;
        menu.OnEnter();
        EXPECT_EQ(menu.muteOpponentContainer->IsActive(), isChatting);
    }
}

}
