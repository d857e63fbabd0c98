/*
 * Changes the user's data in memory, enters the home screen again and checks which panels, rows
 * and buttons it offers. Enter() brings a change onto the screen, so it comes after the data is
 * set. The league and cup tests make their results with Played(), and two others wait for what the
 * screen asks of the backend or where its button leads.
 */
#include "ui/shell/home/HomeScreen.h"

#include "backend/SaveData.h"
#include "backend/TimeManager.h"
#include "club/PlayerUserData.h"
#include "club/PlayerVAV.h"
#include "club/Team.h"
#include "club/TrainingUserData.h"
#include "competitions/LeagueManager.h"
#include "competitions/LeagueUserData.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "platform/ui/PageCarousel.h"
#include "tests/app/AppFixture.h"
#include "ui/competitions/UILeagueTeamEntry.h"
#include "ui/framework/Screens.h"
#include "ui/shell/home/HomeScreenWidgets.h"
#include "ui/transfers/TrainingScreen.h"

namespace {

class HomeScreenTest : public AppFixture {
protected:
    // ASSERT_TRUE can't be used in a constructor because it returns from the function, so a
    // failure here is noted but the test body still runs.
    HomeScreenTest() {
        Start();
        EXPECT_TRUE(RunTo(UIManager::Screen::HomeScreen));
    }

