#include "competitions/LeagueManager.h"

#include "backend/SaveDataManager.h"
#include "backend/TimeManager.h"
#include "competitions/LeagueUserData.h"
#include "platform/base/RecordJson.h"
#include "tests/club/ClubFixture.h"

#include <thread>

namespace {

class LeagueManagerTest : public ClubTest {
protected:
    LeagueManagerTest() {
        auto leagues = std::make_shared<LeaguesDatabase>();
        leagues->data = {{.ID = 0}, {.ID = 1}};
        app.databases->leaguesDatabase.Set(leagues);
        AddEleven(0, 50);
        MakeTeam(Eleven(0));
        SaveData& records = *game.player->GetTeam()->data;
        records.leagueUserData = std::make_shared<LeagueUserData>();
        records.superLeagueCupUserData = std::make_shared<SuperLeagueCupUserData>();
        backend.onGetFiles = [](const EntityKey&) { return BackendKit::Texts(); };
        // The answer is the same for any function: a full season and a cup that starts now.
        // Whatever was lacking is there afterwards, so a test must look at `requests` to see which
        // way was taken.
        backend.onExecuteFunction = [this](const ExecuteFunctionRequest& inRequest) {
            requests += inRequest.functionName + " ";
            return ExecuteFunctionResult{R"({"success":true,"leagueUserData":)" +
                                         ToJsonText(*MakeCareer(TimeManager::UTCNow()), JsonForm::Plain) +
                                         "}"};
        };
    }

    // In the middle of a season, and of a cup that began at `inCupStart`.
    static std::shared_ptr<LeagueUserData> MakeCareer(DateTime inCupStart) {
        auto career = std::make_shared<LeagueUserData>();
        career->careerLeagueData = std::make_shared<CareerLeagueData>();
        auto& league = career->careerLeagueData->leagueData = std::make_shared<LeagueData>();
        league->playfabIDs = {{"0", "PLAYER"}, {"1", "ROVERS"}};
        // The user has played away in the first round, a goalless draw, and has his home match
        // ahead.
        league->matchData = {{{}, "1", "0", std::make_shared<MatchHistory>(), 0}, {{}, "0", "1", nullptr, 1}};
        career->careerCupData = std::make_shared<CareerCupData>();
        career->careerCupData->startTimeUTC = inCupStart.ticks;
        auto& cup = career->careerCupData->knockoutData = std::make_shared<KnockoutData>();
        cup->playfabIDs = league->playfabIDs;
        // The cup consists of a single match, so its result decides the whole cup.
        cup->matchData = {{{}, "0", "1", nullptr, 0}};
        return career;
    }

