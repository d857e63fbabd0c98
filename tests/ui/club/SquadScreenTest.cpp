/*
 * Runs a whole game off screen on an embedded backend and touches its squad screen as fingers
 * would. The fixture starts the game, skips the founding of the club, fills the bench and opens
 * the screen. From then on the tests move time through Frame, send pointer events or call buttons,
 * and look at the cards, the scroll position or the squad manager's local changes. The last two
 * leave the screen with changes pending and check that the home screen is still reached.
 */
#include "ui/club/SquadScreen.h"

#include "app/StartGame.h"
#include "backend/SaveData.h"
#include "career/BaseGameManager.h"
#include "career/Game.h"
#include "club/Team.h"
#include "club/TeamManager.h"
#include "match/session/TacticsDatabases.h"
#include "platform/base/BackgroundWork.h"
#include "platform/base/Clock.h"
#include "platform/base/Files.h"
#include "platform/base/Preferences.h"
#include "platform/device/Host.h"
#include "platform/scene/World.h"
#include "platform/ui/Button.h"
#include "platform/ui/Interface.h"
#include "platform/ui/ScrollView.h"
#include "platform/ui/Toggle.h"
#include "server/EmbeddedBackend.h"
#include "tests/app/AppFixture.h"
#include "tools/match/NewCareer.h"
#include "ui/club/UIFootballerWidgets.h"
#include "ui/club/UIPlaystyleView.h"
#include "ui/club/UISquadReserveListWidget.h"
#include "ui/club/UIStartingElevenPlaystylePopup.h"
#include "ui/framework/Screens.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UIStagedScroll.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <thread>

namespace {

// A running game on its squad screen, with more footballers than the bench shows at once.
class SquadScreenTest : public testing::Test {
protected:
    // The members are built before this body runs, so the backend is already set when StartGame
    // needs it.
    SquadScreenTest() {
        host.drawsEachFrame = false;
        StartGame(host);
        // The condition has a side effect: the founding is skipped again before each look at the
        // screen, up to the last look that RunUntil takes.
        RunUntil([] {
            NewCareer::SkipFounding();
            return IsOn(UIManager::Screen::HomeScreen);
        });
        // The bench is filled before the screen opens, so the screen finds the long list from the
        // start.
        FillBench();
        UIManager::instance->ChangeScreen<SquadScreen>(true);
        RunUntil([] { return IsOn(UIManager::Screen::SquadScreen); });
        Frame(30);
    }

    // True only when the change to the screen is over and no dialog covers it. CurrentScreen is
    // tested by itself, since a null there would otherwise equal a null from GetScreen.
    static bool IsOn(UIManager::Screen inScreen) {
        UIManager* manager = UIManager::instance.Find();
        return manager && manager->CurrentScreen() &&
               manager->CurrentScreen() == manager->GetScreen(inScreen) && manager->IsIdle() &&
               !manager->dialogBoxManager->IsShowingAnyDialog(false);
    }
    void Frame(int inCount = 1) {
        for (int i = 0; i < inCount; i++) {
            // Waiting before the clock moves ties the results of background work to a frame and
            // not to the speed of the machine.
            while (BackgroundWork::IsUnderWay())
                std::this_thread::yield();
            Clock::Pass(1.0 / 60);
            world.Step();
        }
    }
    // Gives up after 3000 frames, which are 50 seconds of game time, and then marks the test as
    // failed but lets it go on. The condition is asked once more at the end, so it must bear being
    // called again after it held.
    template <class Condition> void RunUntil(Condition inHolds) {
        for (int i = 0; i < 3000 && !inHolds(); i++)
            Frame();
        EXPECT_TRUE(inHolds());
    }

    // Adds footballers under the lowest free ids until there are 60 reserves. An id already in the
    // squad is skipped, so nobody appears twice. The work is done on a deep copy, and the team
    // learns of it only through ParseResult.
    static void FillBench() {
        Team& team = BaseGameManager::GetTeam();
        auto squad = std::make_shared<SquadUserData>(DeepCopy(*team.data->squadUserData));
        for (int32_t id = 0; squad->reserveFootballers.size() < 60; id++) {
            if (squad->ContainsFootballer(id)) continue;
            squad->reserveFootballers.push_back(std::make_shared<FootballerUserData>());
            squad->reserveFootballers.back()->id = id;
        }
        team.ParseResult(nullptr, squad);
    }

