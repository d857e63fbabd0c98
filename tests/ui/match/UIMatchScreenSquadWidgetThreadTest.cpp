#include "ui/match/UIMatchScreenSquadWidget.h"

#include "platform/ui/Label.h"
#include "tests/ui/match/MatchScreenFixture.h"
#include "ui/club/UISquadReserveListWidget.h"
#include "ui/match/UIMatchScreenNavigationWidget.h"

namespace {

// Drags as the finger does; slots are 0 to 10, and 100 and on are the bench.
class UIMatchScreenSquadWidgetThreadTest : public ShownMatchScreen {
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

TEST_F(UIMatchScreenSquadWidgetThreadTest, ChangesWaitUntilTheyAreConfirmed) {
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
    EXPECT_EQ(screen->ActivePanel(), MatchScreen::Panel::Squad);

    // The swap is done before the substitution, and yet both are where they were put.
    Drag(100, 10);
    Drag(9, 10);
    Press(bar.confirmButton);
    EXPECT_EQ(screen->ActivePanel(), MatchScreen::Panel::Match);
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

TEST_F(UIMatchScreenSquadWidgetThreadTest, AChangeThatCannotBeMadeCostsNothing) {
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
