#pragma once
// Schedules notifications for while the game is closed: finished work, cups, and for some days reminders to
// play. Each time the user leaves, all of them are planned again from the state of the career. None arrives
// at night, and only those of type PlayerAction may exceed two a day.

#include "platform/base/DateTime.h"
#include "platform/base/Enum.h"
#include "platform/kits/NotificationCentre.h"

#include <string>
#include <vector>

class AppNotifications {
public:
    // By priority: what the user has started is always announced; competitions make way for that, and general
    // reminders for both.
    CLASS_ENUM(NotificationType, PlayerAction, Competition, General)
    // For analytics
    CLASS_ENUM(NotificationCategory, Undefined, StadiumDevelopmentComplete, ScoutingComplete,
               TrainingComplete, SeasonEnd, CupMatchReminder, StadiumLikes, Session, FirstMessageOfDay,
               EveningMessage, MultiplayerOpponentOnline)
    CLASS_ENUM(NotificationEnableSource, None, OptionScreen, DialogBox, CompetitionScreen, EventsScreen)

    static constexpr const char* PREF_NOTIFICATIONS_HASACCEPTED = "Notifications_HasAccepted";
    static constexpr const char* PREF_NOTIFICATIONS_TIMELASTASKED = "Notifications_TimeAtLastAsk";
    static constexpr const char* TITLE = "Gorvane";

    void OnStart() { Initialize(); }
    bool Initialize(); // false if the user has switched notifications off

    bool IsEnabled() const;
    void SetNotificationEnabled(bool inEnabled, NotificationEnableSource inSource);
    // Asks users who have switched notifications off, at most once a week, whether they want them after all.
    void AskForPermission();
    bool ShallAsk() const; // checked again before the queued dialog opens
    void RemindMeLater();

    void ClearAllNotifications();
    void ScheduleNotifications();

    // Schedules one for this local time. If another one is less than an hour away, it comes later; a General
    // one is dropped instead.
    void ScheduleNotification(const std::string& inText, DateTime inDateTime,
                              NotificationType inNotificationType,
                              NotificationCategory inNotificatonCategory);
    // The same time if it is during the day, otherwise the next morning.
    static DateTime GetFriendlyTime(DateTime inDesiredTime);
    static DateTime GetCupFriendlyTime(DateTime inDesiredTime); // mornings are moved to noon

private:
    void SchedulePlayerActions();
    void ScheduleCompetitions();
    void ScheduleOnlineCups(DateTime inNow);
    void ScheduleCareerCup(DateTime inNow);
    void ScheduleGeneralMessages();
    bool WillClashWithExistingNotification(DateTime inDateTime) const;
    bool AreThereTooManyNtificationsQueuedForSameDay(DateTime inDateTime) const;

    bool mInitialized = false;
    std::vector<NotificationCentre::Notification> mNotifications; // of the current plan
    std::vector<DateTime> mScheduledNotificationTimes;
};
