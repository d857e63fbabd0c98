/*
 * Lets the program start on a stored league whose last match is already played, and checks that it
 * goes through the end of the season and lands in the next one. The test reaches the home screen
 * once to get a valid league record, stores a changed copy and reloads the game. Its own handler
 * adds the new league to the answer to OnSeasonEnd, and the continue button then leads back to the
 * home screen.
 */
#include "competitions/LeagueManager.h"
#include "competitions/LeagueUserData.h"
#include "platform/base/RecordJson.h"
#include "platform/ui/Button.h"
#include "tests/app/AppFixture.h"
#include "ui/framework/Screens.h"
#include "ui/framework/UIBottomBar.h"
#include "ui/framework/UINavigation.h"
#include "ui/framework/UIServices.h"

using namespace testing;

namespace {

class EndSeasonStateTest : public AppFixture {};

// The program ended right after the last match of the season.
TEST_F(EndSeasonStateTest, ASeasonThatIsOverMakesRoomForTheNext) {
    Start();
    ASSERT_TRUE(RunTo(UIManager::Screen::HomeScreen));
    auto next = FromJsonText<LeagueUserData>(records["LeagueUserData"], JsonForm::Stored);
    // The deep copy keeps the two leagues apart: the history added below reaches the stored league
    // and not next, which still has to be played.
    auto over = DeepCopy(*next);
    over.careerLeagueData->leagueData->matchData.at(0).h = std::make_shared<MatchHistory>();
    records["LeagueUserData"] = ToJsonText(over, JsonForm::Stored);
    next->careerLeagueData->leagueID = 1;
    next->previousLeagueID = 0;
    next->previousSeasonPlayerPosition = 1;
    next->previousSeasonResult = LeaguesDatabase::PointZone::Promotion;
    auto answer = std::exchange(backend.onExecuteFunction, nullptr);
    backend.onExecuteFunction = [&](const ExecuteFunctionRequest& request) {
        // The usual answer is fetched first, so that calls.back() names the request in hand when
        // it is compared.
        ExecuteFunctionResult result = answer(request);
        if (calls.back() == "OnSeasonEnd")
            result.functionResult = R"({"leagueUserData":)" + ToJsonText(*next, JsonForm::Plain) +
                                    R"(,"financeResult":{"success":true,"moneyAmount":20000}})";
        return result;
    };
    while (!app->TryReloadGame())
        Frame();
    ASSERT_TRUE(RunUntil([&] { return HasLogged("Season end result success"); }));
    ASSERT_TRUE(RunTo(UIManager::Screen::EndSeasonRewardsScreen)) << Current();
    // Rewards, leagues and newspaper follow one another, each until the player continues.
    const Button& button = *UIManager::instance->navigation->bottomBar->buttonContinue;
    ASSERT_TRUE(RunUntil([&] {
        // A tap goes out only while the button can be used, so the screens set the pace.
        if (button.CanBeUsed()) uiServices.onContinueButton();
        return Current() == "HomeScreen";
    })) << Current();
    EXPECT_EQ(Game::instance->leagueManager->GetCareerLeagueData()->leagueID, 1);
    EXPECT_FALSE(Game::instance->leagueManager->IsReadyToEndSeason());
    EXPECT_EQ(std::ranges::count(calls, "OnSeasonEnd"), 1);
    EXPECT_THAT(Errors(), IsEmpty());
}

}
