/*
 * Takes the whole game through its life: boot, login, career, absence, reload and quitting. A test
 * usually runs to the home screen, then disturbs the game through title data, a backend hook, the
 * clock or a device event, and judges the result by the current screen, the log and the recorded
 * calls. Reload is the step many of them share: it ends the running career and boots again within
 * the same process. Errors() at the end catches trouble that no other check looks at.
 */
#include "app/AppBootState.h"
#include "app/AppStateManager.h"
#include "backend/AzureFunction.h"
#include "backend/PlayfabFunctionUtilities.h"
#include "backend/PlayfabUtilities.h"
#include "backend/TeamCacheManager.h"
#include "backend/UserDataManager.h"
#include "club/PlayerVAV.h"
#include "club/Team.h"
#include "club/TeamManager.h"
#include "platform/base/Preferences.h"
#include "platform/ui/Button.h"
#include "tests/app/AppFixture.h"
#include "ui/dialogs/UIUpdateGameDialogBox.h"
#include "ui/framework/Screens.h"

#include <cstdlib>
#include <fmt/format.h>

using testing::Contains;
using testing::IsEmpty;
using testing::Not;

namespace {

using Kind = InputEvent::Kind;

class AppTest : public AppFixture {
protected:
    using Screen = UIManager::Screen;

    void StartCareer() {
        Start();
        // A failed assertion leaves this helper but not the test that called it, so the screen's
        // name is printed to explain what fails later.
        ASSERT_TRUE(RunTo(Screen::HomeScreen)) << Current();
    }
    // Tries until the screens are idle.
    void Reload() {
        // No frame follows the successful try, so the caller sees the game just as the reload
        // begins.
        while (!app->TryReloadGame())
            Frame();
    }
};

}

TEST_F(AppTest, AFreshStartMakesACareerAndTheNextOneGoesOnWithIt) {
    StartCareer();
    EXPECT_EQ(Game::instance->player->GetTeam()->GetName(), "Harbour Town");
    EXPECT_THAT(calls, Contains("RequestNewGameUserDataSetup"));
    EXPECT_TRUE(Preferences::Exists("SelectedLanguage"));

    // Forgets the calls of the first start, so that the check below speaks of the second one
    // alone.
    calls.clear();
    Reload();
    EXPECT_FALSE(Game::IsActive());
    EXPECT_TRUE(RunTo(Screen::HomeScreen)) << Current();
    EXPECT_EQ(Game::instance->player->GetTeam()->GetName(), "Harbour Town");
    EXPECT_THAT(calls, Not(Contains("RequestNewGameUserDataSetup")));
    // A reload logs in again, which makes one login for each of the two starts.
    EXPECT_EQ(logins, 2);

    // Marks the old club. If the fresh game took over its manager or its state, the mark would
    // still be there.
    Game::instance->teamManager->SetNewTeamTalk(3);
    app->StartFreshGame();
    ASSERT_TRUE(RunTo(Screen::HomeScreen)) << Current();
    EXPECT_FALSE(Game::instance->teamManager->HasNewTeamTalk()) << "the club before had got it";
    EXPECT_THAT(Errors(), IsEmpty());
}

TEST_F(AppTest, WhoHasLoggedOutComesToTheTitleScreen) {
    // Has to come after the fixture's constructor, which deletes this preference, and before the
    // boot reads it.
    Preferences::SetInt("LoggedOut", 1);
    Start();
    EXPECT_TRUE(RunTo(Screen::TitleScreen)) << Current();
    EXPECT_FALSE(Game::instance);
    EXPECT_EQ(Preferences::GetInt("FirstLogin"), 1);
    EXPECT_THAT(Errors(), IsEmpty());
}

