#include "ui/match/MatchScreen.h"

#include "platform/ui/Button.h"
#include "platform/ui/Interface.h"
#include "platform/ui/Label.h"
#include "platform/ui/Rectangle.h"
#include "platform/ui/SceneTexts.h"
#include "platform/ui/Toggle.h"
#include "tests/match/session/SessionFixture.h"
#include "ui/club/UISquadReserveListWidget.h"
#include "ui/framework/GridList.h"
#include "ui/framework/UIServices.h"
#include "ui/match/UIMatchMentalitySlimWidget.h"
#include "ui/match/UIMatchScreenHalftimeWidget.h"
#include "ui/match/UIMatchScreenMentalityDropdownEntry.h"
#include "ui/match/UIMatchScreenNavigationWidget.h"
#include "ui/match/UIMatchScreenSquadWidget.h"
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

// Drags as the finger does; slots are 0 to 10, and 100 and on are the bench.
class MatchSquadThreadTest : public MatchScreenThreadTest {
protected:
    UISquadFootballerWidget& Card(int inPlace) {
        return inPlace < 100 ? *squad.pitchSquadEntries.at(static_cast<size_t>(inPlace))
                             : *squad.reservePlayerList->widgets.at(static_cast<size_t>(inPlace - 100));
    }
    int Id(int inPlace) { return Card(inPlace).GetFootballer()->databaseId; }
    void Drag(int inFrom, int inTo) {
        using Type = UISquadFootballerWidget::InteractionType;
        UISquadFootballerWidget &from = Card(inFrom), &to = Card(inTo);
        from.OnInteract(0, Type::BeginDrag, from, false);
        to.OnInteract(0, Type::PointerEnter, to, false);
        from.OnInteract(0, Type::EndDrag, from, false);
    }
    std::string SubsLeft() { return squad.remainingSubsLabel.front()->Text(); }

    UIMatchScreenSquadWidget& squad = *screen->squadWidget;
    const UIMatchScreenNavigationWidget& bar = *screen->navigationWidget;
};

TEST_F(MatchSquadThreadTest, ChangesWaitUntilTheyAreConfirmed) {
    Press(bar.squadButton);
    int leaving = Id(10), first = Id(100), second = Id(101), other = Id(9);
    Drag(100, 10);
    EXPECT_EQ(Id(10), first);
    EXPECT_EQ(SubsLeft(), "2");
    for (int i = 100; Id(10) != second; i++) // who takes the place of a newcomer costs no further change
        if (Id(i) == second) Drag(i, 10);
    EXPECT_EQ(SubsLeft(), "2");
    Drag(9, 10);
    EXPECT_EQ(Id(9), second);
    Press(bar.revertButton);
    EXPECT_EQ(Id(10), leaving);
    EXPECT_EQ(SubsLeft(), "3");
    EXPECT_EQ(screen->ActivePanel(), Panel::Squad);

    // The swap is done before the substitution, and yet both are where they were put.
    Drag(100, 10);
    Drag(9, 10);
    Press(bar.confirmButton);
    EXPECT_EQ(screen->ActivePanel(), Panel::Match);
    auto find = [&](int inId) {
        return Match().GetCurrentFrame()->GetFootballerOnPitch({0, static_cast<int16_t>(inId)});
    };
    while (!find(first))
        Frame();
    EXPECT_EQ(find(first)->playerData.formationPosition, 9);
    EXPECT_EQ(find(other)->playerData.formationPosition, 10);
    EXPECT_FALSE(find(leaving));
    Press(bar.squadButton);
    EXPECT_EQ(Id(9), first);
    EXPECT_EQ(Id(10), other);
    EXPECT_EQ(SubsLeft(), "2");
}

TEST_F(MatchSquadThreadTest, AChangeThatCannotBeMadeCostsNothing) {
    auto order = std::make_shared<SubstitutionOrder>();
    order->targetDatabaseID = 10;
    order->newDatabaseID = 9; // he is on the pitch already
    Match().AddOrder(order);
    EXPECT_EQ(player->squadManager.GetSubsRemaining(), 2);
    while (!order->HasFailed(Match().GetCurrentTime()))
        Frame();
    EXPECT_EQ(player->squadManager.GetSubsRemaining(), 3);
}

}
