#include "ui/match/UIMatchScreenMessageWidget.h"

#include "tests/ui/match/MatchWidgetsFixture.h"

namespace {

// Once for each of the user's footballers, and not for who began the match with it.
TEST_F(MatchWidgetsTest, TopFormIsToldOnce) {
    auto& widget = *screen.GetObject().FindAllBelow<UIMatchScreenMessageWidget>(Hidden::Include).front();
    widget.OnEnter();
    auto isToldAt = [&](float inTime) {
        Match().SetCurrentTime(inTime);
        widget.OnUpdate();
        bool isTold = widget.contents->IsActive() && widget.topFormContainer->IsActive();
        widget.contents->SetActive(false);
        return isTold;
    };
    for (int16_t id = 0; id < 11; id++)
        shown.frame->GetPlayerData({0, id})->form = id == 4 ? 10 : 6;
    EXPECT_FALSE(isToldAt(0));
    EXPECT_FALSE(isToldAt(1));
    shown.frame->GetPlayerData({1, 30})->form = 10;
    EXPECT_FALSE(isToldAt(2)) << "the opponent's";
    shown.frame->GetPlayerData({0, 9})->form = 10;
    EXPECT_TRUE(isToldAt(3));
    EXPECT_FALSE(isToldAt(4));
}

}