TEST_F(AppTest, AnOldVersionAsksForAnUpdateBeforeItPlays) {
    Start();
    ASSERT_TRUE(RunTo(Screen::HomeScreen));
    // Gives null for a hidden dialog and also while there is no dialog manager, as can happen
    // during a reload.
    auto shown = [](const char* name) -> UIDialogBox* {
        auto& dialogs = UIManager::instance->dialogBoxManager;
        UIDialogBox* dialog = dialogs ? dialogs->GetDialog(name) : nullptr;
        return dialog && dialog->IsShown() ? dialog : nullptr;
    };
    auto start = [&](const char* update, const char* dialog) {
        // The doubled braces are fmt's escapes. The result is
        // {"data":{"<version>":{"softUpdate":true}}}, keyed by the running version so that the
        // entry applies to this game.
        titleData["VersionData"] =
            fmt::format(R"({{"data":{{"{}":{{"{}":true}}}}}})", PlayfabUtilities::GetVersion(), update);
        Reload();
        bool isAsked = RunUntil([&] { return shown(dialog); });
        // Two more seconds would be enough for a career to start behind the dialog, which must not
        // happen.
        Frame(120);
        EXPECT_FALSE(Game::instance) << update;
        return isAsked;
    };
    ASSERT_TRUE(start("softUpdate", "UISoftUpdateGameDialogBox"));
    Send(Kind::Back); // back skips the update
    ASSERT_TRUE(RunTo(Screen::HomeScreen)) << Current();
    // Skipping the update held for one start; the next one asks again, and this time the answer is
    // yes.
    ASSERT_TRUE(start("softUpdate", "UISoftUpdateGameDialogBox"));
    dynamic_cast<UISoftUpdateGameDialogBox*>(shown("UISoftUpdateGameDialogBox"))->confirmButton->Click();
    EXPECT_TRUE(RunUntil([&] { return HasLogged("Quitting App"); }));
    EXPECT_THAT(calls, testing::Contains("RequestSoftUpdateVersion"));
}

TEST_F(AppTest, AVersionThatIsTooOldLeadsToTheStoreOnly) {
    titleData["VersionData"] =
        fmt::format(R"({{"data":{{"{}":{{"forceUpdate":true}}}}}})", PlayfabUtilities::GetVersion());
    Start();
    auto* manager = UIManager::instance.Find();
    ASSERT_TRUE(RunUntil([&] {
        return manager->dialogBoxManager &&
               manager->dialogBoxManager->GetDialog<UIUpdateGameDialogBox>()->IsShown();
    }));
    // Unlike the soft update, this one can't be skipped: Back opens the web page and quits.
    Send(Kind::Back);
    EXPECT_TRUE(HasLogged("Web page: https://gorvane.example/app"));
    EXPECT_TRUE(HasLogged("Quitting App"));
}

TEST_F(AppTest, ALongAbsenceBeginsAnew) {
    struct Case {
        const char* what;
        Kind leaves, returns;
        TimeSpan absence;
        bool isForced, reloads;
    };
    // The limit lies at 300 seconds, which still count as short, while 301 reload. The last two
    // cases belong together: a forced reload works without any absence, and is used up by the
    // first return.
    const Case cases[] = {
        {"five minutes are still short", Kind::Pause, Kind::Resume, TimeSpan::Minutes(5), false, false},
        {"a second more is not", Kind::Pause, Kind::Resume, TimeSpan::Seconds(301), false, true},
        {"nor for a hidden window", Kind::FocusLost, Kind::FocusGained, TimeSpan::Seconds(301), false, true},
        {"an update can ask for it", Kind::FocusLost, Kind::FocusGained, TimeSpan(), true, true},
        {"once", Kind::FocusLost, Kind::FocusGained, TimeSpan(), false, false},
    };
    Start();
    // An hour would be far beyond the limit, but this early there is nothing to reload.
    Send(Kind::Pause);
    Wait(TimeSpan::Hours(1));
    Send(Kind::Resume);
    EXPECT_FALSE(app->IsReloading()) << "there is no career yet";

    for (const Case& test : cases) {
        // Also waits out the reload that the case before may have begun.
        ASSERT_TRUE(RunTo(Screen::HomeScreen)) << test.what;
        if (test.isForced) app->ForceReloadOnFocus();
        // Sent without the fixture's Send, whose frame would add a sixtieth of a second and push
        // the five minutes over the limit.
        host.Send({.kind = test.leaves});
        world.Step(); // no time passes
        Clock::Pass(test.absence.TotalSeconds());
        host.Send({.kind = test.returns});
        world.Step();
        EXPECT_EQ(app->IsReloading(), test.reloads) << test.what;
    }
    EXPECT_THAT(Errors(), IsEmpty());
}

