/*
 * Checks which notifications are scheduled when the player leaves the game, at what hours, and
 * when the player is asked for permission. Most tests prepare the career's data, send the program
 * into the background and read the list from the notification centre. The clock is moved on by
 * hours or days to get past midnight or past the week between two questions.
 */
#include "backend/AppNotifications.h"

#include "backend/SaveData.h"
#include "club/PlayerVAV.h"
#include "club/ScoutingUserData.h"
#include "club/Team.h"
#include "club/TrainingUserData.h"
#include "competitions/LeagueManager.h"
#include "competitions/LeagueUserData.h"
#include "platform/base/Preferences.h"
#include "platform/ui/Button.h"
#include "tests/app/AppFixture.h"
#include "ui/dialogs/NotificationDialogs.h"
#include "ui/framework/Screens.h"

namespace {

using Type = AppNotifications::NotificationType;
using Category = AppNotifications::NotificationCategory;

// Gives an hour on a fixed day, so the table can use plain numbers. Hours past 24 fall on the next
// day: At(0, 33) is 9:00 the morning after.
constexpr DateTime At(int inDay, double inHour) {
    return DateTime(DateTime::unixEpoch) + TimeSpan::Days(20000 + inDay) + TimeSpan::Hours(inHour);
}

class AppNotificationsTest : public AppFixture {
protected:
    // Preferences and scheduled notifications outlast the program of one test, so they are removed
    // here.
    ~AppNotificationsTest() override {
        Preferences::Delete(AppNotifications::PREF_NOTIFICATIONS_HASACCEPTED);
        Preferences::Delete(AppNotifications::PREF_NOTIFICATIONS_TIMELASTASKED);
        NotificationCentre::CancelAll();
    }
    bool IsAsking() const {
        for (auto& dialog : UIManager::instance->dialogBoxManager->Dialogs())
            if (dialog && dialog->IsShown() && dynamic_cast<UIAppNotificationsDialog*>(dialog.Find()))
                return true;
        return false;
    }
    // The notifications that are scheduled when the player leaves; the player returns at once.
    std::vector<NotificationCentre::Scheduled> Leave() {
        Send(InputEvent::Kind::Pause);
        // Read between the two events, because the list is wanted as it stands while the player is
        // away.
        auto scheduled = NotificationCentre::GetScheduled();
        Send(InputEvent::Kind::Resume);
        return scheduled;
    }
};

}

TEST_F(AppNotificationsTest, NobodyIsWokenUp) {
    const struct {
        double hour;
        double earliest, latest, earliestForCups, latestForCups; // in hours from midnight of that day
    } cases[] = {{7, 9, 10, 12, 13},   {9.5, 9.5, 9.5, 12, 13},
                 {14, 14, 14, 14, 14}, {21.9, 21.9, 21.9, 21.9, 21.9},
                 {22, 33, 34, 33, 34}, {23.5, 33, 34, 33, 34}};
    for (const auto& each : cases)
        for (int i = 0; i < 20; i++) {
            DateTime time = AppNotifications::GetFriendlyTime(At(0, each.hour));
            EXPECT_TRUE(time >= At(0, each.earliest) && time <= At(0, each.latest)) << each.hour;
            time = AppNotifications::GetCupFriendlyTime(At(0, each.hour));
            EXPECT_TRUE(time >= At(0, each.earliestForCups) && time <= At(0, each.latestForCups))
                << each.hour;
        }
}

TEST_F(AppNotificationsTest, WhoLeavesIsToldWhatGetsDone) {
    Start();
    ASSERT_TRUE(RunTo(UIManager::Screen::HomeScreen));
    Team& team = *Game::instance->player->team;
    auto& scouting = team.data->scoutingUserData = std::make_shared<ScoutingUserData>();
    scouting->scoutingJob = std::make_shared<ScoutingJob>();
    auto& training = team.data->trainingUserData = std::make_shared<TrainingUserData>();
    training->trainingJobs.resize(2);
    // The jobs end after 120, 140 and 160 minutes, so no two of them are done at the same time.
    int minutes = 120;
    for (TimedJob* job :
         {static_cast<TimedJob*>(&*scouting->scoutingJob), static_cast<TimedJob*>(&training->trainingJobs[0]),
          static_cast<TimedJob*>(&training->trainingJobs[1])}) {
        job->timeStarted = TimeManager::UTCNow().ticks;
        job->timeCompleted = (TimeManager::UTCNow() + TimeSpan::Minutes(minutes)).ticks;
        job->timeToCompleteInHours = static_cast<float>(minutes) / 60;
        minutes += 20;
    }
    training->trainingJobs[1].footballerId = 1;

    auto scheduled = Leave();
    // More than the three jobs can account for, so other reminders must be among them.
    ASSERT_GT(scheduled.size(), 6u);
    std::string texts;
    for (size_t i = 0; i < scheduled.size(); i++) {
        texts += scheduled[i].text + "\n";
        EXPECT_EQ(scheduled[i].title, "Gorvane");
        EXPECT_TRUE(scheduled[i].time.Hour() >= 9 && scheduled[i].time.Hour() < 22);
        // The list must be in order of time. The first entry has none before it and is compared
        // with itself.
        EXPECT_GE(scheduled[i].time, scheduled[i > 0 ? i - 1 : 0].time);
    }
    EXPECT_NE(texts.find("Your scouts are back"), texts.npos);
    size_t first = texts.find("has finished training");
    // Both training jobs need a text of their own. If the first search finds nothing, npos + 1
    // wraps around to 0 and this search fails as well.
    EXPECT_NE(texts.find("has finished training", first + 1), texts.npos) << texts;

    // Leaving again schedules the same notifications, not a second set.
    EXPECT_EQ(Leave().size(), scheduled.size());

    app->notifications->SetNotificationEnabled(false,
                                               AppNotifications::NotificationEnableSource::OptionScreen);
    EXPECT_TRUE(Leave().empty());
}

