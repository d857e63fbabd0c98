/*
 * Runs the advert flow inside a whole game, from the request through loading and showing to the
 * reward, against a fake advert service. The fixture brings the game to the home screen with the
 * conditions for adverts between matches met, and its view clicks and closes each advert at once.
 * The tests then vary how the service behaves, which condition fails and how many adverts were
 * watched. Requests finish over several frames, so results are checked only after frames have run.
 */
#include "economy/AdvertisementManager.h"
#include "backend/PlayfabAccountManager.h"
#include "backend/SaveData.h"
#include "career/TutorialManager.h"
#include "club/Team.h"
#include "economy/AdvertPlacement.h"
#include "economy/StoreUserData.h"
#include "net/online/NetworkManager.h"
#include "platform/base/Preferences.h"
#include "tests/app/AppFixture.h"
#include "ui/framework/AudioBehaviour.h"
#include "ui/framework/Screens.h"

using Behaviour = AdvertKit::Behaviour;
using Sound = AudioManager::Sound;

namespace {

// Adverts between matches are switched on.
class AdvertisementManagerTest : public AppFixture {
protected:
    AdvertisementManagerTest() {
        // Has to be set before the game starts.
        SwitchFeatures({{"InterstitialAdsAndroid", true}});
        Start();
        EXPECT_TRUE(RunTo(UIManager::Screen::HomeScreen));
        Game::instance->tutorialManager->SetBranchComplete(TutorialManager::mainTutorialFlow);
        Preferences::SetInt("TARGETED_ADS_NOTICE_VERSION", 1);
        // Stands in for the advert on screen. Both callbacks run before the view returns, so
        // nothing stays open between requests.
        AdvertKit::Get().view = [this](AdvertKit::Format, const AdvertKit::Viewer& viewer) {
            shown++;
            viewer.onClicked();
            viewer.onClosed(true);
        };
        PlayerProfileModel& profile = app->playfabAccountManager->playerProfile.emplace();
        profile.created = Clock::DeviceUtcNow();
        // An empty code counts as unknown, but one known code among them is enough.
        profile.countryCodes = {"", "GB"};
        app->networkManager->SetMatchType(MatchType::CareerLeagueMatch);
    }

    // Not a pure question: the first call in a new game starts a waiting period and says no. Tests
    // therefore call it once before they expect a yes.
    bool CanWatch() {
        return app->advertisementManager->CanWatchInterstitialAdd(
            AdvertisementManager::AdLocation::PostMatch);
    }
    void Watch() {
        app->advertisementManager->RequestAdvert(AdvertisementManager::AdPlacementType::MatchInterstitial,
                                                 nullptr, -1);
        // Gives loading, showing and closing the frames they need, so that the advert is over when
        // this returns.
        Frame(20);
    }

    int shown = 0;
};

}

// Whatever the advert service does, the game goes on, and a player who has watched an advert gets the reward.
TEST_F(AdvertisementManagerTest, AnAdvertPaysForWhoWatchedItHoweverItsServiceBehaves) {
    std::vector<std::string> steps;
    // The third entry of a report's payload holds the name of the step.
    Subscription reports = AdvertPlacement::onReport.Listen(
        [&](const AdvertPlacement::Report& report) { steps.push_back(report.payload.at(2).second); });
    using Steps = std::vector<std::string>;
    // Whole lists are compared, so a step that is missing, doubled or out of order fails. The
    // first case is repeated at the end to show that the failures in between leave nothing behind
    // that would stop a normal advert.
    const struct {
        Behaviour behaviour;
        int rewards;
        Steps steps;
    } cases[] = {
        {Behaviour::Shows,
         1,
         {"start_load", "end_load_success", "show", "click", "reward_trigger", "dismiss"}},
        {Behaviour::HasNone, 0, {"start_load", "end_load_failure"}},
        {Behaviour::FailsToLoad, 0, {"start_load", "end_load_failure"}},
        {Behaviour::FailsToShow, 0, {"start_load", "end_load_success", "unavailable"}},
        {Behaviour::ClosesEarly, 0, {"start_load", "end_load_success", "show", "click", "dismiss"}},
        {Behaviour::RewardsAfterClosing,
         1,
         {"start_load", "end_load_success", "show", "click", "dismiss", "reward_trigger"}},
        {Behaviour::Shows,
         1,
         {"start_load", "end_load_success", "show", "click", "reward_trigger", "dismiss"}},
    };
    for (auto& row : cases) {
        SCOPED_TRACE(NameOf(row.behaviour));
        Preferences::SetInt("Adverts", Number(row.behaviour));
        // The listener appends through all rows, so each one has to start with an empty list.
        steps.clear();
        int rewards = 0;
        app->advertisementManager->RequestAdvert(
            AdvertisementManager::AdPlacementType::RushStadium, [&] { rewards++; }, -1);
        Frame(20);
        EXPECT_EQ(rewards, row.rewards);
        EXPECT_EQ(steps, row.steps);
        // A sound must be able to play after the advert, however it ended. It is stopped again so
        // that the next row can't pass on a sound that is still playing from this one.
        AudioManager::Get().Play(Sound::MoneyGain, 0);
        EXPECT_TRUE(AudioManager::Get().GetSound(Sound::MoneyGain)->IsPlaying()) << "heard again";
        AudioManager::Get().Stop(Sound::MoneyGain);
    }
    EXPECT_EQ(AdvertKit::Get().user.consent, false) << "he hasn't agreed to adverts that are chosen for him";
}

