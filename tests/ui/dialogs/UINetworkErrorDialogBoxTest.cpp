/*
 * Closes the network error dialogs and checks what follows: the action given with the text, or
 * else a reload of the app. The first dialog serves both cases and changes its icon and problems
 * panel to suit.
 */
#include "ui/dialogs/UINetworkErrorDialogBox.h"

#include "backend/PlayfabUtilities.h"
#include "tests/app/AppFixture.h"
#include "ui/framework/Screens.h"

class UINetworkErrorDialogBoxTest : public AppFixture {};

TEST_F(UINetworkErrorDialogBoxTest, GoesOnAsItWasToldOrBeginsAnew) {
    Start();
    ASSERT_TRUE(RunTo(UIManager::Screen::HomeScreen));
    auto& dialog = *UIManager::instance->dialogBoxManager->GetDialog<UINetworkErrorDialogBox>();
    int calls = 0;
    dialog.SetErrorText("The lobby is gone", [&] { calls++; });
    dialog.Show();
    EXPECT_TRUE(dialog.genericIcon->IsActive() && dialog.problemsPanelContainer->IsActive());
    dialog.OnCloseButton();
    EXPECT_FALSE(dialog.IsShown());
    // Closing a dialog that is already hidden must not run the action a second time.
    dialog.OnCloseButton();
    EXPECT_EQ(calls, 1);
    EXPECT_FALSE(app->IsReloading());

    // Shown this way, the dialog must not run the earlier action again: calls stays 1 and the app
    // reloads instead.
    PlayfabUtilities::services.showNoConnectionError();
    EXPECT_TRUE(dialog.IsShown() && dialog.noInternetIcon->IsActive());
    EXPECT_FALSE(dialog.genericIcon->IsActive() || dialog.problemsPanelContainer->IsActive());
    dialog.OnCloseButton();
    EXPECT_TRUE(app->IsReloading());
    EXPECT_EQ(calls, 1);
}

TEST_F(UINetworkErrorDialogBoxTest, WithoutInternetTheGameBeginsAnew) {
    Start();
    ASSERT_TRUE(RunTo(UIManager::Screen::HomeScreen));
    auto& dialog = *UIManager::instance->dialogBoxManager->GetDialog<UINoInternetDialogBox>();
    dialog.Show();
    dialog.OnCloseButton();
    EXPECT_TRUE(app->IsReloading());
}
