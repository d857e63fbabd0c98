/*
 * Plans the reminders that the device shows while the app is closed, and handles the user's
 * consent to them. ScheduleNotifications throws away the old plan and builds a new one: player
 * actions first, then competitions, then general messages. Each candidate passes through
 * ScheduleNotification, which drops or moves it according to the times already taken, so earlier
 * groups have priority. The finished list goes to NotificationCentre in one call. Times are in the
 * user's local time throughout the planning.
 */
#include "backend/AppNotifications.h"

#include "analytics/TrevastManager.h"
#include "backend/LeaderboardManager.h"
#include "backend/Shown.h"
#include "backend/UserDataManager.h"
#include "career/App.h"
#include "career/BaseGameManager.h"
#include "career/Game.h"
#include "career/GameStateManager.h"
#include "career/TutorialManager.h"
#include "club/Footballer.h"
#include "club/ScoutingUserData.h"
#include "club/Team.h"
#include "club/TrainingUserData.h"
#include "competitions/LeagueManager.h"
#include "competitions/LeagueUserData.h"
#include "competitions/OnlineCups.h"
#include "data/DebugUtility.h"
#include "data/Localisation.h"
#include "platform/base/Clock.h"
#include "platform/base/Log.h"
#include "platform/base/Preferences.h"
#include "platform/base/RandomUtility.h"
#include "stadium/management/StadiumManager.h"
#include "stadium/management/StadiumUserData.h"
#include "ui/framework/Shown.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UIManager.h"

#include <algorithm>
#include <cmath>

namespace {

using Competition = CompetitionsDatabase::Competition;

constexpr TimeSpan breakBetween = TimeSpan::Hours(1);
constexpr int mostPerDay = 2;
constexpr int morning = 9, noon = 12, night = 22; // hours

// Texts for the different times of day; some fit several.
using Texts = std::vector<int32_t>;
const Texts quickSessionTexts = {10000812, 10000815, 10000816, 10000817, 10000818, 10000820,
                                 10000821, 10000822, 10000823, 10000824, 10000825};
// Needs three texts or more, because pick leaves out up to two of them.
const Texts sessionTexts = {10000813, 10001887, 10000819};
const Texts firstOfDayTexts = {10000814, 10000816, 10000817, 10000818, 10000819, 10000820,
                               10000821, 10000822, 10000823, 10000824, 10000825};
const Texts eveningTexts = {10000826, 10000827, 10000828, 10000829};

// Local time, so that Hour and Date match what the user sees on the clock.
DateTime GetLocalNow() { return Clock::DeviceUtcNow() + Clock::DeviceOffsetFromUtc(); }

// Brings a server time into the same local time as GetLocalNow; the two can then be compared and
// subtracted.
DateTime ToLocal(DateTime inServerTime) {
    return TimeManager::ServerTimeToLocalUTC(inServerTime) + Clock::DeviceOffsetFromUtc();
}

// Moves a time out of the night. With a first hour of 9, 07:20 becomes a random minute after 09:00
// on the same day, 15:00 stays as it is, and 22:30 goes to the morning of the next day. The random
// minutes keep moved reminders from all falling on the full hour.
DateTime InFriendlyHours(DateTime inDesiredTime, int inFirstHour) {
    auto at = [](DateTime day, int hour) {
        return day.Date() + TimeSpan::Hours(hour) + TimeSpan::Minutes(RandomUtility::GetRandomRange(0, 60));
    };
    if (inDesiredTime.Hour() < inFirstHour) return at(inDesiredTime, inFirstHour);
    return inDesiredTime.Hour() < night ? inDesiredTime : at(inDesiredTime + TimeSpan::Days(1), morning);
}

// Null if the user has no entry. The pointer leads into the leaderboard's own table, so use it at
// once and don't keep it.
const PlayerLeaderboardEntry* FindReputation() {
    const auto& own = Game::instance->leaderboardManager->tables.playerReputationEntry;
    return own ? &*own : nullptr;
}

// Whether there is a club to send reminders about.
bool HasClub() {
    return Game::IsActive() && Game::instance->gameStateManager->CurrentState() &&
           Game::instance->gameStateManager->GetState() != GameState::State::NewGameState;
}

}