TEST_F(AdvertisementManagerTest, AnAdvertThatAReloadTakesAwayBlocksNoOther) {
    auto watch = [this] {
        // Never calls back, so the advert is still open when the reload comes. The second one is
        // counted only if the first no longer blocks it.
        AdvertKit::Get().view = [this](AdvertKit::Format, const AdvertKit::Viewer&) { shown++; };
        app->advertisementManager->RequestAdvert(AdvertisementManager::AdPlacementType::RushStadium, nullptr,
                                                 -1);
        Frame(20);
    };
    watch();
    ASSERT_TRUE(app->TryReloadGame());
    ASSERT_TRUE(RunTo(UIManager::Screen::HomeScreen));
    watch();
    EXPECT_EQ(shown, 2);
}

TEST_F(AdvertisementManagerTest, OnlyWhereEveryGateIsOpen) {
    EXPECT_FALSE(CanWatch()) << "the first check begins the days without";
    ASSERT_TRUE(CanWatch());
    // A reference to the optional itself, so that a gate can empty it and the loop can fill it
    // again from the copy.
    auto& profile = app->playfabAccountManager->playerProfile;
    auto& store = *BaseGameManager::GetTeam().data->storeUserData;
    const PlayerProfileModel there = *profile;
    const struct {
        const char* name;
        std::function<void()> close;
    } gates[] = {
        {"the country isn't known", [&] { profile->countryCodes = {""}; }},
        {"nor the account", [&] { profile.reset(); }},
        {"the club has bought a bundle", [&] { store.disableInterstitialAds = true; }},
        {"another kind of match",
         [&] { app->networkManager->SetMatchType(MatchType::FriendlyMatch, "somebody"); }},
    };
    // Closes one gate at a time while the others stay open. The yes after reopening shows that the
    // refusal came from that gate alone, and that the next row starts from a clean state.
    for (auto& gate : gates) {
        SCOPED_TRACE(gate.name);
        gate.close();
        EXPECT_FALSE(CanWatch());
        profile = there;
        store.disableInterstitialAds = false;
        app->networkManager->SetMatchType(MatchType::CareerLeagueMatch);
        EXPECT_TRUE(CanWatch());
    }
    // All gates are open again here, so it is the place before the match that is refused.
    EXPECT_FALSE(
        app->advertisementManager->CanWatchInterstitialAdd(AdvertisementManager::AdLocation::PreMatch));
}

TEST_F(AdvertisementManagerTest, AfterFiveThereIsADayWithout) {
    // Uses up the first check, which says no, so the answer doesn't matter here.
    CanWatch();
    for (int i = 1; i <= 5; i++) {
        EXPECT_TRUE(CanWatch());
        Watch();
        EXPECT_EQ(shown, i);
    }
    // Five adverts were watched, so the sixth is refused until a day has passed. After that the
    // count no longer stands in the way.
    EXPECT_FALSE(CanWatch());
    Wait(TimeSpan::Days(1));
    EXPECT_TRUE(CanWatch());
    // An advert that can't be loaded must not keep the player waiting.
    Preferences::SetInt("Adverts", Number(Behaviour::FailsToLoad));
    Watch();
    EXPECT_FALSE(UIManager::instance->dialogBoxManager->IsShowingAnyDialog(false));
}
