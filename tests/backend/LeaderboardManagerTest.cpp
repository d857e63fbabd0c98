#include "backend/LeaderboardManager.h"

#include "backend/PlayfabAccountManager.h"
#include "career/NotificationsManager.h"
#include "tests/app/AppFixture.h"
#include "ui/framework/Screens.h"

namespace {

class LeaderboardManagerTest : public AppFixture {
protected:
    LeaderboardManagerTest() {
        backend.onGetLeaderboard = [this](const GetLeaderboardRequest& request) { return Answer(request); };
    }

    // The user is third among those with 80 points, and was 30th of 150 last week.
    GetLeaderboardResult Answer(const GetLeaderboardRequest& inRequest) {
        const std::string& user = app->playfabAccountManager->clientPlayfabID;
        GetLeaderboardResult result{.version = 7};
        if (inRequest.version)
            result.leaderboard = {{.playfabID = user,
                                   .position = inRequest.aroundPlayfabID->empty() ? 29 : 150,
                                   .statValue = lastValue}};
        else if (inRequest.aroundPlayfabID)
            result.leaderboard = {{.playfabID = user, .position = 3, .statValue = 80}};
        else
            for (auto [id, value] :
                 {std::pair<std::string, int32_t>("A", 90), {"B", 80}, {"C", 80}, {user, 80}, {"D", 70}})
                result.leaderboard.push_back({.playfabID = id,
                                              .position = static_cast<int32_t>(result.leaderboard.size()),
                                              .statValue = value});
        if (failing == inRequest.statisticName) throw PlayFabError{PlayFabErrorCode::OverLimit};
        return result;
    }

    std::string failing;
    int32_t lastValue = 60; // the user's value in the week that has ended
};

TEST_F(LeaderboardManagerTest, TheUserLeadsHisEqualsAndHisPlaceIsRewarded) {
    Start();
    ASSERT_TRUE(RunTo(UIManager::Screen::HomeScreen));
    LeaderboardManager& manager = *Game::instance->leaderboardManager;
    ASSERT_TRUE(RunUntil([&] { return !manager.IsRunning(); }));

    const std::string& user = app->playfabAccountManager->clientPlayfabID;
    std::vector<std::string> order;
    for (const LeaderboardTableEntry& entry : *manager.tables.fansEntries) {
        EXPECT_EQ(entry.position, static_cast<int32_t>(order.size()));
        order.push_back(entry.playfabID);
    }
    EXPECT_THAT(order, testing::ElementsAre("A", user, "B", "C", "D"));
    EXPECT_EQ(manager.tables.GetPreviousLeaderboardPosition(LeaderboardRewardType::ReputationWeekly), 20);
    EXPECT_TRUE(manager.IsWeeklyRewardAvailable());
    NotificationsManager& badges = *Game::instance->notificationsManager;
    EXPECT_TRUE(RunUntil([&] {
        badges.RefreshNotifications(nullptr, nullptr);
        return badges.HasNotification(NotificationsManager::Notification::LeaderboardRewardToCollect);
    }));

    // When one leaderboard fails, the fetch ends, and the next fetch starts from the beginning.
    std::vector<bool> results;
    auto fetch = [&] { manager.GetLeaderboardsAsync([&](bool isFetched) { results.push_back(isFetched); }); };
    failing = "Fans";
    fetch();
    fetch();
    ASSERT_TRUE(RunUntil([&] { return !manager.IsRunning(); }));
    failing.clear();
    fetch();
    ASSERT_TRUE(RunUntil([&] { return !manager.IsRunning(); }));
    EXPECT_THAT(results, testing::ElementsAre(false, false, true));

    // When a week ends while the game is open, the new one is fetched by itself. A reward from the week
    // before that wasn't collected is lost.
    lastValue = 0;
    Clock::Pass(TimeSpan::Days(1).TotalSeconds());
    EXPECT_TRUE(RunUntil([&] { return manager.IsRunning(); }));
    EXPECT_TRUE(RunUntil([&] { return !manager.IsWeeklyRewardAvailable(); }));
}

}