// Whatever is in progress (the boot, the start of a career, a change of screen or state, a backend's answer),
// nothing of it may outlive the career.
TEST_F(AppTest, ACareerCanEndAtAnyMoment) {
    StartCareer();
    // Counted with a career running, and compared with the counts after all the interruptions to
    // find leftovers.
    size_t objects = world.ObjectCount();
    size_t routines = world.GetRoutines().Count();

    // What is under way when the career ends; the first entry is the quiet case.
    const std::function<void()> works[] = {
        [] {},
        [] { UIManager::instance->ChangeScreen(Screen::SquadScreen, true); },
        [] { Game::instance->gameStateManager->ChangeState(GameState::State::NewGameState); },
        [] { Game::instance->gameStateManager->UpdateNewGameState(NewGameInternalState::Introduction); },
    };
    int moments = std::getenv("LONG_RUNS") ? 120 : 80; // all of them in long runs, else two thirds
    for (int moment = 0; moment < moments; moment++) {
        ASSERT_TRUE(RunTo(Screen::HomeScreen)) << Current();
        // Work and delay are both derived from the moment. Moment 37 takes work 1, the squad
        // screen, and lets 9 frames pass (37 / 4 = 9). The first 60 moments cover all pairs of the
        // 4 works and 15 delays.
        works[moment % std::size(works)]();
        Frame(moment / static_cast<int>(std::size(works)) % 15);
        // This reference doesn't keep the career alive; it turns false once the career is gone.
        Ref<Game> career = Game::instance;
        // Every third moment leaves by way of the title screen and continues 0 to 4 frames later,
        // which may be before that screen has settled.
        if (moment % 3 == 0) {
            app->QuitToMainMenu();
            Frame(moment % 5);
            app->ContinueGame();
        } else {
            Reload();
            EXPECT_FALSE(app->TryReloadGame()) << "one is under way";
        }
        // No further frame is granted: the old career must be gone by the time the call returns.
        EXPECT_FALSE(career);
        Frame(moment % 40);
        Reload(); // interrupts the boot, or the start of the next career
        // Fifty waits of 0.3 seconds let 15 seconds pass for each moment.
        for (int i = 0; i < 50; i++)
            Wait(TimeSpan::Seconds(0.3)); // the backend limits the calls per minute
    }
    ASSERT_TRUE(RunTo(Screen::HomeScreen)) << Current();
    Frame(60);
    EXPECT_THAT(Errors(), IsEmpty());
    // The objects must match exactly, while routines may be fewer, since some can have finished by
    // now.
    EXPECT_EQ(world.ObjectCount(), objects);
    EXPECT_LE(world.GetRoutines().Count(), routines);
}

TEST_F(AppTest, ACareerCanEndInItsOwnCode) {
    const std::pair<const char*, std::function<void()>> cases[] = {
        {"a reload", [&] { EXPECT_TRUE(app->TryReloadGame()); }},
        {"leaving for the title screen", [&] { app->QuitToMainMenu(); }},
        {"another career", [&] { app->ContinueGame(); }},
    };
    StartCareer();
    for (auto& [what, end] : cases) {
        Reload();
        // Stops at the first frame with an active career, early enough to listen for the event
        // below.
        ASSERT_TRUE(RunUntil(&Game::IsActive)) << what;
        Ref<Game> career = Game::instance;
        // Raised in the middle of the career's step.
        career->OnInitalCacheLoad.ListenAlways(end);
        EXPECT_TRUE(RunUntil([&] { return !career; })) << what;
        // Half a second in which code left over from the old career would show itself in the log.
        Frame(30);
    }
    // A reload ends the delayed actions, and here it is one of them that asks for it while it
    // runs.
    app->StartDelayedAction(0.1f, [&] { app->TryReloadGame(); });
    ASSERT_TRUE(RunTo(Screen::HomeScreen));
    EXPECT_THAT(Errors(), IsEmpty());
}

TEST_F(AppTest, DelayedActionsWaitForWhoAsksThemToAndEndWithAReload) {
    StartCareer();
    std::string done;
    bool isBusy = false;
    app->StartDelayedAction(0.5f, [&] { done += "plain "; });
    // The last function holds the action back for as long as it returns true. It is asked when the
    // action is due, so setting isBusy afterwards still counts.
    app->StartDelayedAction(
        0.5f, [&] { done += "asked "; }, [&] { return isBusy; });
    isBusy = true;
    app->StartDelayedAction(5, [&] { done += "late "; });
    // 32 frames are 0.53 seconds, just past the delay of both actions.
    Frame(32);
    EXPECT_EQ(done, "plain ");
    Frame(120);
    isBusy = false;
    // Once released, the action doesn't run at once: 50 frames (0.83 seconds) are too few, 65
    // (1.08 seconds) are enough.
    Frame(50);
    EXPECT_EQ(done, "plain ") << "one more second";
    Frame(15);
    EXPECT_EQ(done, "plain asked ");
    Reload();
    // By the reload 3.6 of the late action's 5 seconds are over. These 6.7 seconds would have
    // brought it about.
    Frame(400);
    EXPECT_EQ(done, "plain asked ");
}

TEST_F(AppTest, QuittingSavesOnceAndEndsTheProgram) {
    StartCareer();
    log.clear();
    Send(Kind::Quit);
    // Quitting a second time has no effect, so the line is logged once.
    App::QuitApplication();
    EXPECT_EQ(std::count(log.begin(), log.end(), "Quitting App"), 1);
    host.Run(); // returns, because the app has quit
    EXPECT_THAT(Errors(), IsEmpty());
}

