/*
 * Drives the screen manager through loading, changing, refreshing and going back, and checks which
 * screens are loaded, which one is drawn and in what order their handlers run. The screens are
 * ProbeScreens, which note Enter and Exit in a static string, pass them to onCall and can hold a
 * change back. The fixture adds two dialogs, one that covers the screen and one that does not.
 * Where something has to be loaded a request only starts the work, so the tests run Settle before
 * they look at the result. The last test mixes these actions at random.
 */
#include "platform/ui/Canvas.h"
#include "platform/ui/CanvasParticles.h"
#include "platform/ui/Rectangle.h"
#include "tests/ui/ScreenFixture.h"
#include "ui/framework/GridList.h"

#include <cstdlib>
#include <random>

namespace {

// Covers the screen and the bars.
class CoverDialogBox : public UIDialogBox {
public:
    COMPONENT(CoverDialogBox, UIDialogBox)
};
class PlainDialogBox : public UIDialogBox {
public:
    COMPONENT(PlainDialogBox, UIDialogBox)
};
COMPONENT_TYPE(CoverDialogBox)
COMPONENT_TYPE(PlainDialogBox)

class UIManagerTest : public ScreenFixture {
protected:
    using Answer = UIManager::NavigationResult;

    // Each scene bears the name of its class, by which GetDialog can also find the dialog. The
    // child indices put the cover above the plain one.
    UIManagerTest() {
        content.Write("scenes/CoverDialogBox",
                      "<dialog class='CoverDialogBox' childIndex='2000' hideBackgroundOnShow='true'/>");
        content.Write("scenes/PlainDialogBox", "<dialog class='PlainDialogBox' childIndex='1000'/>");
    }

    // Loaded only means that the scene is in the world; it may still be switched off.
    bool IsLoaded(Screen inScreen) { return world.FindScene(NameOf(inScreen)); }
    // The screens that are drawn.
    std::string Drawn() {
        // Each name is followed by a space and added to the others, so a comparison with one name
        // also fails when a second screen is drawn.
        std::string names;
        for (auto& scene : world.Scenes())
            for (size_t i = 0; i < scene->RootCount(); i++)
                if (scene->Root(i).Find<UIScreen>() && scene->Root(i).Find<Canvas>()->IsOn())
                    names += scene->Name() + " ";
        return names;
    }
};

}

TEST_F(UIManagerTest, BootsToTheLegalScreenAndLoadsSetsWithoutWhatCanWait) {
    EXPECT_EQ(Current(), "LegalScreen");
    bool isDone = false;
    manager->LoadScreenSet(UIManager::frontEndScreenSet, [&] { isDone = true; });
    Settle();
    EXPECT_TRUE(isDone);
    EXPECT_EQ(manager->Loading01(), 1);
    EXPECT_TRUE(IsLoaded(Screen::HomeScreen) && IsLoaded(Screen::LegendsScreen));
    // The set leaves SquadScreen out, and the change below has to load it first.
    EXPECT_FALSE(IsLoaded(Screen::SquadScreen));
    EXPECT_EQ(Drawn(), "LegalScreen ");

    manager->ChangeScreen(Screen::SquadScreen, true);
    // A dialog bridges the wait for the screen. The check counts it when called with false and
    // leaves it out when called with true.
    EXPECT_TRUE(manager->dialogBoxManager->IsShowingAnyDialog(false));
    EXPECT_FALSE(manager->dialogBoxManager->IsShowingAnyDialog(true));
    Settle();
    EXPECT_EQ(Drawn(), "SquadScreen ");
    EXPECT_THAT(log, testing::IsEmpty());
}

TEST_F(UIManagerTest, ScreensGoOnceThePlayerCannotReturnToThem) {
    Go(Screen::HomeScreen);
    manager->ClearNavigationStack();
    Settle();
    EXPECT_FALSE(IsLoaded(Screen::LegalScreen));
    // Taken with HomeScreen alone in place. At the end of the way back the count has to be the
    // same, or a screen has left something behind.
    size_t objects = world.ObjectCount();

    Go(Screen::FriendsScreen);
    Go(Screen::NewsScreen);
    EXPECT_EQ(manager->PreviousScreen(), Screen::FriendsScreen);
    EXPECT_TRUE(IsLoaded(Screen::FriendsScreen));
    EXPECT_FALSE(manager->IsReady()) << "a screen waits for the player";
    EXPECT_TRUE(manager->IsIdle());
    // The stack prints class names, and both entries are ProbeScreens: HomeScreen and
    // FriendsScreen.
    EXPECT_EQ(manager->PrintBackStack(), "ProbeScreen;ProbeScreen;");

    EXPECT_EQ(manager->OnBackButton(), Answer::HandledByNavigationStack);
    Settle();
    EXPECT_EQ(Current(), "FriendsScreen");
    EXPECT_FALSE(IsLoaded(Screen::NewsScreen));
    EXPECT_EQ(manager->OnBackButton(), Answer::HandledByNavigationStack);
    Settle();
    EXPECT_EQ(Current(), "HomeScreen");
    // With nothing left to return to, the manager passes the button on instead of handling it.
    EXPECT_EQ(manager->OnBackButton(), Answer::LetGameStateHandle);
    EXPECT_TRUE(manager->IsReady());
    EXPECT_EQ(world.ObjectCount(), objects);
}

