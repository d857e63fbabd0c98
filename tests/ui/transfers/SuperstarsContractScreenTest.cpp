/*
 * Checks the screen that comes between the player and a match when a superstar's contract has one
 * match left or none. BeforeMatch() takes a callback that begins the match, and the continue
 * button leads on to it. The tests follow the ways out of the screen: to the store, back home, and
 * on without renewing, which is when the request to expire the contract goes out.
 */
#include "ui/transfers/SuperstarsContractScreen.h"

#include "club/FootballerDatabase.h"
#include "club/Team.h"
#include "data/Databases.h"
#include "net/online/NetworkManager.h"
#include "tests/app/AppFixture.h"
#include "ui/economy/StoreScreen.h"
#include "ui/framework/Screens.h"

using Shown = UIManager::Screen;

class SuperstarsContractScreenTest : public AppFixture {
protected:
    void StartWithStar(int32_t inMatchesLeft) {
        Start();
        ASSERT_TRUE(RunTo(Shown::HomeScreen));
        star = BaseGameManager::GetTeam().squadManager.GetFootballers().front();
        auto& all = Databases::Get().footballerDatabase->data;
        // The rarity belongs to the entry in the footballer database and the contract to the
        // star's user data, so the two are set in different places.
        std::ranges::find(all, star->databaseId, &FootballerDatabaseEntry::id)->rarity = Rarity::Star_1;
        star->GetUserData()->rContract = inMatchesLeft;
    }

    SquadManager::FootballerPtr star;
};

// A superstar without a contract stays if the player goes to the store for influence, or doesn't play yet.
TEST_F(SuperstarsContractScreenTest, NobodyGoesBeforeTheMatchBegins) {
    StartWithStar(0);
    bool hasBegun = false;
    SuperstarsContractScreen::BeforeMatch([&] { hasBegun = true; });
    ASSERT_TRUE(RunTo(Shown::SuperstarsContractScreen));
    StoreScreen::Open(StoreScreen::Mode::Influence);
    ASSERT_TRUE(RunTo(Shown::StoreScreen));
    UIManager::instance->OnBackButton();
    ASSERT_TRUE(RunTo(Shown::SuperstarsContractScreen)) << "Back leads to where he came from";
    UIManager::instance->OnBackButton();
    ASSERT_TRUE(RunTo(Shown::HomeScreen));
    SuperstarsContractScreen::BeforeMatch([&] { hasBegun = true; });
    ASSERT_TRUE(RunTo(Shown::SuperstarsContractScreen));
    EXPECT_EQ(std::ranges::count(calls, "RequestExpireSuperstarContract"), 0);
    EXPECT_FALSE(hasBegun);

    UIManager::instance->OnContinueButton(); // without renewing
    // The frames let the request go out, and would also show a second one, since exactly one is
    // expected.
    Frame(60);
    EXPECT_EQ(std::ranges::count(calls, "RequestExpireSuperstarContract"), 1);

    // The opponent doesn't come.
    star->GetUserData()->rContract = 1;
    UIManager::instance->OnBackButton();
    ASSERT_TRUE(RunTo(Shown::HomeScreen));
    SuperstarsContractScreen::BeforeMatch(
        [] { UIManager::instance->ChangeScreen(Shown::FriendsScreen, true); });
    ASSERT_TRUE(RunTo(Shown::SuperstarsContractScreen));
    UIManager::instance->OnContinueButton();
    ASSERT_TRUE(RunTo(Shown::FriendsScreen));
    // Continuing must take the contract screen out of the way back; otherwise this would lead to
    // it again instead of home.
    UIManager::instance->OnBackButton();
    EXPECT_TRUE(RunTo(Shown::HomeScreen)) << "nothing is left to choose between the two";
}

TEST_F(SuperstarsContractScreenTest, AnInvitationMeanwhileDoesNotStopTheMatch) {
    StartWithStar(1);
    UIManager::instance->ChangeScreen(Shown::FixtureScreen, true);
    ASSERT_TRUE(RunTo(Shown::FixtureScreen));
    UIManager::instance->OnContinueButton();
    ASSERT_TRUE(RunTo(Shown::SuperstarsContractScreen));
    App::instance->networkManager->Reset(true); // the match didn't take place
    UIManager::instance->OnContinueButton();
    EXPECT_TRUE(RunTo(Shown::MatchLoadingScreen));
}
