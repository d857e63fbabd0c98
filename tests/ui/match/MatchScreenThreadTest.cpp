#include "ui/match/MatchScreen.h"

#include "platform/ui/Button.h"
#include "platform/ui/Interface.h"
#include "platform/ui/Rectangle.h"
#include "platform/ui/SceneTexts.h"
#include "platform/ui/Toggle.h"
#include "tests/match/session/SessionFixture.h"
#include "ui/framework/GridList.h"
#include "ui/framework/UIServices.h"
#include "ui/match/UIMatchMentalitySlimWidget.h"
#include "ui/match/UIMatchScreenHalftimeWidget.h"
#include "ui/match/UIMatchScreenMentalityDropdownEntry.h"
#include "ui/match/UIMatchScreenNavigationWidget.h"
#include "ui/match/UITeamTalkSelectionEntry.h"

namespace {

using enum MatchManager::MatchState;
using Panel = MatchScreen::Panel;

class MatchScreenThreadTest : public SessionTest {
protected:
    MatchScreenThreadTest() {
        uiServices = {};
        SceneTexts::SetSource(SceneTexts::ReadTable("English"));
        world.LoadNow("Main");
        UIManager::instance->LoadBootUpScreens();
        RunUntil([] { return UIManager::instance->CurrentScreen() && UIManager::instance->IsIdle(); });
        StartMatch();
        UIManager::instance->ChangeScreen<MatchScreen>(false);
        RunUntil(
            [] { return UIManager::instance->GetScreen<MatchScreen>() && UIManager::instance->IsIdle(); });
        screen = UIManager::instance->GetScreen<MatchScreen>();
    }
    ~MatchScreenThreadTest() override {
        uiServices = {};
        SceneTexts::SetSource(nullptr);
    }

    void RunUntil(const std::function<bool()>& inHolds) {
        for (int frames = 0; !inHolds(); frames++) {
            ASSERT_LT(frames, 1000);
            Frames(1, 0.05);
        }
    }
    bool IsClockRunning(double inSeconds = 0.5) {
        float before = Match().GetCurrentTime();
        Frame(inSeconds);
        return Match().GetCurrentTime() > before;
    }
    void Press(const Required<Button>& inButton) {
        EXPECT_TRUE(inButton->GetObject().IsActiveWithParents());
        inButton->Click();
    }

    Interface ui{world};
    MatchScreen* screen = nullptr;
};

TEST_F(MatchScreenThreadTest, LeadsThroughAMatch) {
    const UIMatchScreenNavigationWidget& bar = *screen->navigationWidget;
    EXPECT_EQ(screen->ActivePanel(), Panel::Match);
    EXPECT_TRUE(IsClockRunning());

    for (auto* open : {&bar.squadButton, &bar.playingStyleButton}) {
        Press(*open);
        EXPECT_EQ(screen->GetUserMatchState(), UserMatchState::InMenus);
        EXPECT_FALSE(IsClockRunning()) << "while changes are made";
        Press(bar.backButton);
        EXPECT_EQ(screen->ActivePanel(), Panel::Match);
        EXPECT_TRUE(IsClockRunning());
    }

    constexpr int attacking = 1;
    screen->mentalitySlimDropdown->toggleEntries.at(attacking)->toggle->SetValue(true);
    PlayUntil(Match().GetCurrentTime() + 3);
    EXPECT_EQ(Match().GetLatestTeamData(*player)->GetChosenMentality(), attacking);

    PlayUntil(HalfTime);
    EXPECT_EQ(screen->ActivePanel(), Panel::HalfTime);
    screen->SetPanel(Panel::Squad);
    EXPECT_EQ(screen->GetUserMatchState(), UserMatchState::WatchingMatch) << "the break is no pause";
    Press(bar.backButton);
    EXPECT_EQ(screen->ActivePanel(), Panel::HalfTime);
    EXPECT_FALSE(IsClockRunning()) << "until the user is ready";
    Press(bar.confirmButton);
    EXPECT_EQ(screen->ActivePanel(), Panel::Squad);
    Press(bar.confirmButton);
    EXPECT_FALSE(bar.confirmButton->IsInteractable()) << "before a talk is picked";
    screen->halfTimeWidget->teamTalkGrid->Get<UITeamTalkSelectionEntry>(0)->toggleEntry->SetValue(true);
    Press(bar.confirmButton);
    PlayUntil(SecondHalf);
    EXPECT_EQ(screen->ActivePanel(), Panel::Match);
    EXPECT_TRUE(IsClockRunning());

    PlayUntil(MatchFinished);
    EXPECT_EQ(screen->ActivePanel(), Panel::FullTime);
    EXPECT_FALSE(IsClockRunning());
}

}