// The screen is still switched off when it fills its lists for the first time.
TEST_F(UIManagerTest, WhatAListCopiesIsSwitchedOnWithTheScreen) {
    Write("NewsScreen", "<column><GridList prefab='#row'/><row id='row'><particles/></row></column>");
    GridList* list = nullptr;
    ProbeScreen::onCall = [&](const std::string& call) {
        if (call != "NewsScreen.Enter") return;
        list = manager->CurrentScreen()->GetObject().FindAllBelow<GridList>().at(0).Find();
        list->HideAllEntries();
        list->GetOrCreateNextItem<Rectangle>()->GetObject().SetActive(true);
    };
    Go(Screen::NewsScreen);
    EXPECT_TRUE(list->Get<Rectangle>(0)->GetObject().FindAllBelow<CanvasParticles>().at(0)->IsOn());
}

TEST_F(UIManagerTest, ASetLoadDoesNotWaitForScreensOnTheWayBack) {
    // SquadScreen stays loaded behind NewsScreen for the way back. That keeps IsReady false, but
    // the end of a set load must not depend on it.
    Go(Screen::SquadScreen);
    Go(Screen::NewsScreen);
    bool isDone = false;
    manager->LoadScreenSet(UIManager::frontEndScreenSet, [&] { isDone = true; });
    Settle();
    EXPECT_TRUE(isDone);
}

TEST_F(UIManagerTest, AReloadDropsWhoWaits) {
    int reloads = 0;
    uiServices.reloadCount = [&] { return reloads; };
    bool isDone = false;
    manager->LoadScreenSet(UIManager::frontEndScreenSet, [&] { isDone = true; });
    // The count rises while the load is under way: the scenes still arrive, but the callback given
    // before the reload is dropped.
    reloads++;
    Settle();
    EXPECT_TRUE(IsLoaded(Screen::HomeScreen));
    EXPECT_FALSE(isDone);
}

TEST_F(UIManagerTest, AChangeRunsInOrderAndCanBeHeldBack) {
    Go(Screen::HomeScreen);
    ProbeScreen::calls.clear();
    auto note = [](const char* what) {
        return [what](ProbeScreen&) { ProbeScreen::calls += std::string(what) + " "; };
    };
    Go(Screen::SquadScreen);
    manager->ChangeScreen<ProbeScreen>(true, note("before"), note("after"));
    // The first two entries stem from Go. The action before runs while the old screen has not yet
    // left, the action after once the new one has been entered.
    EXPECT_EQ(ProbeScreen::calls,
              "HomeScreen.Exit SquadScreen.Enter before SquadScreen.Exit HomeScreen.Enter after ");

    ProbeScreen::holdsChange = true;
    // A held change leaves the current screen in place until heldChange is called.
    Go(Screen::NewsScreen);
    EXPECT_EQ(Current(), "HomeScreen");
    ProbeScreen::holdsChange = false;
    ProbeScreen::heldChange();
    EXPECT_EQ(Current(), "NewsScreen");

    // A change that was held back is repeated as a whole, with its actions before and after.
    ProbeScreen::holdsChange = true;
    ProbeScreen::calls.clear();
    manager->ChangeScreen<ProbeScreen>(true, note("before"), note("after"));
    ProbeScreen::holdsChange = false;
    ProbeScreen::heldChange();
    // The first before and after belong to the held attempt, which runs both with no Exit or Enter
    // between them. The repeat then goes through the full order.
    EXPECT_EQ(ProbeScreen::calls, "before after before NewsScreen.Exit HomeScreen.Enter after ");
}

