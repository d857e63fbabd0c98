/*
 * Checks how a career moves through its states: what holds it back, where it goes on after a
 * reload, and which screen it opens. The tests run the whole program to the home screen, then
 * change a stored record, a manager or the state, and let frames pass. The path is read from the
 * log, so tests that compare it clear the log first and look at the states entered after that.
 */
#include "app/ActivateForGameState.h"
#include "app/FrontendState.h"
#include "app/MatchSimulationState.h"
#include "competitions/EventsManager.h"
#include "competitions/NewGameManager.h"
#include "competitions/TweetManager.h"
#include "tests/app/AppFixture.h"
#include "ui/framework/Screens.h"

using testing::AllOf;
using testing::Contains;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;
using testing::StartsWith;

namespace {

class GameTest : public AppFixture {
protected:
    using Screen = UIManager::Screen;
    using State = GameState::State;

    // The states that the career has entered since the log was cleared.
    std::string States() const {
        // The prefix is 19 characters long, so "Entered Game state FrontendState" adds
        // "FrontendState ". Each name ends with a space, which the expected strings must have too.
        std::string states;
        for (const std::string& line : log)
            if (line.starts_with("Entered Game state ")) states += line.substr(19) + " ";
        return states;
    }
    GameStateManager& States_() { return *Game::instance->gameStateManager; }
};

}

TEST_F(GameTest, NothingStartsBeforeTheCareerHasItsRecords) {
    Start();
    auto answer = backend.onExecuteFunction;
    backend.onExecuteFunction = [this, answer](const ExecuteFunctionRequest& request) {
        // The last call that is answered.
        if (request.functionName.starts_with("CanMigrate")) backend.onExecuteFunction = nullptr;
        return answer(request);
    };
    ASSERT_TRUE(RunUntil(&Game::IsActive));
    Game& game = *app->game;
    // At 60 frames a second this is 29 seconds, still too early for the report. After the 60
    // seconds that follow it must be there once, although the managers are still waiting.
    Frame(60 * 29);
    EXPECT_TRUE(game.newGameManager->isStarting);
    EXPECT_FALSE(game.tweetManager->isStarting);
    EXPECT_EQ(game.GetLoadingPercentage01(), 0);
    const std::string report =
        "Managers took too long to load:\nNewGameManager\nLeagueManager\nSponsorManager";
    EXPECT_THAT(log, Not(Contains(StartsWith(report))));
    Frame(60 * 60);
    // Lines are compared by their beginning, so the report may go on after the three managers.
    EXPECT_EQ(std::count_if(log.begin(), log.end(), [&](auto& line) { return line.starts_with(report); }), 1);

    // With the answers back, a reload is enough to get the career going. TryReloadGame may refuse
    // for a while, so it is tried once a frame.
    backend.onExecuteFunction = answer;
    while (!app->TryReloadGame())
        Frame();
    EXPECT_TRUE(RunTo(Screen::HomeScreen)) << Current();
}

TEST_F(GameTest, ACareerPausesWhileAManagerIsBusy) {
    Start();
    ASSERT_TRUE(RunTo(Screen::HomeScreen));
    int ready = 0;
    // The listener is added after the career has become ready for the first time, so it would
    // count only a second announcement.
    Game::instance->OnGameReady.ListenAlways([&] { ready++; });
    Game::instance->eventsManager->SetReady(false);
    States_().ChangeState(State::GameReadyState);
    // Two seconds are plenty of time to leave the state, so staying in it shows that the busy
    // manager holds the career back.
    Frame(120);
    EXPECT_EQ(States_().GetState(), State::GameReadyState) << "its next step leads on";
    Game::instance->eventsManager->SetReady(true);
    ASSERT_TRUE(RunTo(Screen::HomeScreen));
    EXPECT_EQ(ready, 0) << "that is told once";
}

TEST_F(GameTest, ACareerGoesOnWhereItStopped) {
    Start();
    ASSERT_TRUE(RunTo(Screen::HomeScreen));
    // Each case pairs the stored state with the path expected after the reload. A career stored in
    // NewGameState passes through it again, while the two states that have nothing left to do lead
    // straight to FrontendState.
    const std::pair<const char*, const char*> cases[] = {
        {"FrontendState", "GameReadyState FrontendState "},
        {"NewGameState", "GameReadyState NewGameState FrontendState "},
        {"EndSeasonState", "GameReadyState FrontendState "}, // the season hasn't ended yet
        {"PostMatchCompetitionState", "GameReadyState FrontendState "},
    };
    for (auto& [stored, states] : cases) {
        records["GameStateUserData"] = std::string(R"({"previousState":")") + stored + "\"}";
        while (!app->TryReloadGame())
            Frame();
        // Cleared after the reload was accepted, so that the states of the case before don't
        // count.
        log.clear();
        ASSERT_TRUE(RunTo(Screen::HomeScreen)) << stored;
        EXPECT_EQ(States(), states) << stored;
        // The record has moved on from the stored state, so another reload would start from
        // FrontendState.
        EXPECT_EQ(States_().UserData().previousState, State::FrontendState) << stored;
    }
    EXPECT_THAT(Errors(), IsEmpty());
}

