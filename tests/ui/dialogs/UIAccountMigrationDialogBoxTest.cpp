/*
 * Starts the game against a backend that offers an account migration, turns it down in the dialog
 * and follows the restart to the home screen. The fixture answers the two migration functions
 * itself and hands the others to the usual backend. It keeps the user's choice, which decides what
 * later starts are told.
 */
#include "ui/dialogs/UIAccountMigrationDialogBox.h"

#include "platform/ui/Button.h"
#include "tests/app/AppFixture.h"
#include "ui/framework/Screens.h"

// The user has to answer before a new career begins. The game then loads whichever career the backend has.
class UIAccountMigrationDialogBoxTest : public AppFixture {
protected:
    UIAccountMigrationDialogBoxTest() {
        // The usual handler is copied into the lambda before it is replaced, so other requests
        // still reach it.
        backend.onExecuteFunction = [this, answer = backend.onExecuteFunction](
                                        const ExecuteFunctionRequest& request) {
            // The offer stands until a choice has arrived; the empty object then keeps the
            // restarted game from asking again.
            if (request.functionName.starts_with("CanMigrateAccount"))
                return ExecuteFunctionResult{choice.empty() ? R"({"canMigrate":true,"sourcePlayfabID":"OLD"})"
                                                            : "{}"};
            if (!request.functionName.starts_with("ProcessMigrationChoice")) return answer(request);
            choice = request.functionParameter;
            return ExecuteFunctionResult{R"({"shouldRestart":true})"};
        };
    }
    // Gives null while there is no UI or dialog manager yet, and when the dialog is not shown.
    UIAccountMigrationDialogBox* Find() const {
        if (!UIManager::instance || !UIManager::instance->dialogBoxManager) return nullptr;
        for (auto& dialog : UIManager::instance->dialogBoxManager->Dialogs())
            if (auto* found = dynamic_cast<UIAccountMigrationDialogBox*>(dialog.Find());
                found && found->IsShown())
                return found;
        return nullptr;
    }

    std::string choice;
};

TEST_F(UIAccountMigrationDialogBoxTest, ANewCareerWaitsForTheAnswer) {
    Start();
    ASSERT_TRUE(RunUntil([&] { return Find() != nullptr; }));
    Frame(60);
    Find()->OnCloseButton(); // the back key
    EXPECT_FALSE(Game::IsActive());
    ASSERT_TRUE(Find());
    Find()->RewardButton->Click();
    ASSERT_TRUE(RunTo(UIManager::Screen::HomeScreen)) << Current();
    // The choice names the old account but does not ask to migrate. The second login is that of
    // the restarted game.
    EXPECT_NE(choice.find("\"playfabIdToCopy\":\"OLD\""), choice.npos) << choice;
    EXPECT_EQ(choice.find("\"shouldMigrate\":true"), choice.npos) << choice;
    EXPECT_EQ(logins, 2);
    EXPECT_THAT(Errors(), testing::IsEmpty());
}
