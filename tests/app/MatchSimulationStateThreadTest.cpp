// The whole game with a career of its own, from the home screen through a match and back.

#include "app/MatchSimulationState.h"

#include "analytics/MatchReports.h"
#include "app/SplashScreen.h"
#include "career/App.h"
#include "career/Game.h"
#include "career/GameStateManager.h"
#include "club/Team.h"
#include "competitions/CompetitionData.h"
#include "competitions/LeagueManager.h"
#include "competitions/LeagueUserData.h"
#include "data/BotDesignData.h"
#include "match/session/MatchManager.h"
#include "net/online/NetworkManager.h"
#include "net/online/ReconnectionManager.h"
#include "platform/base/BackgroundWork.h"
#include "platform/device/Host.h"
#include "platform/scene/World.h"
#include "platform/ui/Button.h"
#include "platform/ui/Interface.h"
#include "tests/app/AppFixture.h"
#include "tests/match/ShownMatch.h"
#include "tests/server/ServerFixture.h"
#include "tools/match/NewCareer.h"
#include "ui/framework/Screens.h"
#include "ui/framework/UIBottomBar.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UILoadingDialogBox.h"
#include "ui/framework/UINavigation.h"
#include "ui/framework/UIScreen.h"
#include "ui/framework/UIServices.h"
#include "ui/match/MatchScreen.h"
#include "ui/match/UIMatchScreenPenaltyPanel.h"

#include <thread>

namespace {

using InternalState = MatchSimulationState::InternalState;

// Holds back its answer to a match result until it is released.
class SlowBackend : public EmbeddedBackend {
public:
    using EmbeddedBackend::EmbeddedBackend;

    // The request itself goes on to the embedded backend at once, so the result is processed there
    // without delay. Only the answer to a call whose name starts with OnMatchEnd is kept in letGo.
    void ExecuteFunction(ExecuteFunctionRequest inRequest, OnResult<ExecuteFunctionResult> inOnResult,
                         OnError inOnError) override {
        if (inRequest.functionName.starts_with("OnMatchEnd"))
            inOnResult = [this, inOnResult](const ExecuteFunctionResult& inResult) {
                // The answer is captured by value, because the reference is valid only during the
                // callback while letGo may run many frames later.
                letGo = [=] { inOnResult(inResult); };
            };
        EmbeddedBackend::ExecuteFunction(std::move(inRequest), std::move(inOnResult), std::move(inOnError));
    }
    // Empty until the backend has answered a match result, so tests wait for it before they call
    // it.
    std::function<void()> letGo;
};

// Runs the program with its real background work and an embedded backend on a database of its own.
// Time moves only when RunUntil passes it on, so a test doesn't depend on the speed of the
// machine.
class MatchSimulationStateThreadTest : public testing::Test {
protected:
    using Screen = UIManager::Screen;

    MatchSimulationStateThreadTest() {
        // The folder is emptied first, so each test begins with a new career and no match saved by
        // an earlier one.
        std::filesystem::remove_all(folder);
        Files::SetDataFolder(folder);
        Clock::StepByHand(DateTime(2026, 1, 5, 10));
        host.drawsEachFrame = false;
        auto started = std::make_unique<SlowBackend>(folder + "/backend.db");
        // The plain pointer is taken before ownership moves to BackendKit, so that tests can still
        // reach letGo.
        backend = started.get();
        BackendKit::Set(std::move(started));
        world.LoadNow(SplashScreen::MAIN_SCENE);
        Log::SetFilter(nullptr);
    }
    ~MatchSimulationStateThreadTest() override {
        Game::instance->OnMatchEnd();
        // Background work has to end before the backend is taken away, as it may still be using
        // it.
        WaitForWorker();
        AppFixture::ForgetCalls();
        BackendKit::Set(nullptr);
        Clock::Reset();
    }