TEST_F(UIManagerTest, ARefreshLeavesNoTraceWhereverItLeads) {
    Go(Screen::HomeScreen);
    Go(Screen::SquadScreen);
    ProbeScreen::calls.clear();
    manager->RefreshCurrentScreen(true);
    EXPECT_EQ(ProbeScreen::calls, "SquadScreen.Exit SquadScreen.Enter ");
    EXPECT_EQ(Drawn(), "SquadScreen ");

    // The screen's own handler changes to another screen in the middle of the refresh.
    for (const char* moment : {"SquadScreen.Enter", "SquadScreen.Exit"}) {
        // Go comes before onCall is set, so that its own Enter does not trigger the change. In the
        // second turn it also leads back from HomeScreen.
        Go(Screen::SquadScreen);
        ProbeScreen::onCall = [&](const std::string& call) {
            if (call != moment) return;
            ProbeScreen::onCall = nullptr;
            manager->ChangeScreen(Screen::HomeScreen, true);
        };
        manager->RefreshCurrentScreen(true);
        Settle();
        EXPECT_EQ(Drawn(), "HomeScreen ") << moment;
    }

    // Behind a dialog that covers the screen, the refresh waits.
    auto* cover = manager->dialogBoxManager->GetDialog<CoverDialogBox>();
    cover->Show();
    ProbeScreen::calls.clear();
    manager->RefreshCurrentScreen(true);
    EXPECT_EQ(ProbeScreen::calls, "");
    cover->Hide();
    EXPECT_EQ(ProbeScreen::calls, "HomeScreen.Exit HomeScreen.Enter ");
}

TEST_F(UIManagerTest, TwoRequestsForOneScreenOrDialogMakeOne) {
    // Both requests are made before Settle, so the second one meets a load that is still running.
    manager->ChangeScreen(Screen::SquadScreen, true);
    manager->ChangeScreen(Screen::SquadScreen, true);
    std::vector<PlainDialogBox*> answers;
    for (int i = 0; i < 2; i++)
        manager->dialogBoxManager->LoadDialogAsync<PlainDialogBox>(
            [&](PlainDialogBox* dialog) { answers.push_back(dialog); }, false);
    Settle();
    auto isSquad = [](auto& scene) { return scene->Name() == "SquadScreen"; };
    EXPECT_EQ(std::count_if(world.Scenes().begin(), world.Scenes().end(), isSquad), 1);
    ASSERT_EQ(answers.size(), 2u);
    // Both callers get an answer, and it is the same dialog.
    EXPECT_TRUE(answers[0] && answers[0] == answers[1]);
}

TEST_F(UIManagerTest, DialogsAreKeptAndLieInTheirOrder) {
    UIDialogBoxManager& dialogs = *manager->dialogBoxManager;
    // The dialogs are asked for in the reverse of their order, so that the sibling order checked
    // below comes from the child index and not from the time of loading.
    auto* cover = dialogs.GetDialog<CoverDialogBox>(); // child index 2000
    auto* plain = dialogs.GetDialog<PlainDialogBox>(); // child index 1000
    EXPECT_EQ(dialogs.GetDialog<CoverDialogBox>(), cover);
    EXPECT_EQ(dialogs.GetDialog("PlainDialogBox"), plain);
    EXPECT_EQ(dialogs.GetDialog("NoSuchDialogBox"), nullptr);
    EXPECT_LT(plain->GetObject().SiblingIndex(), cover->GetObject().SiblingIndex());
    EXPECT_FALSE(plain->IsShown());

    std::vector<std::string> sounds;
    uiServices.playSound = [&](std::string_view sound) { sounds.emplace_back(sound); };
    plain->Show();
    // From here on a sound counts as playing, and the cover opens without starting a second one.
    uiServices.isSoundPlaying = [](std::string_view) { return true; };
    cover->Show();
    EXPECT_EQ(sounds, std::vector<std::string>{"ScreenTransition"});
    EXPECT_FALSE(manager->CurrentScreen()->IsVisible());
    dialogs.CloseAll();
    EXPECT_TRUE(manager->CurrentScreen()->IsVisible());
    EXPECT_FALSE(dialogs.IsShowingAnyDialog(false));
}

TEST_F(UIManagerTest, ContentKeepsClearOfTheNotch) {
    uiServices.isNotchTested = [] { return true; };
    const struct {
        glm::vec2 screen;
        glm::vec2 low, high;
    } cases[] = {{{1080, 2340}, {0, 0}, {1, 2240 / 2340.0f}}, {{2340, 1080}, {0, 0}, {1080 / 2340.0f, 1}}};
    const auto& content = manager->CurrentScreen()->GetObject().Child(0).Get<Rectangle>();
    for (auto& [screen, low, high] : cases) {
        // The area starts at 60 and is 2180 high, so it ends at 2240. On 1080 x 2340 the upper
        // anchor is 2240 / 2340, while the lower one stays at 0 despite the 60. On 2340 x 1080 the
        // width gives 1080 / 2340, and 2240 / 1080 is cut to 1.
        UIManager::safeArea = {0, 60, 1080, 2180};
        Canvas::SetScreen(screen);
        Frame();
        EXPECT_EQ(content.AnchorMin(), low) << screen.x;
        EXPECT_EQ(content.AnchorMax(), high) << screen.x;
    }
    // The screen size is static and would carry over to other tests.
    Canvas::SetScreen({1080, 1920});
}