    LeagueUserData& Competitions() { return *Game::instance->leagueManager->GetLeagueData(); }
    std::vector<MatchData>& Matches() { return Competitions().careerLeagueData->leagueData->matchData; }
    HomeScreen& Enter() {
        UIManager::instance->RefreshCurrentScreen(true);
        return *UIManager::instance->GetScreen<HomeScreen>();
    }
    // The home team wins.
    static MatchData Played(std::string inHome, std::string inAway) {
        auto result = std::make_shared<MatchHistory>();
        result->y = 1;
        return {{}, std::move(inHome), std::move(inAway), result, 0};
    }
};

TEST_F(HomeScreenTest, ItOffersWhatTheLeagueWaitsFor) {
    // With 14 matches in a league, 7 played is half of it. The last column names the panels that
    // have to be active, in the order in which they are asked below. When both reviews are due,
    // the league review is shown and the other one waits.
    const struct {
        const char* what;
        int played; // of 14
        bool isMidSeasonReviewDone, isSeasonEndReviewPending, hasStarted;
        int leaguesPlayed;
        const char* shown;
    } cases[] = {
        {"a new manager", 0, false, false, false, 0, "match "},
        {"a season under way", 6, false, false, true, 0, "match "},
        {"half of it is played", 7, false, false, true, 0, "league review "},
        {"and looked back on", 7, true, false, true, 0, "match "},
        {"both reviews", 7, false, true, true, 0, "league review "},
        {"the season is over", 0, false, true, false, 1, "season's end "},
        {"the next one", 0, false, false, false, 1, "start "},
        {"which has begun", 0, false, false, true, 1, "match "},
    };
    // A cup match comes before the league's first one.
    auto& stats = Game::instance->player->team->data->playerUserData->allTimeStats;
    // stats is a reference, so this replaces the user's own record. One game stands there in each
    // case, even where no league match was played, so that number can't decide which panel is
    // offered.
    stats = std::make_shared<PlayerStats>();
    stats->gamesPlayed = 1;
    for (auto& each : cases) {
        Matches().assign(static_cast<size_t>(each.played), Played("PLAYER", "ROVERS"));
        // A match without a result follows the played ones: with 7 played the list holds 8, and
        // there is still one to play.
        Matches().push_back({{}, "PLAYER", "ROVERS", nullptr, each.played});
        Competitions().isMidSeasonReviewDone = each.isMidSeasonReviewDone;
        Competitions().isSeasonEndReviewPending = each.isSeasonEndReviewPending;
        Competitions().hasStartedLeague = each.hasStarted;
        Competitions().leaguesPlayed = each.leaguesPlayed;
        HomeScreen& home = Enter();
        std::string shown;
        // Collects the name of each active panel, so a second panel shown by mistake changes the
        // string as well.
        auto see = [&](const Ref<Object>& panel, const char* name) {
            shown += panel->IsActive() ? name : "";
        };
        see(home.regularLeagueContainers.at(0), "match ");
        see(home.leagueReviewContainer, "league review ");
        see(home.seasonEndReviewContainer, "season's end ");
        see(home.startSeasonContainer, "start ");
        EXPECT_EQ(shown, each.shown) << each.what;
    }
}

// Events and invitations lead from the home screen into a match, so footballers have to recover here too.
TEST_F(HomeScreenTest, WhoHasRecoveredIsWellWithoutALookAtTheSquad) {
    // 1 is a moment long past, so the injury is over. The screen isn't entered again: the request
    // has to come while it simply stays open.
    BaseGameManager::GetTeam().data->squadUserData->injuryRecoverTimeUTC = 1;
    EXPECT_TRUE(RunUntil([&] { return std::ranges::count(calls, "RequestRecoverSquadTimers") > 0; }));
}

TEST_F(HomeScreenTest, TheNoticeOfATrainingLeadsToIt) {
    int64_t later = (TimeManager::UTCNow() + TimeSpan::Hours(1)).ticks;
    auto& jobs = BaseGameManager::GetTeam().data->trainingUserData->trainingJobs;
    for (int32_t slot : {0, 1}) {
        TrainingJob& job = jobs.emplace_back();
        job.slotIndex = job.footballerId = slot;
        // Slot 0 is done in an hour and slot 1 was done long ago, so the notice must lead to page
        // 1 and not to the first page.
        job.timeCompleted = slot == 0 ? later : 1;
    }
    Enter().trainingCompleteButton->onClick();
    ASSERT_TRUE(RunTo(UIManager::Screen::TrainingScreen));
    EXPECT_EQ(UIManager::instance->GetScreen<TrainingScreen>()->scrollRect->Page(), 1);
}

TEST_F(HomeScreenTest, TheTableShowsTheClubsAroundTheUser) {
    const std::pair<std::vector<std::string>, const char*> cases[] = {
        {{"PLAYER", "A", "B", "C", "D"}, "1 2 3 "},
        {{"A", "B", "PLAYER", "C", "D"}, "2 3 4 "},
        {{"A", "B", "C", "D", "PLAYER"}, "3 4 5 "},
    };
    for (auto& [clubs, places] : cases) {
        Matches().clear();
        // Each club beats those behind it in the list. Of five, the first has four wins and the
        // last none, so the table has the order of the list. Three rows are shown with the user in
        // the middle, as in 2 3 4, or at the edge when the user is first or last.
        for (size_t better = 0; better < clubs.size(); better++)
            for (size_t worse = better + 1; worse < clubs.size(); worse++)
                Matches().push_back(Played(clubs[better], clubs[worse]));
        std::string shown;
        for (auto& row : Enter().leagueTeamEntries)
            shown += row->positionLabel->Text() + " ";
        EXPECT_EQ(shown, places);
    }
}

TEST_F(HomeScreenTest, WhoIsOutOfTheCupPlaysInTheNextOneTomorrow) {
    // cup and careerCupData share one object, so the later changes to startTimeUTC reach the
    // screen.
    auto cup = Competitions().careerCupData = std::make_shared<CareerCupData>();
    cup->knockoutData = std::make_shared<KnockoutData>();
    // The home team wins, so the user, playing away, is knocked out.
    cup->knockoutData->matchData = {Played("ROVERS", "PLAYER")};
    cup->hasClaimedRewards = true;
    cup->OnParse("PLAYER");
    cup->startTimeUTC = TimeManager::UTCNow().ticks;
    EXPECT_TRUE(Enter().competitionButton->upcomingContainer->IsActive());
    // Moving the start back by a day has the same effect as waiting until tomorrow.
    cup->startTimeUTC -= TimeSpan::Days(1).ticks;
    EXPECT_TRUE(Enter().competitionButton->playNowContainer->IsActive());
}

}