bool AppNotifications::Initialize() {
    // A second call changes nothing. While reminders are switched off, the result still tells
    // whether an earlier call succeeded.
    if (!IsEnabled() || mInitialized) return mInitialized;
    if (NotificationCentre::Initialise()) Log::Info("App Notifications: Initialized sucessfully.");
    if (auto id = NotificationCentre::LastNotificationId())
        TrevastManager::OnNotificationInteracted(std::to_string(*id));
    // Has to come before the clearing, which cancels reminders on the device only if this is set.
    mInitialized = true;
    ClearAllNotifications();
    return true;
}

bool AppNotifications::IsEnabled() const {
    // Without a stored answer, reminders count as accepted.
    return Preferences::GetInt(PREF_NOTIFICATIONS_HASACCEPTED, 1) == 1;
}

void AppNotifications::SetNotificationEnabled(bool inEnabled, NotificationEnableSource inSource) {
    // Stored first, because Initialize reads it through IsEnabled and would otherwise refuse.
    Preferences::SetInt(PREF_NOTIFICATIONS_HASACCEPTED, inEnabled);
    TrevastManager::OnNotificationsEnabled(NameOf(inSource), inEnabled);
    if (inEnabled) {
        Initialize();
        return;
    }
    ClearAllNotifications();
    RemindMeLater(); // the user has just answered
}

// Whether the offer may be shown: not once reminders are initialised, not during the tutorial, and
// not within seven days of the last time. After three days the answer is no, after eight it is
// yes.
bool AppNotifications::ShallAsk() const {
    constexpr TimeSpan pause = TimeSpan::Days(7);
    if (mInitialized || !Game::IsActive() || Game::instance->tutorialManager->IsTutorialActive())
        return false;
    // A missing or unreadable value gives 0, which lies so far back that the pause is over.
    int64_t lastTime = std::atoll(Preferences::GetText(PREF_NOTIFICATIONS_TIMELASTASKED, "0").c_str());
    TimeSpan since = Clock::DeviceUtcNow() - DateTime(lastTime); // negative if the clock was wrong
    return since < TimeSpan() || since > pause;
}

void AppNotifications::AskForPermission() {
    if (ShallAsk()) Show(RemindersOffer());
}

void AppNotifications::RemindMeLater() {
    Preferences::SetText(PREF_NOTIFICATIONS_TIMELASTASKED, std::to_string(Clock::DeviceUtcNow().ticks));
}

void AppNotifications::ClearAllNotifications() {
    // Both lists must be emptied together: ids are counted from the first, and clashes and daily
    // limits from the second.
    mNotifications.clear();
    mScheduledNotificationTimes.clear();
    if (mInitialized) NotificationCentre::CancelAll();
}

// Notification times

DateTime AppNotifications::GetFriendlyTime(DateTime inDesiredTime) {
    return InFriendlyHours(inDesiredTime, morning);
}
DateTime AppNotifications::GetCupFriendlyTime(DateTime inDesiredTime) {
    return InFriendlyHours(inDesiredTime, noon);
}

// Looks an hour in both directions. With a reminder at 10:00, 10:59 clashes but 11:00 does not.
bool AppNotifications::WillClashWithExistingNotification(DateTime inDateTime) const {
    return std::ranges::any_of(mScheduledNotificationTimes, [=](DateTime time) {
        return time - inDateTime < breakBetween && inDateTime - time < breakBetween;
    });
}

// Counts by calendar day, not by 24 hours: reminders at 09:00 and 21:00 fill their day, and the
// next day starts at zero.
bool AppNotifications::AreThereTooManyNtificationsQueuedForSameDay(DateTime inDateTime) const {
    return std::ranges::count_if(mScheduledNotificationTimes, [=](DateTime time) {
               return time.Date() == inDateTime.Date();
           }) >= mostPerDay;
}