TEST_F(AppNotificationsTest, WhoIsInACupIsRemindedOfIt) {
    Start();
    ASSERT_TRUE(RunTo(UIManager::Screen::HomeScreen));
    LeagueUserData& competitions = *Game::instance->leagueManager->GetLeagueData();
    auto won = std::make_shared<MatchHistory>();
    won->y = 1;
    // The first match has a history and the second has none, so one match is still to be played.
    competitions.careerCupData->knockoutData->matchData = {{{}, "PLAYER", "ROVERS", won, 0},
                                                           {{}, "PLAYER", "CITY", nullptr, 1}};
    competitions.nextCompetitionStates = std::make_shared<NextCompetitionStates>();
    competitions.nextCompetitionStates->championsCupState = PreCompetitionState::Entered;

    auto scheduled = Leave();
    auto find = [&](const char* text) {
        return std::ranges::find(scheduled, text, &NotificationCentre::Scheduled::text);
    };
    auto final = find("One more win and the cup is yours!");
    ASSERT_NE(final, scheduled.end());
    // The reminder comes the next day, not on the day the player leaves.
    EXPECT_EQ(final->time.Date(), TimeManager::UTCNow().Date() + TimeSpan::Days(1));
    EXPECT_NE(find("The Champions Cup is on. The best are waiting for you!"), scheduled.end());
    EXPECT_EQ(find("The Super Cup is on. Will the trophy be yours?"), scheduled.end()) << "begins before it";
}

TEST_F(AppNotificationsTest, WhoPlaysPastMidnightIsRemindedByDay) {
    Start();
    ASSERT_TRUE(RunTo(UIManager::Screen::HomeScreen));
    // Local time of the device, since day and night are meant as the player sees them.
    DateTime now = Clock::DeviceUtcNow() + Clock::DeviceOffsetFromUtc();
    // Waits until half past midnight. From 18:00 that would be 6.5 hours.
    Wait(now.Date() + TimeSpan::Days(1) + TimeSpan::Hours(0.5) - now);
    for (int i = 0; i < 20; i++) {
        auto scheduled = Leave();
        ASSERT_GT(scheduled.size(), 6u);
        // The variable now dates from before the wait, so one day later is the day that has just
        // begun. The first reminder must come that same day and not a day later.
        EXPECT_EQ(scheduled[0].time.Date(), now.Date() + TimeSpan::Days(1));
        std::string before;
        for (const auto& [id, time, title, text] : scheduled) {
            EXPECT_TRUE(time.Hour() >= 9 && time.Hour() < 22) << text;
            // The exchange hands out the text before and keeps this one for the next round, so no
            // two neighbours may say the same.
            EXPECT_NE(text, std::exchange(before, text));
            EXPECT_FALSE(text.starts_with("Good morning") && time.Hour() >= 12);
        }
    }
}

TEST_F(AppNotificationsTest, WhoSaidNoIsAskedOnceAWeek) {
    // Set before the start, so that the home screen already finds a player who has said no.
    Preferences::SetInt(AppNotifications::PREF_NOTIFICATIONS_HASACCEPTED, 0);
    Start();
    ASSERT_TRUE(RunTo(UIManager::Screen::HomeScreen));
    ASSERT_TRUE(RunUntil([&] { return IsAsking(); }));
    UIManager::instance->dialogBoxManager->GetDialog<UIAppNotificationsDialog>()->OnCloseButton();
    auto comeBack = [&](TimeSpan after) {
        Wait(after);
        for (int visit = 0; visit < 2; visit++) // the home screen asks before and after the daily gift
            app->notifications->AskForPermission();
        Frame(5);
        return IsAsking();
    };
    // Still within the week. The visit must not start the week anew, because 0.2 days later, 7.1
    // days after the refusal, the question is due.
    EXPECT_FALSE(comeBack(TimeSpan::Days(6.9)));
    EXPECT_TRUE(comeBack(TimeSpan::Days(0.2)));
    UIManager::instance->dialogBoxManager->GetDialog<UIAppNotificationsDialog>()->acceptButton->Click();
    EXPECT_TRUE(app->notifications->IsEnabled());
    // Once accepted, the question doesn't come back, however long the player stays away.
    EXPECT_FALSE(comeBack(TimeSpan::Days(20)));
}
