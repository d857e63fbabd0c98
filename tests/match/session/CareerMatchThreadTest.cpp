// A match in a real career: the backend provides the clubs and the fixture, and handles the result.

#include "backend/AzureFunction.h"
#include "backend/PlayfabAccountManager.h"
#include "backend/PlayfabFunctionUtilities.h"
#include "backend/contract/CompetitionFunctions.h"
#include "career/App.h"
#include "career/Game.h"
#include "club/PlayerVAV.h"
#include "club/Team.h"
#include "competitions/LeagueUserData.h"
#include "data/DebugUtility.h"
#include "data/TitleData.h"
#include "match/session/MatchManager.h"
#include "match/session/TeamAIController.h"
#include "net/online/NetworkManager.h"
#include "platform/base/BackgroundWork.h"
#include "platform/scene/World.h"
#include "tests/server/ServerFixture.h"

#include <thread>

using namespace PlayFabInterfaces;

namespace {

// Sets up a club with a career at the test backend and takes its matches from kick-off to the
// reported result. The app, the game and the services are reached through globals, which the
// constructor sets and the destructor clears again.
class CareerMatchThreadTest : public ServerFixture {
protected:
    CareerMatchThreadTest() {
        app.SetEnabled(false); // the app doesn't boot
        Log::SetFilter(nullptr);
        DebugUtility::isPlaying = true;
        PlayfabFunctionUtilities::services = {.host = host};
        TitleData::holder = nullptr; // back to the built-in design data
        Game::instance = game;

        // The login comes first, since the league data and the club are tied to the id it returns.
        app.playfabAccountManager->clientPlayfabID = LogIn().playfabID;
        Call(AzureFunction::RequestNewGameUserDataSetup, RequestBase());
        Call(AzureFunction::RequestSetupCareerLeague, RequestBase());
        club.isPlayerTeam = true;
        // The career can be fetched only now that the two calls above have created it at the
        // backend.
        club.data = std::make_shared<SaveData>(GetCareer());
        club.data->leagueUserData->OnParse(app.playfabAccountManager->clientPlayfabID);
        club.SetPlayFabID(app.playfabAccountManager->clientPlayfabID);
        // The footballers are generated from the club's data, so this has to follow the lines that
        // fill it.
        club.squadManager.GenerateFootballers();
        club.OnStart();
    }
    ~CareerMatchThreadTest() override {
        game.OnMatchEnd();
        // The worker may still be using the match, so it has to be idle before the globals are
        // cleared and the members destroyed.
        WaitForWorker();
        Game::instance = nullptr;
        PlayfabFunctionUtilities::services = {};
        DebugUtility::isPlaying = false;
    }

    static void WaitForWorker() {
        while (BackgroundWork::IsUnderWay())
            std::this_thread::yield();
    }

