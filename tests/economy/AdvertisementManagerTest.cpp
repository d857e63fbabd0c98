#include "economy/AdvertisementManager.h"
#include "economy/AdvertPlacement.h"
#include "platform/base/Preferences.h"
#include "tests/app/AppFixture.h"

using Behaviour = AdvertKit::Behaviour;

// Whatever a service does, the game goes on, and who has watched an advert gets his reward.
TEST_F(AppFixture, AnAdvertPaysForWhoWatchedItHoweverItsServiceBehaves) {
    Start();
    ASSERT_TRUE(RunTo(UIManager::Screen::HomeScreen));
    Preferences::SetInt("TARGETED_ADS_NOTICE_VERSION", 1);
    AdvertKit::Get().view = [](AdvertKit::Format, std::function<void(bool)> onClosed) { onClosed(true); };
    std::vector<std::string> steps;
    Subscription reports = AdvertPlacement::onReport.Listen(
        [&](const AdvertPlacement::Report& report) { steps.push_back(report.payload.at("step")); });
    using Steps = std::vector<std::string>;
    const struct {
        Behaviour behaviour;
        int rewards;
        Steps steps;
    } cases[] = {
        {Behaviour::Shows, 1, {"start_load", "end_load_success", "show", "reward_trigger", "dismiss"}},
        {Behaviour::HasNone, 0, {"start_load", "end_load_failure"}},
        {Behaviour::FailsToLoad, 0, {"start_load", "end_load_failure"}},
        {Behaviour::FailsToShow, 0, {"start_load", "end_load_success", "unavailable"}},
        {Behaviour::ClosesEarly, 0, {"start_load", "end_load_success", "show", "dismiss"}},
        {Behaviour::RewardsAfterClosing,
         1,
         {"start_load", "end_load_success", "show", "dismiss", "reward_trigger"}},
        {Behaviour::Shows, 1, {"start_load", "end_load_success", "show", "reward_trigger", "dismiss"}},
    };
    for (auto& row : cases) {
        SCOPED_TRACE(NameOf(row.behaviour));
        Preferences::SetInt("Adverts", Number(row.behaviour));
        steps.clear();
        int rewards = 0;
        app->advertisementManager->RequestAdvert(
            AdvertisementManager::AdPlacementType::RushStadium, [&] { rewards++; }, -1);
        Frame(20);
        EXPECT_EQ(rewards, row.rewards);
        EXPECT_EQ(steps, row.steps);
    }
}