    // Runs frames and the save manager in turn until the manager is ready. The pause leaves time
    // for work outside this thread. The loop ends after 3000 rounds, at least three seconds, so a
    // manager that gets stuck fails the test instead of blocking it.
    void RunUntilReady() {
        for (int i = 0; i < 3000 && !game.leagueManager->IsReady(); i++) {
            Frames(1);
            app.saveDataManager->OnUpdate();
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        EXPECT_TRUE(game.leagueManager->IsReady());
    }

    std::string requests;
};

TEST_F(LeagueManagerTest, ACareerGetsWhatItLacks) {
    DateTime now = TimeManager::UTCNow(), yesterday = now - TimeSpan::Days(1);
    auto lost = std::make_shared<MatchHistory>();
    // The user is at home in the cup match, so one away goal means that he is out.
    lost->x = 1;
    const struct {
        const char* what;
        std::function<void(LeagueUserData&)> change;
        const char* requests;
    } cases[] = {
        {"a new career", [](auto& career) { career.careerLeagueData = nullptr; }, "SetInitialLeagueData "},
        {"nothing", [](auto&) {}, ""},
        {"a season", [](auto& career) { career.careerLeagueData->leagueData = nullptr; },
         "RequestSetupCareerLeague "},
        {"both",
         [](auto& career) {
             career.careerLeagueData->leagueData = nullptr;
             career.careerCupData = nullptr;
         },
         "RequestSetupCareerLeague RequestSetupCareerCup "},
        {"another cup",
         [&](auto& career) {
             career.careerCupData->startTimeUTC = yesterday.ticks;
             career.careerCupData->hasClaimedRewards = true;
             career.careerCupData->knockoutData->matchData[0].h = lost;
         },
         "RequestSetupCareerCup "},
        {"the result of a missed day",
         [&](auto& career) { career.careerCupData->startTimeUTC = yesterday.ticks; }, "ResolveCupMatches "},
    };
    // Compares the requests that different gaps lead to. A cup from yesterday that is lost and
    // paid out is replaced by a new one, but one whose match has no result gets that result first.
    // A complete career asks for nothing.
    for (auto& test : cases) {
        SCOPED_TRACE(test.what);
        auto career = MakeCareer(now);
        test.change(*career);
        game.player->GetTeam()->data->leagueUserData = career;
        requests.clear();
        // The previous case has left the manager ready. Without this, RunUntilReady could return
        // before the new case has been handled.
        game.leagueManager->SetReady(false);
        game.leagueManager->OnStart();
        RunUntilReady();
        EXPECT_EQ(requests, test.requests);
        // Holds for each case, as the career made here and the one in the answer have the same
        // fixtures.
        EXPECT_EQ(game.leagueManager->GetNextCareerMatchData()->GetOpponentID("PLAYER"), "ROVERS");
        EXPECT_EQ(game.leagueManager->MatchesPlayedInCareerLeague(), 1);
        EXPECT_TRUE(game.leagueManager->competitionsBeingRefreshed.empty());
    }
}

// Claiming the prize ends the cup, so rewards that are still due have to be paid first.
TEST_F(LeagueManagerTest, MissedMatchesArePaidBeforeThePrize) {
    auto career = MakeCareer(TimeManager::UTCNow());
    // A defeat that is marked as unseen, so its match rewards are still due when the prize is
    // claimed.
    auto& missed = career->careerCupData->knockoutData->matchData[0].h = std::make_shared<MatchHistory>();
    missed->x = 1;
    missed->g = true;
    game.leagueManager->ParseData(career);
    game.leagueManager->ClaimCompetitionRewards(CompetitionsDatabase::Competition::Cup, nullptr);
    // The claim waits for the answer about the match rewards, so both requests need a few frames
    // to go through.
    Frames(8);
    EXPECT_EQ(requests, "RequestMatchRewards ClaimCompetitionRewards ");
}

TEST_F(LeagueManagerTest, AnOnlineCompetitionsAnswerGoesToTheCurrentRecord) {
    int reads = 0;
    backend.onGetSharedGroupData = [&](const GetSharedGroupDataRequest& inRequest) {
        reads++;
        return BackendKit::Texts{{inRequest.keys.at(0), R"({"knockoutData":{}})"}};
    };
    LeagueManager& manager = *game.leagueManager;
    // Parses a new record that has the group's ID but no shared data, so the manager has to get it
    // from the backend.
    auto refresh = [&] {
        auto career = MakeCareer(TimeManager::UTCNow());
        career->superCupData = std::make_shared<SuperCupData>();
        career->superCupData->groupID = "group";
        manager.ParseData(career);
    };
    manager.SetReady(true);
    refresh();
    EXPECT_FALSE(manager.IsReady());
    Frames(2);
    EXPECT_TRUE(manager.IsReady());

    refresh(); // sends a new request
    // No frame runs between the two calls, so the first request is still open and the second
    // record joins it. Counting the one from the start, this makes 2 reads and not 3.
    refresh(); // waits for the same answer
    // The newest record was made without shared data, so what is found here was carried over from
    // the record before it. Screens that read it in the meantime find no null.
    EXPECT_TRUE(manager.GetLeagueData()->superCupData->sharedData) << "the last one stays until then";
    EXPECT_FALSE(manager.IsReady());
    Frames(2);
    EXPECT_TRUE(manager.IsReady());
    EXPECT_EQ(reads, 2);
}

TEST_F(LeagueManagerTest, WhoWaitsForHisOpponentLearnsWhoItIs) {
    auto career = MakeCareer(TimeManager::UTCNow());
    auto cup = career->superCupData = std::make_shared<SuperCupData>();
    cup->groupID = "group";
    cup->startTimeUTC = TimeManager::UTCNow().ticks;
    cup->sharedData = std::make_shared<SuperCupSharedData>();
    auto& knockout = cup->sharedData->knockoutData = std::make_shared<KnockoutData>();
    knockout->playfabIDs = {{"0", "PLAYER"}, {"1", "ROVERS"}};
    knockout->matchData = {{{}, "0", "1", nullptr, 0}};
    // Puts the IDs in place of the keys "0" and "1". It has to run before the record is used, as
    // the user is looked up by his ID.
    cup->OnParse("PLAYER");
    game.player->GetTeam()->data->leagueUserData = career;
    EXPECT_FALSE(game.leagueManager->RequiresRefresh());
    // An empty name means that the opponent is not known yet. Just this change to the shared
    // knockout turns the answer from no refresh to refresh.
    knockout->matchData[0].y = "";
    EXPECT_TRUE(game.leagueManager->RequiresRefresh()) << "another user has played on past midnight";
}

}
