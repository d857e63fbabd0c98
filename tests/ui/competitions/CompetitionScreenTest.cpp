/*
 * Opens the competition screen in a running game and checks two special cases. With two features
 * switched off, the pages that remain must still be found and a request for a closed cup must
 * change nothing. A countdown that ends after the player has left must not bring up a dialog.
 */
#include "ui/competitions/CompetitionScreen.h"

#include "backend/SaveData.h"
#include "career/BaseGameManager.h"
#include "club/Team.h"
#include "competitions/LeagueUserData.h"
#include "platform/ui/Button.h"
#include "platform/ui/PageCarousel.h"
#include "tests/app/AppFixture.h"
#include "ui/competitions/UICompetitionTabs.h"
#include "ui/competitions/UILeagueWidgetBase.h"
#include "ui/framework/Screens.h"

namespace {

using CompetitionScreenTest = AppFixture;

TEST_F(CompetitionScreenTest, ClosedCupsLeaveTheOthersTheirTabs) {
    using enum CompetitionsDatabase::Competition;
    // Switched off before Start, so the screen is made with the cups already closed.
    SwitchFeatures({{"OnlineCompetitions", false}, {"TournamentEvents", false}});
    Start();
    ASSERT_TRUE(RunTo(UIManager::Screen::HomeScreen));
    UIManager::instance->ChangeScreen(UIManager::Screen::CompetitionScreen, true);
    ASSERT_TRUE(RunTo(UIManager::Screen::CompetitionScreen));
    auto& hub = *UIManager::instance->GetScreen<CompetitionScreen>();
    ASSERT_EQ(hub.scrollRect->PageCount(), 2);
    hub.ScrollToCompetition(SuperLeagueCup);
    EXPECT_EQ(hub.scrollRect->Page(), 1);
    // The closed cup has no page, so the carousel stays on the page of the call before.
    hub.ScrollToCompetition(ChampionsCup); // an old link
    EXPECT_EQ(hub.scrollRect->Page(), 1);
    Button& events = *hub.GetObject().FindBelow<UICompetitionTabs>()->tabs.back().button;
    // The tab keeps its place in the list and is merely inactive.
    EXPECT_FALSE(events.GetObject().IsActive());
}

TEST_F(CompetitionScreenTest, WhoLeavesInTheLastSecondIsntHeldUp) {
    Start();
    ASSERT_TRUE(RunTo(UIManager::Screen::HomeScreen));
    UIManager::instance->ChangeScreen(UIManager::Screen::CompetitionScreen, true);
    ASSERT_TRUE(RunTo(UIManager::Screen::CompetitionScreen));
    auto cup = std::make_shared<SuperCupData>();
    cup->startTimeUTC = 1; // long ago, so a refresh is due
    // Put in place while the screen is open, so the overdue cup is there when the player leaves.
    BaseGameManager::GetTeam().data->leagueUserData->superCupData = cup;
    UIManager::instance->ChangeScreen(UIManager::Screen::OptionsScreen, true);
    ASSERT_TRUE(RunTo(UIManager::Screen::OptionsScreen));
    // Called by hand on the screen that was just left, as if the countdown had ended a moment too
    // late. Ten frames then give a dialog time to appear.
    UIManager::instance->GetScreen<CompetitionScreen>()->OnCountdownEnd();
    Frame(10);
    EXPECT_FALSE(UIManager::instance->dialogBoxManager->IsShowingAnyDialog(false));
}

}
