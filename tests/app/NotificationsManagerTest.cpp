/*
 * Checks the badges that tell the player what is waiting in the club. The tests change the saved
 * data of the career directly, let the manager count again and compare the number for one kind of
 * notification. The last test looks at the home screen, which shows a single notification even
 * when several are due.
 */
#include "career/NotificationsManager.h"

#include "backend/SaveData.h"
#include "backend/TimeManager.h"
#include "club/PlayerVAV.h"
#include "club/Team.h"
#include "club/TrainingUserData.h"
#include "economy/FreeRewardUserData.h"
#include "stadium/management/StadiumUserData.h"
#include "tests/app/AppFixture.h"
#include "ui/framework/Screens.h"
#include "ui/shell/home/HomeScreen.h"

using Notification = NotificationsManager::Notification;

class NotificationsManagerTest : public AppFixture {
protected:
    // Starting here means that each test finds a loaded career. The empty training data replaces
    // whatever the career came with, so only the jobs of a test are counted.
    NotificationsManagerTest() {
        Start();
        EXPECT_TRUE(RunTo(UIManager::Screen::HomeScreen));
        Career().trainingUserData = std::make_shared<TrainingUserData>();
    }

    int32_t Count(Notification inKind) {
        Frame(60); // the counts are updated at most twice a second
        NotificationsManager& badges = *Game::instance->notificationsManager;
        // Asks for a new count after the pause. Whether there is a notification must agree with
        // the number.
        badges.RefreshNotifications(nullptr, nullptr);
        EXPECT_EQ(badges.HasNotification(inKind), badges.GetNotificationCount(inKind) > 0);
        return badges.GetNotificationCount(inKind);
    }
    // The job began two hours ago. With a length of one hour it ended an hour ago, with three
    // hours it has one more to go.
    template <class Job> static Job Made(bool inIsComplete) {
        Job job;
        DateTime start = TimeManager::UTCNow() - TimeSpan::Hours(2);
        job.timeToCompleteInHours = inIsComplete ? 1 : 3;
        job.timeStarted = start.ticks;
        job.timeCompleted = (start + TimeSpan::Hours(job.timeToCompleteInHours)).ticks;
        return job;
    }

    static SaveData& Career() { return *Game::instance->player->GetTeam()->data; }
};

TEST_F(NotificationsManagerTest, ABadgeCountsWhatIsThereAndGoesWithIt) {
    FreeRewardUserData& rewards = *Career().freeRewardUserData;
    StadiumUserData& stadium = *Career().stadiumUserData;
    const struct {
        Notification kind;
        // The first function brings the notification about and the second takes it away, so no
        // case leaves anything behind for the next.
        std::function<void()> come, go;
        int32_t count;
    } cases[] = {
        {Notification::MatchIncomeToCollect,
         [&] {
             rewards.matchCashInteractionTimeUTC = TimeManager::UTCNow().ticks;
             // Three bonuses make one badge, not three. It goes when the claim counter has caught
             // up with the bonus counter.
             rewards.matchCashBonusCounter = 3;
         },
         [&] { rewards.matchCashClaimCounter = 3; }, 1},
        {Notification::StadiumIncomeToCollect, [&] { rewards.freeStadiumMoneyInteractionTimeUTC = 0; },
         [&] { rewards.freeStadiumMoneyInteractionTimeUTC = TimeManager::UTCNow().ticks; }, 1},
        {Notification::TrainingCompleted,
         [&] {
             // Two of the three jobs are complete, and the running one must not count.
             Career().trainingUserData->trainingJobs = {Made<TrainingJob>(true), Made<TrainingJob>(false),
                                                        Made<TrainingJob>(true)};
         },
         [&] { Career().trainingUserData->trainingJobs.clear(); }, 2},
        {Notification::StadiumJobFinished,
         [&] {
             stadium.sectionData.resize(8);
             stadium.sectionData[0].buildJob = std::make_shared<BuildJob>(Made<BuildJob>(true));
         },
         [&] { stadium.sectionData.clear(); }, 1},
    };
    for (const auto& each : cases) {
        each.come();
        EXPECT_EQ(Count(each.kind), each.count) << NameOf(each.kind);
        each.go();
        EXPECT_EQ(Count(each.kind), 0) << NameOf(each.kind);
    }
}

TEST_F(NotificationsManagerTest, TheHomeScreenSaysOneThingAtATime) {
    const auto& home = *UIManager::instance->GetScreen<HomeScreen>();
    Career().trainingUserData->trainingJobs = {Made<TrainingJob>(true)};
    auto shown = [&] {
        // Called for its refresh, not for its number. The frame after it gives the screen time to
        // follow.
        Count(Notification::TrainingCompleted);
        Frame();
        std::string names;
        for (const auto& each : home.notifications)
            names += each.container->IsActive() ? std::string(NameOf(each.notification)) + " " : "";
        return names;
    };
    // Both kinds are due now, and the finished training comes first. The stadium income appears
    // once the training is gone.
    Career().freeRewardUserData->freeStadiumMoneyInteractionTimeUTC = 0;
    EXPECT_EQ(shown(), "TrainingCompleted ");
    Career().trainingUserData->trainingJobs.clear();
    EXPECT_EQ(shown(), "StadiumIncomeToCollect ");
}