    static void WaitForWorker() {
        while (BackgroundWork::IsUnderWay())
            std::this_thread::yield();
    }
    // Runs for at most 3600 steps of 1/60 second, which is one minute of game time. The condition
    // is checked before each step, so one that already holds costs no time. Waiting for the worker
    // first lets its results arrive in the same frame on any machine.
    bool RunUntil(const std::function<bool()>& inHolds) {
        for (int frame = 0; frame < 60 * 60; frame++) {
            if (inHolds()) return true;
            WaitForWorker();
            Clock::Pass(1.0 / 60);
            world.Step();
        }
        return false;
    }
    // The instance can be missing while the game is being reloaded, and a screen counts only when
    // the manager is idle, that is, not in the middle of a change.
    static bool IsAt(Screen inScreen) {
        const UIScreen* screen = UIManager::instance ? UIManager::instance->CurrentScreen() : nullptr;
        return screen && screen->GetObject().Name() == NameOf(inScreen) && UIManager::instance->IsIdle();
    }
    bool RunTo(Screen inScreen) {
        return RunUntil([=] {
            // Called before each check, because a new career would otherwise stop at the founding
            // of the club.
            NewCareer::SkipFounding();
            return IsAt(inScreen);
        });
    }
    static MatchSimulationState& State() {
        return *Game::instance->gameStateManager->GetState<MatchSimulationState>();
    }
    // A match has ended level, and the user is shown who won on penalties.
    void SeeShootOut(MatchType inType, NetworkManager::State inNetwork) {
        // The assertions return from this method only, so callers wrap it in
        // ASSERT_NO_FATAL_FAILURE to stop as well.
        ASSERT_TRUE(RunTo(Screen::HomeScreen));
        NetworkManager& network = *App::instance->networkManager;
        // A friendly match needs an opponent, for which one of the bots is taken. The other types
        // get an empty id.
        network.SetMatchType(inType, inType == MatchType::FriendlyMatch
                                         ? PlayFabInterfaces::BotDesignData::Instance().botIds.at(3)
                                         : "");
        network.GoToMatch();
        ASSERT_TRUE(RunTo(Screen::MatchScreen));
        MatchManager& match = *Game::instance->matchManager;
        const MatchInputs& inputs = *match.GetSimulationManager().GetSaveData().inputs;
        // The shown match gets a copy of the inputs, so it doesn't share them with the save data
        // it replaces.
        ShownMatch::In(match, std::make_shared<MatchInputs>(inputs));
        match.SetCurrentTime(94);
        // The highest possible number counts all kicks as seen, so the result appears without the
        // kicks being shown one by one.
        match.viewer.kicksSeen = INT32_MAX;
        // Set before the penalties begin, so that whatever the shoot-out does to the network state
        // starts from here.
        network.SetState(inNetwork);
        match.SetState(MatchState::Penalties);
        ASSERT_TRUE(RunUntil([] {
            return UIManager::instance->GetScreen<MatchScreen>()->penaltyPanel->resultsContainer->IsActive();
        }));
    }

    const std::string folder = "build/test-data/MatchSimulationState";
    LogLines log;
    // The world is declared before the host and the interface, which hold references to it, so it
    // is also destroyed after them.
    World world;
    Host host{world, {.size = {540, 960}, .isOffscreen = true}};
    Interface ui{world};
    SlowBackend* backend = nullptr;
};

}

TEST_F(MatchSimulationStateThreadTest, TheResultMayComeLate) {
    ASSERT_TRUE(RunTo(Screen::HomeScreen));
    NetworkManager& network = *App::instance->networkManager;
    network.SetMatchType(MatchType::CareerLeagueMatch);
    network.GoToMatch();
    network.GoToMatch(); // two quick taps start only one match
    ASSERT_TRUE(RunTo(Screen::MatchLoadingScreen));
    ASSERT_TRUE(RunTo(Screen::MatchScreen));
    int32_t attendance = State().GetAttendance();
    EXPECT_GT(attendance, 0);

    // Measured in game time, so slow loading on the machine doesn't count.
    double start = Clock::GameSeconds();
    Game::instance->matchManager->OnSkipToEnd();
    UIManager::instance->GetScreen<MatchScreen>()->SetPanel(MatchScreen::Panel::SkipMatch);
    ASSERT_TRUE(
        RunUntil([] { return Game::instance->matchManager->GetMatchState() == MatchState::MatchFinished; }));
    EXPECT_LT(Clock::GameSeconds() - start, 3) << "for who skips to the end";
    // The backend has dealt with the result by now, but the game doesn't know it yet.
    ASSERT_TRUE(RunUntil([&] { return backend->letGo != nullptr; }));
    auto match = Game::instance->matchManager->GetCurrentMatchHistoryData();
    EXPECT_GE(match->homeTeamPlayerData.size(), 11);
    EXPECT_GE(match->awayTeamPlayerData.size(), 11);
    // The state goes on to the rewards at once, while the match screen stays open until the answer
    // is there.
    uiServices.onContinueButton();
    EXPECT_EQ(State().GetInternalState(), InternalState::PostMatchRewards);
    auto* loading = UIManager::instance->dialogBoxManager->GetDialog<UILoadingDialogBox>();
    const auto& button = *UIManager::instance->navigation->bottomBar->buttonContinue;
    // The lambda counts down from 30 and holds at 0, so exactly 30 frames pass.
    RunUntil([&, frames = 30]() mutable { return frames-- == 0; });
    EXPECT_TRUE(loading->IsShown());
    EXPECT_FALSE(button.CanBeUsed());
    // A second tap during the wait must not skip the rewards or leave the screen.
    uiServices.onContinueButton(); // the user taps again
    EXPECT_TRUE(IsAt(Screen::MatchScreen)) << "until there is an answer";

    backend->letGo();
    ASSERT_TRUE(RunTo(Screen::PostMatchLeagueScreen));
    EXPECT_FALSE(loading->IsShown());
    EXPECT_TRUE(button.CanBeUsed());
    // The league must have the match with the same goals for home and away as the match manager
    // had at the end.
    const MatchData* played = Game::instance->leagueManager->GetCareerLeagueData()->GetPreviousMatch(
        BaseGameManager::GetTeam().GetPlayfabID());
    ASSERT_TRUE(played && played->h);
    EXPECT_EQ(played->h->GetGoals(true), match->homeScore);
    EXPECT_EQ(played->h->GetGoals(false), match->awayScore);

    uiServices.onContinueButton(); // skips the running animations
    uiServices.onContinueButton();
    ASSERT_TRUE(RunTo(Screen::LeagueScreen));
    ASSERT_TRUE(RunUntil([&] { return button.CanBeUsed(); })); // the table has stopped moving
    uiServices.onContinueButton();
    ASSERT_TRUE(RunTo(Screen::PostMatchCoachReportScreen));
    // The same button serves all these screens. It has to be usable again before the next tap, or
    // the tap could be lost.
    ASSERT_TRUE(RunUntil([&] { return button.CanBeUsed(); }));
    uiServices.onContinueButton();
    ASSERT_TRUE(RunTo(Screen::TweetScreen));
    EXPECT_FALSE(button.CanBeUsed()) << "the club's screens are loaded behind it";
    ASSERT_TRUE(RunUntil([&] { return button.CanBeUsed(); }));
    uiServices.onContinueButton();
    // The career road is shown first if the match has brought progress there.
    ASSERT_TRUE(RunUntil([&] { return IsAt(Screen::CareerRoadScreen) || IsAt(Screen::HomeScreen); }));
    if (IsAt(Screen::CareerRoadScreen)) uiServices.onContinueButton();
    ASSERT_TRUE(RunTo(Screen::HomeScreen));
    EXPECT_FALSE(Game::instance->matchManager->IsActive());
}

