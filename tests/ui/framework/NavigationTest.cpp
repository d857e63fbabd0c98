/*
 * Runs the navigation bars and the flying coins on screens of the UI manager, with the fixture
 * answering for the state of the game and its balances. Screens shape the bars through their
 * navigation options, taps on tabs lead to screens, and the money counters in the top bar follow
 * both the coins and the balance. Tests step frames by hand, as taps, flights and counting take
 * time to finish.
 */
#include "platform/ui/Animator.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "platform/ui/Toggle.h"
#include "tests/ui/ScreenFixture.h"
#include "ui/framework/UIBottomBar.h"
#include "ui/framework/UICurrencyWidget.h"
#include "ui/framework/UINavigation.h"
#include "ui/framework/UIParticleWidget.h"
#include "ui/framework/UITopBar.h"

// Provided by the sanitizer; null in builds without it.
extern "C" __attribute__((weak)) int
__sanitizer_install_malloc_and_free_hooks(void (*onMalloc)(const volatile void*, size_t),
                                          void (*onFree)(const volatile void*));

namespace {

// The bars of a running career.
class NavigationTest : public ScreenFixture {
protected:
    NavigationTest() {
        // Set before the first screen opens, as the bars show what these answer. Balances are
        // looked up at each call, so a test can change them as it goes.
        uiServices.isGameActive = [] { return true; };
        uiServices.gameState = [] { return GameStateKind::FrontendState; };
        uiServices.balance = [this](Currency currency) { return balances[currency]; };
        balances[Currency::Money] = 4'820'000;
        balances[Currency::Influence] = 1'240;
        Go(Screen::HomeScreen);
        bottom = manager->navigation->bottomBar.Find();
        top = manager->navigation->topBar.Find();
    }

    Toggle& Tab(Screen inScreen) { return *bottom->GetMenuOptionToggle(inScreen); }
    std::string Shown(const Required<UICurrencyWidget>& inCounter) { return inCounter->valueLabel->Text(); }
    // Changes the options of the screen that is already open; the refresh makes the bars take them
    // on.
    void Enter(const UINavigationScreenOptions& inOptions) {
        manager->CurrentScreen()->navigationOptions = inOptions;
        manager->RefreshCurrentScreen(true);
    }

    std::map<Currency, int32_t> balances;
    UIBottomBar* bottom;
    UITopBar* top;
};

}

TEST_F(NavigationTest, TabsLeadAndFollow) {
    EXPECT_TRUE(Tab(Screen::HomeScreen).Value());
    Tab(Screen::SquadScreen).PointerClicked({});
    Settle();
    EXPECT_EQ(Current(), "SquadScreen");
    EXPECT_FALSE(manager->HasBackstack()) << "a tab begins anew";

    // A screen that was reached without its tab.
    Go(Screen::NewsScreen);
    EXPECT_TRUE(manager->HasBackstack());
    Go(Screen::HomeScreen);
    EXPECT_TRUE(Tab(Screen::HomeScreen).Value() && !Tab(Screen::SquadScreen).Value());
    EXPECT_FALSE(manager->HasBackstack());

    // A tab with two screens steps through them.
    bottom->navigationScreens[1].screens = {Screen::SquadScreen, Screen::NewsScreen};
    // Each tap takes the next screen of the tab, and after the last the first comes again.
    for (const char* expected : {"SquadScreen", "NewsScreen", "SquadScreen"}) {
        Tab(Screen::SquadScreen).PointerClicked({});
        Settle();
        EXPECT_EQ(Current(), expected);
    }
    // During a match the tabs lead nowhere: the store is tapped and the squad stays.
    uiServices.gameState = [] { return GameStateKind::MatchSimulationState; };
    Tab(Screen::StoreScreen).PointerClicked({});
    Settle();
    EXPECT_EQ(Current(), "SquadScreen");
}

TEST_F(NavigationTest, ScreensSayWhatTheBarsShow) {
    UINavigationScreenOptions options;
    options.showsContinueButton = true;
    options.continueLabel = UINavigationScreenOptions::ContinueLabel::PlayMatch;
    Enter(options);
    EXPECT_TRUE(bottom->continueButtonContainer->IsActive());
    EXPECT_FALSE(bottom->backButton->IsInteractable()) << "there is no way back";
    EXPECT_EQ(Shown(top->financesWidget), "4,820,000");

    // Right after a change a second tap must not hit the next screen.
    EXPECT_TRUE(bottom->bottomBarInputBlocker->IsActive());
    Frame(8);
    EXPECT_FALSE(bottom->bottomBarInputBlocker->IsActive());

    options.mode = UINavigation::Mode::ShowTopBar;
    options.backgroundType = UIManager::BackgroundType::Frontend;
    Enter(options);
    EXPECT_TRUE(top->GetObject().IsActive() && !bottom->GetObject().IsActive());
    EXPECT_TRUE(manager->backgrounContainers[0]->IsActive());

    // Each state of the game can have its own navigation options.
    UINavigationScreenOptions inMatch;
    inMatch.navigationOptionsState = GameStateKind::MatchSimulationState;
    inMatch.mode = UINavigation::Mode::Hidden;
    manager->CurrentScreen()->navigationOptionsList = {inMatch};
    // In this state the entry of the list wins over navigationOptions, which still ask for the top
    // bar.
    uiServices.gameState = [] { return GameStateKind::MatchSimulationState; };
    manager->RefreshCurrentScreen(true);
    EXPECT_FALSE(top->GetObject().IsActive() || bottom->GetObject().IsActive());
}

