/*
 * Follows the back key through the layers of the interface: it closes a dialog, then leaves a
 * screen, then asks whether to quit.
 */
#include "tests/app/AppFixture.h"
#include "ui/framework/Screens.h"
#include "ui/framework/UIConfirmDialogBox.h"
#include "ui/framework/UILoadingDialogBox.h"
#include "ui/framework/UISmallInfoDialogBox.h"

class AppStateManagerTest : public AppFixture {
protected:
    using Screen = UIManager::Screen;

    void Back() {
        // Send runs one frame and twenty more follow, about a third of a second for a dialog or
        // screen to go.
        Send(InputEvent::Kind::Back);
        Frame(20);
    }
    bool AsksToQuit() {
        return UIManager::instance->dialogBoxManager->GetDialog<UIConfirmDialogBox>()->IsShown();
    }
};

TEST_F(AppStateManagerTest, TheBackKeyLeavesWhatIsOnTop) {
    Start();
    ASSERT_TRUE(RunTo(Screen::HomeScreen));
    UIManager::instance->ChangeScreen(Screen::StoreScreen, true);
    ASSERT_TRUE(RunTo(Screen::StoreScreen));
    UISmallInfoDialogBox::Show("News");
    Back();
    EXPECT_FALSE(UIManager::instance->dialogBoxManager->IsShowingAnyDialog(false));
    EXPECT_EQ(Current(), "StoreScreen");
    Back();
    EXPECT_EQ(Current(), "HomeScreen");
    EXPECT_FALSE(AsksToQuit());
    // The home screen has nothing beneath it, so Back raises the question, and the next Back
    // withdraws it.
    Back();
    EXPECT_TRUE(AsksToQuit());
    Back();
    EXPECT_FALSE(AsksToQuit());
    // Back doesn't close a loading dialog, and the question appears above it.
    UILoadingDialogBox::ShowDialog();
    Back();
    EXPECT_TRUE(AsksToQuit());
    auto& dialogs = *UIManager::instance->dialogBoxManager;
    const auto* wait = dialogs.GetDialog<UILoadingDialogBox>();
    EXPECT_TRUE(wait->IsShown());
    // Siblings with a higher index lie in front, so the question can be answered while loading
    // goes on.
    EXPECT_GT(dialogs.GetDialog<UIConfirmDialogBox>()->GetObject().SiblingIndex(),
              wait->GetObject().SiblingIndex());
}