// The backend takes ten calls in some seconds, but a phone may end a paused app: then all are sent at once.
TEST_F(AppTest, WhoLeavesTakesNothingAlong) {
    StartCareer();
    for (Kind leaves : {Kind::Pause, Kind::Quit}) {
        calls.clear();
        for (int i = 0; i < 14; i++)
            PlayfabFunctionUtilities::Execute(AzureFunction::GetNewsData, nullptr);
        // The clock stands still from here on, so the calls can't have gone out just because the
        // limit ran off.
        host.Send({.kind = leaves});
        world.Step();
        world.Step();
        EXPECT_EQ(std::ranges::count(calls, "GetNewsData"), 14);
    }
}

TEST_F(AppTest, AClockThatIsSetBackDropsNoAnswer) {
    StartCareer();
    Reload();
    ASSERT_TRUE(RunTo(Screen::HomeScreen));
    // An answer held until the clock had caught up would take an hour, while RunUntil gives up
    // after a minute.
    Clock::StepByHand(Clock::DeviceUtcNow() - TimeSpan::Hours(1));
    bool isAnswered = false;
    PlayfabFunctionUtilities::Execute(AzureFunction::GetNewsData, [&](const auto&) { isAnswered = true; });
    EXPECT_TRUE(RunUntil([&] { return isAnswered; }));
}

TEST_F(AppTest, ARefusedLoginIsToldAndTriedAgain) {
    // A copy of the fixture's answer, put back below when the backend recovers.
    auto answer = backend.onLogin;
    backend.onLogin = [&](const LoginRequest&) -> LoginResult {
        logins++;
        throw PlayFabError{.message = "out of order"};
    };
    Start();
    DateTime start = Clock::DeviceUtcNow();
    auto isTold = [] {
        auto& dialogs = UIManager::instance->dialogBoxManager;
        return dialogs && dialogs->GetDialog("UIPlayfabErrorDialogBox")->IsShown();
    };
    ASSERT_TRUE(RunUntil(isTold));
    EXPECT_LT(Clock::DeviceUtcNow() - start, TimeSpan::Seconds(10));
    // Twenty seconds without any input: the game has to go on trying by itself while the dialog is
    // up.
    Frame(60 * 20);
    EXPECT_GT(logins, 4);
    backend.onLogin = answer;
    // The next try succeeds and takes the dialog away, without anyone pressing a button.
    EXPECT_TRUE(RunTo(Screen::HomeScreen)) << Current();
    EXPECT_FALSE(isTold());
}

TEST_F(AppTest, AClubThatCouldNotBeLoadedCanBeAskedForAgain) {
    StartCareer();
    int asked = 0, failed = 0;
    auto ask = [&] {
        app->teamCacheManager->RequestTeam(
            "SOME CLUB", [](Team&) {}, false, [&] { failed++; });
        Frame(3);
    };
    ask(); // the answer never comes
    // Ends the game while the request is open. If the club were still taken as being asked for,
    // the requests below would never reach the backend.
    Reload();
    ASSERT_TRUE(RunTo(Screen::HomeScreen));
    backend.onGetUserData = [&](const GetUserDataRequest&) -> BackendKit::Texts {
        asked++;
        throw PlayFabError{PlayFabErrorCode::NotAuthenticated};
    };
    ask();
    ask();
    // A failure isn't remembered either: both requests are sent, and both report back.
    EXPECT_EQ(asked, 2);
    EXPECT_EQ(failed, 2);
}

TEST_F(AppTest, TheContentIsSetUpOnce) {
    Start();
    auto* boot = app->appStateManager->CurrentState<AppBootState>();
    EXPECT_FALSE(boot) << "the first frame begins it";
    Frame();
    boot = app->appStateManager->CurrentState<AppBootState>();
    ASSERT_TRUE(boot);
    EXPECT_LT(boot->Loading01(), 0.5f);
    ASSERT_TRUE(RunTo(Screen::HomeScreen));
    // The progress ends slightly above one, at about 1.07.
    EXPECT_FLOAT_EQ(boot->Loading01(), 15 / 14.0f);
    log.clear();
    Reload();
    ASSERT_TRUE(RunTo(Screen::HomeScreen));
    // The second boot sets up the interface again but doesn't repeat the loading of the content.
    EXPECT_TRUE(HasLogged("UIBootState: UILoad"));
    EXPECT_FALSE(HasLogged("AddressableBootState: AddressablesLoad"));
}