// Adds one reminder or silently leaves it out. Times in the past are dropped for every type. On a
// clash a general message is dropped, while the other types move to a later time. Player actions
// ignore the daily limit, yet they count towards it for whatever is scheduled after them.
void AppNotifications::ScheduleNotification(const std::string& inText, DateTime inDateTime,
                                            NotificationType inNotificationType,
                                            NotificationCategory inNotificatonCategory) {
    constexpr float longestDelay = 30; // minutes
    bool isGeneral = inNotificationType == NotificationType::General;
    DateTime now = GetLocalNow(), time = inDateTime;
    if (time < now || (isGeneral && WillClashWithExistingNotification(time))) return;
    // The random delay makes general messages look less regular. The others move in steps of an
    // hour: if 10:00 is taken, 10:10 becomes 11:10. A clash at 21:30 leads to 22:30, which
    // GetFriendlyTime turns into the next morning.
    if (isGeneral)
        time = time + TimeSpan::Minutes(RandomUtility::GetRandomRange(0.0f, longestDelay));
    else
        while (WillClashWithExistingNotification(time))
            time = GetFriendlyTime(time + TimeSpan::Hours(1));
    // Checked after the move, because that may have led to another day.
    if (inNotificationType != NotificationType::PlayerAction &&
        AreThereTooManyNtificationsQueuedForSameDay(time))
        return;
    // Ids start at 1 again for each new plan. The trigger is a distance from now: at 09:58:30, a
    // reminder for 10:00:00 gets 90 seconds.
    mNotifications.push_back(
        {.id = static_cast<int32_t>(mNotifications.size()) + 1,
         .triggerInSeconds = static_cast<int32_t>(std::lround((time - now).TotalSeconds())),
         .title = TITLE,
         .text = inText});
    TrevastManager::OnNotificationSent(NameOf(inNotificatonCategory),
                                       std::to_string(mNotifications.back().id));
    // The final time is kept, not the desired one, so that later checks see when the reminder
    // really comes.
    mScheduledNotificationTimes.push_back(time);
}

// Notification contents

void AppNotifications::ScheduleNotifications() {
    // The consent is checked as well, because switching reminders off leaves mInitialized set.
    // Player actions don't wait for the user data manager, but competitions and general messages
    // do. This order gives the groups their priority, so changing it changes which reminders
    // survive.
    if (!mInitialized || !IsEnabled()) return;
    ClearAllNotifications();
    if (HasClub()) SchedulePlayerActions();
    if (App::instance->userDataManager->IsReady()) {
        if (HasClub()) ScheduleCompetitions();
        ScheduleGeneralMessages();
    }
    NotificationCentre::Schedule(mNotifications);
}

void AppNotifications::SchedulePlayerActions() {
    constexpr int32_t buildingText = 10000797, scoutingText = 10000798, trainingText = 10000799;
    const Team& team = BaseGameManager::GetTeam();
    // A job that finishes at night is announced in the morning; one whose announcement time has
    // passed is dropped by ScheduleNotification.
    auto schedule = [this](const TimedJob& job, const std::string& text, NotificationCategory category) {
        ScheduleNotification(text, GetFriendlyTime(ToLocal(job.GetFinishTimeDateTime())),
                             NotificationType::PlayerAction, category);
    };
    // Only the stadium job that finishes next gets a reminder, whereas every training job below
    // can get its own.
    if (auto job = Game::instance->stadiumManager->GetJobFinishingNext())
        schedule(*job, Localisation::Localise(buildingText),
                 NotificationCategory::StadiumDevelopmentComplete);
    if (const auto& scouting = team.data->scoutingUserData; scouting && scouting->scoutingJob)
        schedule(*scouting->scoutingJob, Localisation::Localise(scoutingText),
                 NotificationCategory::ScoutingComplete);
    if (const auto& training = team.data->trainingUserData)
        for (const TrainingJob& job : training->trainingJobs)
            if (auto footballer = team.squadManager.GetFootballer(job.footballerId))
                schedule(job, footballer->GetLastName() + Localisation::Localise(trainingText),
                         NotificationCategory::TrainingComplete);
}

