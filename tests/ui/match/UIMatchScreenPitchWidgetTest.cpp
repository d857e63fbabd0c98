/*
 * Taps footballers on the small pitch board and checks the orders that this gives to the match.
 * Two selections and a confirmation make one order: a substitution if one of the two sits on the
 * bench, a swap if both are on the pitch. Footballers who are about to leave or were sent off
 * can't be chosen.
 */
#include "ui/match/UIMatchScreenPitchWidget.h"

#include "match/engine/StrategyOrderController.h"
#include "platform/ui/Button.h"
#include "tests/ui/match/MatchWidgetsFixture.h"
#include "ui/framework/GridList.h"

namespace {

class UIMatchScreenPitchWidgetTest : public MatchWidgetsTest {
protected:
    UIMatchScreenPitchWidgetTest() {
        player->squadManager.ResetMatchSubs();
        board.OnEnter();
    }

    UIMatchScreenPlayerEntry& OnPitch(size_t inIndex) { return *board.playerSquadEntries.at(inIndex); }
    UIMatchScreenPlayerEntry& OnBench(int32_t inIndex) {
        return *board.subEntries->Get<UIMatchScreenPlayerSubEntry>(inIndex)->entry;
    }
    // "leaves/comes" of each order
    template <class Order> std::string Orders() {
        std::string orders;
        // Each order is followed by a space, so a full comparison also shows that there is no
        // second one.
        for (const auto& order : Match().GetStrategyOrderController()->GetAllOrders<Order>())
            orders += fmt::format("{}/{} ", order->targetDatabaseID, order->newDatabaseID);
        return orders;
    }

    UIMatchScreenPitchWidget& board =
        *screen.GetObject().FindAllBelow<UIMatchScreenPitchWidget>(Hidden::Include).front();
};

TEST_F(UIMatchScreenPitchWidgetTest, TwoTapsChangeTwoFootballers) {
    board.SelectFootballer(OnPitch(9));
    board.OnConfirmSub(); // one alone is no change
    board.SelectFootballer(OnBench(0));
    int32_t coming = OnBench(0).GetFootballer()->databaseId;
    board.OnConfirmSub();
    EXPECT_EQ(Orders<SubstitutionOrder>(), fmt::format("9/{} ", coming));
    EXPECT_FALSE(OnPitch(9).button->IsInteractable()) << "he is about to go";
    // The footballer who is coming on has left the bench list, and somebody else has taken his
    // place in it.
    EXPECT_NE(OnBench(0).GetFootballer()->databaseId, coming);

    // The other way round, and with another thought in between
    coming = OnBench(1).GetFootballer()->databaseId;
    board.SelectFootballer(OnBench(1));
    board.SelectFootballer(OnPitch(3));
    // A second tap on the pitch replaces the first, while the choice on the bench is kept. So 4
    // leaves and not 3.
    board.SelectFootballer(OnPitch(4));
    board.OnConfirmSub();
    EXPECT_TRUE(Orders<SubstitutionOrder>().ends_with(fmt::format("4/{} ", coming)));

    board.SelectFootballer(OnPitch(1));
    board.SelectFootballer(OnPitch(2));
    board.OnConfirmSub();
    // The one who was tapped last is the target.
    EXPECT_EQ(Orders<SwapPlayersOrder>(), "2/1 ");
}

TEST_F(UIMatchScreenPitchWidgetTest, WhomTheCoachTakesOffCantBeChanged) {
    board.OnUpdate();
    auto order = std::make_shared<SubstitutionOrder>();
    order->targetDatabaseID = 9;
    order->newDatabaseID = OnBench(0).GetFootballer()->databaseId;
    // This order doesn't come from the board, which has to notice it in its next update.
    Match().AddOrder(order);
    board.OnUpdate();
    EXPECT_FALSE(OnPitch(9).button->IsInteractable());
}

TEST_F(UIMatchScreenPitchWidgetTest, WhoWasSentOffCantBeChanged) {
    shown.frame->GetPlayerData({0, 5})->redCard = 1;
    board.OnEnter();
    EXPECT_FALSE(OnPitch(5).GetObject().IsActive());
}

}