    // Starts the match that the network manager has chosen, up to kick-off.
    void StartMatch() {
        const MatchData& fixture = *app.networkManager->GetMatchData();
        // The callback holds a plain pointer, so the team doesn't keep itself alive through it.
        // This function owns the team meanwhile, and MainThread::Run lets waiting callbacks finish
        // before the teams are checked.
        auto opponent = std::make_shared<Team>();
        opponent->OnStart(
            fixture.GetOpponentID(club.GetPlayfabID()),
            [team = opponent.get()] { team->squadManager.GenerateFootballers(); }, true);
        MainThread::Run();

        // The fixture's x is the id of the home club, and index 0 is the home side.
        bool isHome = fixture.x == club.GetPlayfabID();
        MatchManager& match = *game.matchManager;
        match.SetupTeam(game.player->team, isHome ? 0 : 1);
        match.SetupTeam(opponent, isHome ? 1 : 0);
        ASSERT_TRUE(match.AllTeamsReady());
        match.CalculateHomeTeam();
        match.settings = app.networkManager->GetMatchSettings();
        // With a fixed seed the match draws from the same random sequence in each run.
        match.SetRandomSeed(7);
        match.OnStart();
        // OnStart leaves work to the background, and ContinueStart may follow only when that is
        // done.
        WaitForWorker();
        ASSERT_TRUE(match.IsReadyToContinueStart());
        match.ContinueStart();
        match.StartMatch();
        // The timer stands still until this source releases it.
        match.gameTimer.Play(GameTimer::InputSource::None);
    }
    void PlayUntil(MatchState inState) {
        for (int frames = 0; game.matchManager->GetMatchState() != inState; frames++) {
            // Stops a match that never reaches the state, after 2000 seconds on the test clock. A
            // failed ASSERT leaves only this function, so the caller still goes on.
            ASSERT_LT(frames, 20000) << "at " << game.matchManager->GetCurrentTime();
            // The worker is awaited before the clock moves, so the number of frames doesn't depend
            // on how fast it is.
            WaitForWorker();
            Clock::Pass(0.1);
            world.Step();
            game.matchManager->OnUpdate();
        }
    }
    // Reports the finished match and returns the backend's answer.
    OnMatchEndResult Report() {
        RequestOnMatchEnd request;
        request.matchHistoryEntry = game.matchManager->BuildMatchHistoryEntry();
        // The entry is shortened before it is sent. The result for the player comes from the same
        // entry, so the two can't disagree.
        request.matchHistoryEntry->TrimEventsForMatchEndRequest();
        request.playerResult = request.matchHistoryEntry->GetResultForPlayer();
        request.matchType = app.networkManager->GetMatchType();
        return Call<OnMatchEndResult>(AzureFunction::OnMatchEnd, request);
    }

    // The order of these members matters: the host lives in the world, the app on the host's
    // object, and the club is created inside the game. They are destroyed in reverse.
    World world;
    Component& host = world.LoadNow("Test").AddRoot("App").Add<Component>();
    App& app = host.GetObject().Add<App>();
    Game game;
    Team& club = *(game.player->team = std::make_shared<Team>());
};

TEST_F(CareerMatchThreadTest, ALeagueMatchFromKickOffToItsResult) {
    NetworkManager& network = *app.networkManager;
    for (int32_t round = 0; round < 2; round++) {
        SCOPED_TRACE(round);
        network.SetMatchType(MatchType::CareerLeagueMatch);
        ASSERT_TRUE(network.GetMatchData());
        // A copy, because the league data is replaced below while the fixture is still needed for
        // the comparison.
        MatchData fixture = *network.GetMatchData();
        EXPECT_EQ(fixture.r, round);

        StartMatch();
        MatchManager& match = *game.matchManager;
        // The first round stops at half-time and has to be continued by hand. The second goes to
        // the end in one go, so both ways of skipping are covered.
        if (round == 0) {
            match.gameTimer.speed = GameTimer::Speed::Skip;
            PlayUntil(MatchState::HalfTime);
            match.ReadyToStartSecondHalf();
        } else {
            match.OnSkipToEnd();
        }
        PlayUntil(MatchState::MatchFinished);

        auto entry = match.GetCurrentMatchHistoryData();
        OnMatchEndResult answer = Report();
        ASSERT_TRUE(answer.financeResult->success);
        match.ParseResult(answer.squadUserData);
        // The next round takes its fixture from this data. Without the replacement, the network
        // manager would choose the match just played again.
        club.data->leagueUserData = answer.leagueUserData;
        answer.leagueUserData->OnParse(club.GetPlayfabID());
        for (const MatchData& played : answer.leagueUserData->careerLeagueData->leagueData->matchData) {
            if (played.r != round) continue;
            ASSERT_TRUE(played.h) << "the others have played as well";
            // A club plays once in a round, so its home club is enough to find the match.
            if (played.x != fixture.x) continue;
            EXPECT_EQ(played.h->GetGoals(true), entry->homeScore);
            EXPECT_EQ(played.h->GetGoals(false), entry->awayScore);
        }
        game.OnMatchEnd();
        // The manager is read from the game again, because the reference above belongs to the
        // match that has ended.
        EXPECT_FALSE(game.matchManager->IsActive()) << "the next one";
    }
}

}