void AppNotifications::ScheduleCompetitions() {
    constexpr int32_t newEliteText = 10000800;
    DateTime now = GetLocalNow();
    if (!IsOpen(Competition::EliteLeague)) return ScheduleCareerCup(now); // all online cups are closed
    const PlayerLeaderboardEntry* reputation = FindReputation();
    // Only users with a reputation above 0 hear about a new elite league.
    if (reputation && reputation->statValue > 0)
        ScheduleNotification(Localisation::Localise(newEliteText),
                             GetFriendlyTime(now + CompetitionDataBase::GetTimeToNewCompetitionInstance(
                                                       Competition::EliteLeague)),
                             NotificationType::Competition, NotificationCategory::CupMatchReminder);
    // A failure here must not cost the user the career cup reminder and the general messages.
    // Online cup reminders added before the exception stay in the plan.
    try {
        ScheduleOnlineCups(now);
    } catch (const std::exception& error) {
        DebugUtility::LogExceptionSilent("The reminder of the online cups failed", error);
    }
    ScheduleCareerCup(now);
}

// Reminds of the cups the user has entered, which may be both. A user in neither of them gets the
// cup that starts soonest, but only with a good enough place in the reputation table.
void AppNotifications::ScheduleOnlineCups(DateTime inNow) {
    constexpr int32_t eliteText = 10000801, superCupText = 10000802, championsText = 10000803;
    constexpr int32_t bestClubs = 64;
    const LeagueManager& leagues = *Game::instance->leagueManager;
    const auto* data = leagues.GetLeagueData();
    const auto* states = data ? data->nextCompetitionStates.get() : nullptr;
    const PlayerLeaderboardEntry* reputation = FindReputation();
    // The order matters, as the entries are picked by index below: 0 is the super cup and 1 the
    // champions cup.
    const std::pair<DateTime, int32_t> starts[] = {
        {inNow + leagues.GetTimeToNewStart(Competition::SuperCup), superCupText},
        {inNow + leagues.GetTimeToNewStart(Competition::ChampionsCup), championsText},
        {inNow + leagues.GetTimeToNewStart(Competition::EliteLeague), eliteText},
    };
    auto schedule = [this](const std::pair<DateTime, int32_t>& start) {
        ScheduleNotification(Localisation::Localise(start.second), GetCupFriendlyTime(start.first),
                             NotificationType::Competition, NotificationCategory::CupMatchReminder);
    };

    // Users who have entered a cup are reminded of that one, not of another that begins earlier.
    bool isInSuperCup = states && states->superCupState != PreCompetitionState::NotEntered;
    bool isInChampionsCup = states && states->championsCupState != PreCompetitionState::NotEntered;
    if (isInSuperCup) schedule(starts[0]);
    if (isInChampionsCup) schedule(starts[1]);
    // Position 63 still qualifies and 64 does not. If two cups start at the same time, the one
    // listed first wins.
    if (!isInSuperCup && !isInChampionsCup && reputation && reputation->position < bestClubs)
        schedule(*std::ranges::min_element(starts, {}, &std::pair<DateTime, int32_t>::first));
}

// Announces the next cup if the user is out of the current one or it is over, and otherwise the
// next match, but only close to the final. The match counts as a player action, so the daily limit
// can't drop it; the new cup can be dropped.
void AppNotifications::ScheduleCareerCup(DateTime inNow) {
    constexpr int32_t newCupText = 10000804, oneRoundToFinalText = 10000805;
    constexpr int32_t mostRounds = 3;
    const LeagueManager& leagues = *Game::instance->leagueManager;
    const auto* data = leagues.GetLeagueData();
    const auto* cup = data ? data->careerCupData.get() : nullptr;
    if (!cup) return;
    if (cup->IsFinishedForPlayer())
        return ScheduleNotification(Localisation::Localise(newCupText),
                                    GetCupFriendlyTime(inNow + leagues.GetTimeToNewStart(Competition::Cup)),
                                    NotificationType::Competition, NotificationCategory::CupMatchReminder);
    const MatchData* next = cup->GetNextPlayerMatchData();
    int32_t roundsLeft = cup->GetMaxRoundNumber() - cup->GetCurrentRound();
    // No reminder for a match that is played today, for the last round itself, or with more than
    // three rounds to go.
    if (!next || cup->IsNextFixtureToday() || roundsLeft < 1 || roundsLeft > mostRounds) return;
    // The texts for one, two and three rounds left must have consecutive ids: 1 gives 10000805, 2
    // gives 10000806 and 3 gives 10000807.
    ScheduleNotification(Localisation::Localise(oneRoundToFinalText + roundsLeft - 1),
                         GetCupFriendlyTime(inNow + cup->GetTimeSpanToMatchStart(next)),
                         NotificationType::PlayerAction, NotificationCategory::CupMatchReminder);
}