TEST_F(NavigationTest, MoneyFliesIntoItsCounter) {
    auto& particles = *manager->navigation->particleWidget;
    auto flying = [&] {
        int count = 0;
        for (int32_t i = 0; i < particles.gridlist->ItemCount(); i++)
            count += particles.gridlist->Get<Object>(i)->IsActive();
        return count;
    };
    int done = 0;
    // Starts the flight before the balance goes up. One gain adds one to done, however many coins
    // fly for it.
    auto gain = [&](int32_t amount, Currency currency) {
        particles.TriggerMoney(amount, currency, nullptr, 0, [&] { done++; });
        balances[currency] += amount;
    };
    gain(25'000, Currency::Money);
    Frame(10);
    EXPECT_GT(flying(), 5);
    Frame(200);
    EXPECT_EQ(done, 1);
    EXPECT_EQ(flying(), 0);
    EXPECT_EQ(Shown(top->financesWidget), "4,845,000");

    // More flying coins than before, and all at once.
    for (int i = 0; i < 4; i++)
        gain(1'000, Currency::Influence);
    // 1,240 and four times 1,000 make 5,240, and done reaches 5 with the one from before.
    Frame(30);
    particles.CompletePending();
    Frame(3);
    EXPECT_EQ(done, 5);
    EXPECT_EQ(flying(), 0);
    EXPECT_EQ(Shown(top->influenceWidget), "5,240");

    // Something is bought while the gain still flies.
    gain(10'000, Currency::Money);
    Frame(5);
    // 4,845,000 + 10,000 - 800,000 = 4,055,000: coins that land after the purchase must not bring
    // back the old balance. OnMoneySpent takes the new balance, not the price.
    balances[Currency::Money] -= 800'000;
    top->financesWidget->OnMoneySpent(balances[Currency::Money]);
    Frame(200);
    EXPECT_EQ(Shown(top->financesWidget), "4,055,000");

    // More comes while the first coins still fly.
    gain(10'000, Currency::Money);
    Frame(10);
    particles.CompletePending();
    gain(10'000, Currency::Money);
    // The numbers are compared as text, which works here since those from 4,055,000 to 4,075,000
    // are equally long.
    std::string last = "4,055,000";
    for (int i = 0; i < 200; i++) {
        Frame();
        EXPECT_GE(Shown(top->financesWidget), last) << "the number never falls";
        last = Shown(top->financesWidget);
    }
    EXPECT_EQ(last, "4,075,000");
    // The bar is refreshed meanwhile.
    gain(10'000, Currency::Money);
    Frame(10);
    // After the refresh the counter shows the full balance at once, so coins that land later must
    // not be added again.
    manager->RefreshCurrentScreen(true);
    for (int i = 0; i < 200; i++) {
        Frame();
        ASSERT_EQ(Shown(top->financesWidget), "4,085,000");
    }

    // The number of particles depends on the currency and is not in proportion to the amount:
    // about four times the money gives five times the coins, and 2 CareerXP give 25.
    const struct {
        Currency currency;
        int32_t amount;
        int count;
    } cases[] = {{Currency::Money, 24'999, 10}, {Currency::Money, 100'000, 50}, {Currency::CareerXP, 2, 25}};
    for (auto& [currency, amount, count] : cases) {
        int arrived = 0;
        // Each particle that arrives asks whether a sound is playing, so the question is used to
        // count them. The old answer must come back, as the new one refers to a local of this
        // loop.
        auto sound = uiServices.isSoundPlaying;
        uiServices.isSoundPlaying = [&](std::string_view) {
            arrived++;
            return true;
        };
        particles.TriggerMoney(amount, currency);
        particles.CompletePending();
        Frame(3);
        EXPECT_EQ(arrived, count) << NameOf(currency) << " " << amount;
        uiServices.isSoundPlaying = sound;
    }
}

TEST_F(NavigationTest, MoneySpentCountsDownToTheLastOrder) {
    Frame(30);
    top->financesWidget->OnMoneySpent(4'000'000);
    Frame(12);
    std::string between = Shown(top->financesWidget);
    EXPECT_NE(between, "4,820,000");
    // A new order during the countdown replaces its goal, and the count ends there.
    top->financesWidget->OnMoneySpent(1'000'000);
    Frame(30);
    EXPECT_EQ(Shown(top->financesWidget), "1,000,000");

    // With the bar hidden there is no countdown to wait for: the number is right without a single
    // frame.
    top->SetActive(false);
    top->financesWidget->OnMoneySpent(500);
    EXPECT_EQ(Shown(top->financesWidget), "500");
}

namespace {

// Kept outside the test because the hook is a plain function pointer, so its lambda cannot capture
// a local.
size_t allocations = 0;

}

TEST_F(NavigationTest, AnIdleScreenCostsNoLayoutAndNoAllocation) {
    Frame(100); // all has come to rest
    size_t layouts = Rectangle::LayoutCount();
    // In a build without the hooks allocations stays 0, and the layouts alone decide.
    if (__sanitizer_install_malloc_and_free_hooks) {
        __sanitizer_install_malloc_and_free_hooks([](const volatile void*, size_t) { allocations++; },
                                                  [](const volatile void*) {});
        // A trial allocation shows that the hook works, as a count of 0 would otherwise prove
        // nothing.
        delete new int;
        EXPECT_GT(allocations, 0u) << "they are counted";
        allocations = 0;
    }
    Frame(60);
    EXPECT_EQ(allocations, 0u);
    EXPECT_EQ(Rectangle::LayoutCount(), layouts);
}
