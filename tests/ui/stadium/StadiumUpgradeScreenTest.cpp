/*
 * Drives the stadium upgrade screen inside a running app. The tests check that seat colours which
 * were merely tried are undone by going back, that a landscape can't be confirmed while it is
 * being generated, and that the navigation bar is hidden when the screen returns from the options.
 * They begin with Enter(), which starts the app, waits for the home screen, supplies a stadium and
 * goes in through the likes button there. After that they work on the screen's own panels.
 */
#include "ui/stadium/StadiumUpgradeScreen.h"

#include "platform/draw/Screen.h"
#include "platform/ui/Button.h"
#include "platform/ui/Rectangle.h"
#include "platform/ui/Toggle.h"
#include "stadium/management/StadiumManager.h"
#include "stadium/world/StadiumScene.h"
#include "tests/app/AppFixture.h"
#include "ui/economy/UIFinancesButton.h"
#include "ui/framework/Screens.h"
#include "ui/framework/UIColors.h"
#include "ui/framework/UIColourPalette.h"
#include "ui/framework/UINavigation.h"
#include "ui/shell/home/HomeScreen.h"
#include "ui/stadium/UIStadiumEditLocation.h"
#include "ui/stadium/UIStadiumLookPanels.h"
#include "ui/stadium/UIStadiumUpgradeCompleteWidget.h"

class StadiumUpgradeScreenTest : public AppFixture {
protected:
    StadiumUpgradeScreen& Enter() {
        Start();
        // EXPECT_TRUE and not ASSERT_TRUE, because a fatal assertion returns without a value and
        // this function has to return a reference.
        EXPECT_TRUE(RunTo(UIManager::Screen::HomeScreen));
        Game::instance->stadiumManager->ParseResult(
            std::make_shared<StadiumUserData>(StadiumScene::MakePlainStadium(1)));
        StadiumScene::Find()->SetupOwnStadium(nullptr);
        Object& newLikes = *UIManager::instance->GetScreen<HomeScreen>()->stadiumLikesContainer;
        newLikes.SetActive(true);
        newLikes.Get<Button>().onClick();
        EXPECT_TRUE(RunTo(UIManager::Screen::StadiumUpgradeScreen));
        return *UIManager::instance->GetScreen<StadiumUpgradeScreen>();
    }
};

TEST_F(StadiumUpgradeScreenTest, ColoursThatWereOnlyTriedAreGoneAgain) {
    auto& screen = Enter();
    // Looks the colour up anew at each call and returns a copy, so `before` keeps the old one
    // while the shared value changes.
    auto getSeats = [] { return *Screen::Find()->values.Find("_SeatColor"); };
    const auto before = getSeats();
    screen.SetState(StadiumUpgradeScreen::State::ChangeColours, false);
    screen.colorPanel->stateButtons.at(0)->SetValue(true);
    screen.colorPanel->palette->onPrimaryChange(UIColors::Instance().kitColors.at(11));
    EXPECT_NE(getSeats(), before);
    screen.OnBackButton();
    EXPECT_EQ(getSeats(), before);
}

TEST_F(StadiumUpgradeScreenTest, ALandscapeIsOnlySoldOnceItIsSeen) {
    auto& screen = Enter();
    screen.SetState(StadiumUpgradeScreen::State::ChangeLandscape, false);
    screen.editLocation->SetState(UIStadiumEditLocation::State::Landscape);
    auto& panel = *screen.editLocation->landscapeWidget;
    // The second round starts with a landscape that can already be confirmed: generating again
    // must lock the confirm button once more.
    for (int i = 0; i < 2; i++) {
        panel.generateButton->Click();
        EXPECT_FALSE(panel.confirmButton->button->CanBeUsed());
        EXPECT_TRUE(RunUntil([&] { return panel.generateButton->CanBeUsed(); }));
        EXPECT_TRUE(panel.confirmButton->button->CanBeUsed());
    }
}

// An invitation may interrupt the panel of a finished stand, whose button lies where the bar would be.
TEST_F(StadiumUpgradeScreenTest, WhatCoversTheBuilderIsWholeAlsoAfterAnotherScreen) {
    Enter().completePanel->Setup(nullptr);
    UIManager::instance->ChangeScreen(UIManager::Screen::OptionsScreen, true);
    ASSERT_TRUE(RunTo(UIManager::Screen::OptionsScreen));
    UIManager::instance->OnBackButton();
    ASSERT_TRUE(RunTo(UIManager::Screen::StadiumUpgradeScreen));
    EXPECT_EQ(UIManager::instance->navigation->GetMode(), UINavigation::Mode::Hidden);
}
