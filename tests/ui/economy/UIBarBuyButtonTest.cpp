/*
 * Puts a buy button in the bottom bar, sells through it once and checks that a refresh of the
 * screen brings the usual tabs back.
 */
#include "ui/economy/UIBarBuyButton.h"

#include "platform/ui/Button.h"
#include "tests/app/AppFixture.h"
#include "ui/economy/UIFinancesButton.h"
#include "ui/framework/Screens.h"
#include "ui/framework/UINavigation.h"

class UIBarBuyButtonTest : public AppFixture {};

TEST_F(UIBarBuyButtonTest, SellsUntilTheNextScreen) {
    Start();
    ASSERT_TRUE(RunTo(UIManager::Screen::HomeScreen));
    UIBottomBar& bar = *UIManager::instance->navigation->bottomBar;
    int sold = 0;
    std::function<void()> sell = [&] { sold++; };
    bar.SetupBuyButton("Buy", 100, 0, "", sell, nullptr, true, false);
    ASSERT_TRUE(bar.buyButton && bar.buyButton->GetObject().IsActive());
    EXPECT_FALSE(bar.menuContainer->IsActive()); // the buy button takes the place of the tabs
    Button& button = *static_cast<UIBarBuyButton&>(*bar.buyButton).financesButton->button;
    button.Click();
    EXPECT_EQ(sold, 1);
    // The blocker is switched off first, so that finding it on below shows that hiding the button
    // turned it on.
    bar.DisableBlocker();
    bar.SetBuyButtonActive(false);
    EXPECT_TRUE(bar.bottomBarInputBlocker->IsActive()) << "a second tap would open another screen";
    bar.SetBuyButtonActive(true);
    // The button was made active just before, so it is the refresh that takes it away.
    UIManager::instance->RefreshCurrentScreen(true);
    EXPECT_FALSE(bar.buyButton->GetObject().IsActive());
    EXPECT_TRUE(bar.menuContainer->IsActive());
}