TEST_F(UIManagerTest, AMissingScreenIsToldAndLeavesTheOldOne) {
    Go(Screen::HomeScreen);
    Go(Screen::TitleScreen);
    EXPECT_EQ(Current(), "HomeScreen");
    EXPECT_THAT(
        log, testing::ElementsAre(testing::HasSubstr("Attempting to load a non-existent screen TitleScreen"),
                                  testing::HasSubstr("Could not find screen UIScreen")));
}

// Whatever the player and the screens do, in any order: nothing fails, exactly one screen is drawn, and
// nothing of the others is left.
TEST_F(UIManagerTest, RandomWalk) {
    // The fixed seed and the plain remainder give the same numbers with each standard library, so
    // a failing walk can be repeated.
    std::mt19937 random(20260101);
    auto pick = [&](int count) { return static_cast<int>(random() % static_cast<unsigned>(count)); };
    constexpr Screen screens[] = {Screen::HomeScreen,    Screen::SquadScreen, Screen::CompetitionScreen,
                                  Screen::StoreScreen,   Screen::NewsScreen,  Screen::FriendsScreen,
                                  Screen::LegendsScreen, Screen::LegalScreen};
    auto change = [&] { manager->ChangeScreen(screens[pick(std::size(screens))], pick(4) > 0); };
    auto dialog = [&]() -> UIDialogBox& {
        if (pick(2)) return *manager->dialogBoxManager->GetDialog<CoverDialogBox>();
        return *manager->dialogBoxManager->GetDialog<PlainDialogBox>();
    };
    int depth = 0;
    auto act = [&] {
        switch (pick(12)) {
        case 0:
        case 1:
        case 2:
            return change();
        case 3:
        case 4:
            if (manager->CurrentScreen()) uiServices.onBackButton();
            return;
        case 5:
            return manager->RefreshCurrentScreen(pick(2));
        case 6:
            return dialog().Show();
        case 7:
            return dialog().Hide();
        case 8:
            return manager->LoadScreenSet(UIManager::frontEndScreenSet);
        case 9:
            return manager->UnloadScreenSet(UIManager::frontEndScreenSet, change);
        case 10:
            // The change is taken out before it is called, because the call may hold back another
            // one, which must neither be lost nor mixed up with this one.
            if (ProbeScreen::heldChange) std::exchange(ProbeScreen::heldChange, nullptr)();
            return;
        default:
            ProbeScreen::holdsChange = pick(5) == 0;
        }
    };
    // Also from inside the screens' own handlers.
    ProbeScreen::onCall = [&](const std::string&) {
        // One handler call in eight acts, and no more than four of them nest, since acting can
        // call handlers again.
        if (pick(8) || depth > 3) return;
        depth++;
        act();
        depth--;
    };

    // LONG_RUNS only has to be set; its value does not matter.
    const int steps = std::getenv("LONG_RUNS") ? 10'000 : 500;
    size_t objects = 0;
    for (int step = 1; step <= steps; step++) {
        act();
        Frame(pick(4));
        if (step % 50) continue;
        // Every 50 steps the walk is brought to a known state: no handler acts, no change is held,
        // the dialogs are closed, the set is loaded and HomeScreen has nothing behind it. Only
        // then can object counts from different rounds be compared. The handler is put back after
        // the checks.
        auto onCall = std::exchange(ProbeScreen::onCall, nullptr);
        ProbeScreen::holdsChange = false;
        ProbeScreen::heldChange = nullptr;
        Frame(20);
        manager->dialogBoxManager->CloseAll();
        manager->LoadScreenSet(UIManager::frontEndScreenSet);
        Settle();
        Go(Screen::HomeScreen, false);
        manager->ClearNavigationStack();
        Settle();
        ASSERT_EQ(Drawn(), "HomeScreen ") << "after " << step;
        ASSERT_TRUE(manager->IsReady()) << "after " << step;
        // The count from step 100 is the measure for the checks at 150, 200 and so on.
        if (step >= 100 && !objects) objects = world.ObjectCount(); // the dialogs exist by then
        std::string scenes;
        for (auto& scene : world.Scenes())
            scenes += scene->Name() + " ";
        ASSERT_TRUE(!objects || world.ObjectCount() == objects) << "after " << step << ": " << scenes;
        ASSERT_THAT(log, testing::IsEmpty()) << "after " << step;
        ProbeScreen::onCall = onCall;
    }
}