// The game was closed right after the career was created, before it was stored that a club is being founded.
TEST_F(GameTest, WhoWasInterruptedBeforeFoundingHisClubStillFoundsIt) {
    Start();
    ASSERT_TRUE(RunTo(Screen::HomeScreen));
    // The empty record names no previous state, so the unfinished tutorial is what leads to
    // NewGameState.
    records["GameStateUserData"] = "{}";
    records["TutorialUserData"] = R"({"isFinished":false})";
    while (!app->TryReloadGame())
        Frame();
    log.clear();
    ASSERT_TRUE(RunTo(Screen::HomeScreen));
    EXPECT_EQ(States(), "GameReadyState NewGameState FrontendState ");
}

TEST_F(GameTest, OfTwoChangesAtOnceTheLastCounts) {
    Start();
    ASSERT_TRUE(RunTo(Screen::HomeScreen));
    log.clear();
    States_().ChangeState(State::NewGameState);
    EXPECT_EQ(States_().GetState(), State::FrontendState) << "until its screens are gone";
    States_().ChangeState(State::FrontendState);
    // The home screen is still open when the change is asked for, so RunTo alone could succeed
    // before any state was entered. The log shows that the change has happened.
    ASSERT_TRUE(RunUntil([&] { return !States().empty(); }));
    ASSERT_TRUE(RunTo(Screen::HomeScreen));
    EXPECT_EQ(States(), "FrontendState ");
}

TEST_F(GameTest, AQueuedScreenOpensOnceWithTheHomeScreenBehindIt) {
    Start();
    ASSERT_TRUE(RunTo(Screen::HomeScreen));
    States_().GetState<FrontendState>()->SetNextScreen(Screen::FriendsScreen);
    States_().ChangeState<FrontendState>();
    ASSERT_TRUE(RunTo(Screen::FriendsScreen)) << Current();
    // Going back must find the home screen and must not open the queued screen a second time.
    UIManager::instance->OnBackButton();
    EXPECT_TRUE(RunTo(Screen::HomeScreen)) << Current();
    // A next screen that was never opened is forgotten when the next match begins.
    States_().GetState<FrontendState>()->SetNextScreen(Screen::FriendsScreen);
    // OnExit is called directly with the match state as the one that follows, which drops the
    // queued screen without playing a match.
    States_().GetState<FrontendState>()->OnExit(States_().GetState<MatchSimulationState>(), nullptr);
    log.clear();
    States_().ChangeState<FrontendState>();
    ASSERT_TRUE(RunUntil([&] { return !States().empty(); }));
    EXPECT_TRUE(RunTo(Screen::HomeScreen)) << Current();
    EXPECT_THAT(Errors(), IsEmpty());
}

TEST_F(GameTest, ObjectsCanBelongToOneState) {
    Start();
    ASSERT_TRUE(RunTo(Screen::HomeScreen));
    Object& parent = world.LoadNow("LegendsScreen").AddRoot("Parent");
    auto add = [&](State state) -> Object& {
        Object& child = parent.AddChild(NameOf(state));
        // The child is inactive while the component is added, so its state is already set when the
        // child becomes active.
        child.SetActive(false);
        child.Add<ActivateForGameState>().state = state;
        child.SetActive(true);
        return child;
    };
    Object& frontend = add(State::FrontendState);
    Object& match = add(State::MatchSimulationState);
    EXPECT_TRUE(frontend.IsActive());
    EXPECT_FALSE(match.IsActive());
    // Switched off by hand, so that the change of screen has something to correct.
    frontend.SetActive(false);
    UIManager::instance->ChangeScreen(Screen::FriendsScreen, true);
    ASSERT_TRUE(RunTo(Screen::FriendsScreen));
    EXPECT_TRUE(frontend.IsActive());
}

TEST_F(GameTest, TheFlowIsStoredOnlyWhenItChanges) {
    Start();
    ASSERT_TRUE(RunTo(Screen::HomeScreen));
    Frame(60 * 20); // until no call is waiting in the queue
    auto count = [&] { return std::count(calls.begin(), calls.end(), "UpdateGameStateUserData"); };
    auto before = count();
    States_().UpdateNewGameState(NewGameInternalState::MatchPrep);
    // The same value again must not cause a second call, so the count rises by one and not by two.
    States_().UpdateNewGameState(NewGameInternalState::MatchPrep);
    Frame(30);
    EXPECT_EQ(count(), before + 1);
}
