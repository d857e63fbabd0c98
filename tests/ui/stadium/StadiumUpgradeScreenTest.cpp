#include "ui/stadium/StadiumUpgradeScreen.h"

#include "platform/draw/Screen.h"
#include "platform/ui/Rectangle.h"
#include "platform/ui/Toggle.h"
#include "stadium/management/StadiumManager.h"
#include "stadium/world/StadiumScene.h"
#include "tests/app/AppFixture.h"
#include "ui/framework/Screens.h"
#include "ui/framework/UIColors.h"
#include "ui/framework/UIColourPalette.h"
#include "ui/stadium/UIStadiumLookPanels.h"

class StadiumUpgradeScreenTest : public AppFixture {};

TEST_F(StadiumUpgradeScreenTest, ColoursThatWereOnlyTriedAreGoneAgain) {
    Start();
    ASSERT_TRUE(RunTo(UIManager::Screen::HomeScreen));
    Game::instance->stadiumManager->ParseResult(
        std::make_shared<StadiumUserData>(StadiumScene::MakePlainStadium(1)));
    StadiumScene::Find()->SetupOwnStadium(nullptr);
    UIManager::instance->ChangeScreen<StadiumUpgradeScreen>(true);
    ASSERT_TRUE(RunTo(UIManager::Screen::StadiumUpgradeScreen));
    auto& screen = *UIManager::instance->GetScreen<StadiumUpgradeScreen>();
    auto getSeats = [] { return *Screen::Find()->values.Find("_SeatColor"); };
    const auto before = getSeats();
    screen.SetState(StadiumUpgradeScreen::State::ChangeColours, false);
    screen.colorPanel->stateButtons.at(0)->SetValue(true);
    screen.colorPanel->palette->onPrimaryChange(UIColors::Instance().kitColors.at(11));
    EXPECT_NE(getSeats(), before);
    screen.OnBackButton();
    EXPECT_EQ(getSeats(), before);
}