// Fills the gaps that the more important reminders left. All of these are general messages, so a
// clash or a full day removes them instead of moving them. The near ones depend on the present
// hour, and the series at the end reaches eleven days ahead for users who stay away.
void AppNotifications::ScheduleGeneralMessages() {
    constexpr int32_t likesText = 10000808, tutorialText = 10000809, goodMorningText = 10000814;
    constexpr int lastHour = 20;
    using enum NotificationCategory;
    DateTime now = GetLocalNow();
    auto schedule = [this](const std::string& text, DateTime time, NotificationCategory category) {
        ScheduleNotification(text, time, NotificationType::General, category);
    };
    // Counts from midnight today, so on(1, 9) is tomorrow at 09:00 whatever the time is now.
    auto on = [=](int day, int hour) { return now.Date() + TimeSpan::Days(day) + TimeSpan::Hours(hour); };
    int32_t last = 0, beforeLast = 0; // not repeated right away; every list has more texts than these
    // Takes a copy of the list, so removing texts leaves the constants alone. With three session
    // texts and two just used, exactly one remains. A pick counts as used even if its message is
    // dropped afterwards.
    auto pick = [&](Texts texts) {
        std::erase_if(texts, [&](int32_t text) { return text == last || text == beforeLast; });
        beforeLast = std::exchange(last, GameUtility::GetRandomElement(texts));
        return Localisation::Localise(last);
    };

    if (HasClub()) {
        const StadiumManager& stadium = *Game::instance->stadiumManager;
        const auto& record = BaseGameManager::GetTeam().data->stadiumUserData;
        // Needs a like in the past and an automatic one still to come. The comparison uses server
        // time, and only the reminder's time is converted to local.
        if (record && record->lastLikeTimeUTC != 0 && stadium.GetAutoLikeTime() > TimeManager::UTCNow())
            schedule(Localisation::Localise(likesText), GetFriendlyTime(ToLocal(stadium.GetAutoLikeTime())),
                     StadiumLikes);
    }
    // The last chance is 19:59; from 20:00 on, no message for the next hour is planned.
    if (now.Hour() + 1 <= lastHour)
        schedule(pick(quickSessionTexts), GetFriendlyTime(now + TimeSpan::Hours(1)), Session);
    // True until 15:59: at 15:30 the message comes around 20:30. From 16:00 on it goes to tomorrow
    // at 09:00 instead.
    bool isToday = now.Hour() + 5 <= lastHour;
    schedule(pick(sessionTexts), isToday ? GetFriendlyTime(now + TimeSpan::Hours(5)) : on(1, morning),
             Session);
    bool isInTutorial = Game::IsActive() && Game::instance->tutorialManager->IsTutorialActive();
    // Only needed if the session message did not take tomorrow's 09:00 already; two messages there
    // would clash.
    if (isToday)
        schedule(isInTutorial ? Localisation::Localise(tutorialText) : pick(firstOfDayTexts), on(1, morning),
                 FirstMessageOfDay);

    // Pairs of days from today and hour, with growing gaps. The daily limit applies here too: if a
    // training ends tomorrow at 15:00 and a message is set for 09:00, the one at 17:00 would be
    // the third and is dropped.
    constexpr std::pair<int, int> series[] = {{1, 17}, {2, 19}, {3, 19}, {5, 12}, {7, 9}, {9, 17}, {11, 19}};
    for (auto [day, hour] : series) {
        bool isEvening = hour > noon;
        Texts texts = isEvening ? eveningTexts : firstOfDayTexts;
        // The good morning text doesn't suit 12:00 on day 5, but stays possible at 09:00 on day 7.
        if (hour >= noon) std::erase(texts, goodMorningText);
        schedule(pick(std::move(texts)), on(day, hour), isEvening ? EveningMessage : FirstMessageOfDay);
    }
}
