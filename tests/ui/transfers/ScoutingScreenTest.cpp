/*
 * Checks that the scouting screen doesn't restart scouting while the purchase dialog is open, even
 * after the time for the offers has run out, and that it does so once the dialog is hidden.
 */
#include "ui/transfers/ScoutingScreen.h"

#include "backend/SaveData.h"
#include "backend/TimeManager.h"
#include "club/ScoutingUserData.h"
#include "club/Team.h"
#include "tests/app/AppFixture.h"
#include "ui/economy/UIPurchaseFootballerPackDialogBox.h"
#include "ui/framework/Screens.h"

class ScoutingScreenTest : public AppFixture {};

// A user with a full squad has to release somebody first, and would do so for nothing.
TEST_F(ScoutingScreenTest, OffersStayWhileTheUserMakesRoom) {
    Start();
    ASSERT_TRUE(RunTo(UIManager::Screen::HomeScreen));
    const Team& team = BaseGameManager::GetTeam();
    ScoutingUserData& scouting = *team.data->scoutingUserData;
    scouting.state = ScoutingState::Completed;
    scouting.scoutingJob = std::make_shared<ScoutingJob>();
    scouting.scoutingJob->purchaseEndTimeUTC = (TimeManager::UTCNow() + TimeSpan::Hours(1)).ticks;
    UIManager::instance->ChangeScreen<ScoutingScreen>(true);
    ASSERT_TRUE(RunTo(UIManager::Screen::ScoutingScreen));

    auto* dialog = UIManager::instance->dialogBoxManager->GetDialog<UIPurchaseFootballerPackDialogBox>();
    dialog->ShowFootballer({.footballer = team.squadManager.GetFootballers().front()}, nullptr);
    // The offers end after one hour, so a wait of two puts their end behind us while the dialog is
    // still open.
    Wait(TimeSpan::Hours(2));
    // Gives the screen sixty frames in which a request could go out; without them a count of zero
    // would prove little.
    Frame(60);
    EXPECT_EQ(std::ranges::count(calls, "RequestRestartScouting"), 0);
    dialog->Hide();
    EXPECT_TRUE(RunUntil([&] { return std::ranges::count(calls, "RequestRestartScouting") > 0; }));
}