TEST_F(MatchSimulationStateThreadTest, WhoHasLostOnPenaltiesHasLost) {
    ASSERT_NO_FATAL_FAILURE(SeeShootOut(MatchType::CareerCupMatch, NetworkManager::State::None));
    // A copy, because the match is gone after the reload and its penalties are compared at the
    // end.
    const PenaltiesData seen = *Game::instance->matchManager->GetPenaltiesData();
    // The match is saved while the shoot-out result is on screen, before the match has been
    // finished. The wait lets the file be written before time jumps ahead.
    Game::instance->reconnectionManager->SaveFile();
    WaitForWorker();
    Clock::Pass(6 * 60); // too late to return to the match
    while (!App::instance->TryReloadGame())
        RunUntil([frames = 1]() mutable { return frames-- == 0; });
    // The result is sent although nobody has returned to the match.
    ASSERT_TRUE(RunUntil([&] { return backend->letGo != nullptr; }));
    backend->letGo();
    const MatchData* played = nullptr;
    ASSERT_TRUE(RunUntil([&] {
        // The cup is looked up anew in each frame, because the game may still be loading and its
        // data may be replaced when the answer arrives.
        auto cup = Game::IsActive()
                       ? Game::instance->leagueManager->GetCompetition(CompetitionsDatabase::Competition::Cup)
                       : nullptr;
        played = cup ? cup->GetPreviousPlayerMatch() : nullptr;
        return played && played->h;
    }));
    ASSERT_TRUE(played->h->d);
    EXPECT_EQ(played->h->d->homeShotScored, seen.homeShotScored);
    EXPECT_EQ(played->h->d->awayShotScored, seen.awayShotScored);
}

// A user who closes the game at this point has finished the match, and the opponent doesn't wait.
TEST_F(MatchSimulationStateThreadTest, AShootOutIsToldOnceItIsDecided) {
    using NetworkState = NetworkManager::State;
    ASSERT_NO_FATAL_FAILURE(SeeShootOut(MatchType::FriendlyMatch, NetworkState::MatchStarted));
    NetworkManager& network = *App::instance->networkManager;
    // The match is complete for the network as soon as the result is shown, although the match
    // itself is still in its Penalties state.
    EXPECT_EQ(network.GetState(), NetworkState::MatchComplete);
    // Another state is set by hand so that a second report would be noticed: it would turn
    // SessionEnded back into MatchComplete.
    network.SetState(NetworkState::SessionEnded);
    Game::instance->matchManager->SetState(MatchState::MatchFinished);
    EXPECT_EQ(network.GetState(), NetworkState::SessionEnded) << "not twice";
    EXPECT_TRUE(RunUntil([] { return !MatchReports::CurrentMatchInfo().result.empty(); })) << "reported";
}