    // A frame follows each event, so the screen has reacted to one before the next arrives.
    void Touch(InputEvent::Kind inKind, glm::vec2 inPosition) {
        InputEvent event{inKind};
        event.position = inPosition;
        ui.GetPointers().Handle(event);
        Frame();
    }
    static glm::vec2 PlaceOf(const UISquadFootballerWidget& inCard) {
        return Rectangle::Of(inCard.GetObject()).Position();
    }
    static SquadScreen& Screen() { return *UIManager::instance->GetScreen<SquadScreen>(); }

    struct Backend { // destroyed after the game
        Backend() {
            // A database left by an earlier run must go before the backend opens the same path.
            std::filesystem::remove(path);
            Preferences::Delete("has_downloaded"); // else the game says that the career is gone
            // A clock stepped by hand makes the date the same in each run and lets Frame decide
            // how fast time goes.
            Clock::StepByHand(DateTime(2026, 1, 5));
            BackendKit::Set(std::make_unique<EmbeddedBackend>(path));
        }
        ~Backend() {
            AppFixture::ForgetCalls();
            // The backend is replaced before its file is deleted.
            BackendKit::Set(nullptr);
            std::filesystem::remove(path);
            Clock::Reset();
        }
        // Although declared last, it is initialised before the constructor's body uses it.
        const std::string path = Files::DataFolder() + "/backend.db";
    } backend;
    // Declared before host and ui, which both take it by reference, so it is also destroyed after
    // them.
    World world;
    Host host{world, {.size = {1080, 1920}, .isOffscreen = true}};
    Interface ui{world};
};

TEST_F(SquadScreenTest, ACardHeldAtTheEdgeBringsTheOthers) {
    const UISquadReserveListWidget& bench = *Screen().reservePlayerList;
    const ScrollView& scroll = *bench.playerListScroll->scrollRect;
    const UISquadFootballerWidget& card = *bench.widgets.at(1);
    // The footballer is remembered and not just the card, because a card can come to show somebody
    // else.
    auto footballer = card.GetFootballer();
    glm::vec2 place = PlaceOf(card);
    float before = scroll.Position().x;
    Touch(InputEvent::Kind::PointerDown, place);
    Touch(InputEvent::Kind::PointerMove, place + glm::vec2(0, 60)); // along the bench it would scroll
    ASSERT_TRUE(Screen().IsDragging());
    // Ten short of the right edge of a screen 1080 wide. The finger then rests there for 60
    // frames, one second, and the bench has to scroll without a further move.
    Touch(InputEvent::Kind::PointerMove, {1070, place.y});
    Frame(60);
    EXPECT_GT(scroll.Position().x, before);

    // And on to the pitch, though his own card has gone out of sight.
    const UISquadFootballerWidget& starter = *Screen().startingElevenPlayers.at(10);
    Touch(InputEvent::Kind::PointerMove, PlaceOf(starter));
    Touch(InputEvent::Kind::PointerUp, PlaceOf(starter));
    EXPECT_EQ(starter.GetFootballer(), footballer);
}

// With swapToggle on, two taps exchange two footballers. The first tap picks a reserve, but
// sorting then puts another one on the same card, so the pick has to lapse. The tap on the starter
// therefore counts as a first tap and changes nothing; the tap on the bench after it completes an
// exchange.
TEST_F(SquadScreenTest, ATappedCardIsLetGoWhenItShowsAnother) {
    const UISquadReserveListWidget& bench = *Screen().reservePlayerList;
    auto tap = [&](const UISquadFootballerWidget& card) {
        Touch(InputEvent::Kind::PointerDown, PlaceOf(card));
        Touch(InputEvent::Kind::PointerUp, PlaceOf(card));
    };
    Screen().swapToggle->SetValue(true);
    auto footballer = bench.widgets.at(0)->GetFootballer();
    tap(*bench.widgets.at(0));
    bench.sortToggles->sortingToggles.at(0)->PointerClicked({});
    // If sorting left the same footballer on the card, the rest would prove nothing, so the test
    // stops here.
    ASSERT_NE(bench.widgets.at(0)->GetFootballer(), footballer);
    tap(*Screen().startingElevenPlayers.at(5));
    EXPECT_FALSE(BaseGameManager::GetTeam().squadManager.HasLocalChanges());
    tap(*bench.widgets.at(0));
    EXPECT_TRUE(BaseGameManager::GetTeam().squadManager.HasLocalChanges()) << "the starter was picked";
}

TEST_F(SquadScreenTest, ADropBesideTheCardsChangesNothing) {
    const UISquadFootballerWidget& starter = *Screen().startingElevenPlayers.at(3);
    auto footballer = starter.GetFootballer();
    Touch(InputEvent::Kind::PointerDown, PlaceOf(starter));
    Touch(InputEvent::Kind::PointerMove, {540, 1900});
    EXPECT_TRUE(Screen().draggingFootballer->GetObject().IsActive());
    Touch(InputEvent::Kind::PointerUp, {540, 1900});
    // Half a second for the dragged card to disappear after the drop.
    Frame(30);
    EXPECT_FALSE(Screen().draggingFootballer->GetObject().IsActive());
    EXPECT_EQ(starter.GetFootballer(), footballer);
    EXPECT_FALSE(BaseGameManager::GetTeam().squadManager.HasLocalChanges());
}

TEST_F(SquadScreenTest, TheBadgeOfANewPlayingStyleLeadsToIt) {
    constexpr int32_t style = 2;
    // The style is marked as new before the button is pressed, so the popup has to find it while
    // opening.
    Game::instance->teamManager->SetNewPlaystyle(style);
    Screen().playstyleButton->onClick();
    Frame(30);
    const UIStartingElevenPlaystylePopup& popup = *Screen().playstylePopup;
    EXPECT_EQ(popup.view->GetShown().id, style);
    EXPECT_TRUE(popup.newContainer->IsActive());
}

TEST_F(SquadScreenTest, WhoRecoversDuringASaveDoesntKeepThePlayerHere) {
    Team& team = BaseGameManager::GetTeam();
    for (int32_t slot : {8, 9}) // one of the two isn't the captain yet
        Game::instance->teamManager->SetTeamRole(TeamRole::Captain,
                                                 team.squadManager.GetStartingEleven(slot).get());
    // A second kind of change, to the formation, waits to be saved along with the role.
    Screen().rightFormationButton->onClick();
    UIManager::instance->ChangeScreen(UIManager::Screen::HomeScreen, true);
    // Written after the change of screen was asked for and before another frame runs, so the
    // recovery falls due while the player is leaving. The time 1 lies long before the clock's
    // 2026.
    team.data->squadUserData->fitnessRecoverTimeUTC = 1;
    RunUntil([] { return IsOn(UIManager::Screen::HomeScreen); });
}

// The back key works behind the loading dialog, so a player can leave a second time.
TEST_F(SquadScreenTest, WhoLeavesTwiceDuringASaveGetsAway) {
    using enum UIManager::Screen;
    // The slot runs on across both screens: 5 and 6 for the first, 7 and 8 for the second. Two
    // different footballers are made captain each time, so at least one call is a real change that
    // has to be saved.
    for (int32_t slot = 5; UIManager::Screen from : {SquadScreen, PlayerRolesScreen}) {
        UIManager::instance->ChangeScreen(from, true);
        RunUntil([=] { return IsOn(from); });
        for (int i = 0; i < 2; i++) // one of them isn't the captain
            Game::instance->teamManager->SetTeamRole(
                TeamRole::Captain, BaseGameManager::GetTeam().squadManager.GetStartingEleven(slot++).get());
        // No frame runs between the two requests, so the second comes while the first is still
        // under way.
        for (int i = 0; i < 2; i++)
            UIManager::instance->ChangeScreen(HomeScreen, true);
        RunUntil([] { return IsOn(HomeScreen); });
    }
}

}
