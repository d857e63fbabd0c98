#pragma once
// Reminds the player of the game while it is closed: of work that gets done, of his cups, and for some days
// of the game itself. Each time he leaves, all of that is planned anew from what the career is at. Nothing
// comes at night, and of what only invites him back no more than two a day.

#include "platform/base/DateTime.h"
#include "platform/base/Enum.h"
#include "platform/kits/NotificationCentre.h"

#include <string>
#include <vector>

class AppNotifications {
public:
    // What the player has begun himself comes for certain; a competition gives way to that, and an invitation
    // to both.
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
    bool Initialize(); // false while the player doesn't want them

    bool IsEnabled() const;
    void SetNotificationEnabled(bool inEnabled, NotificationEnableSource inSource);
    // Who has switched them off is asked now and then whether he has thought again.
    void AskForPermission();
    bool ShallAsk() const; // also when its turn comes: he may have answered meanwhile
    void RemindMeLater();

    void ClearAllNotifications();
    void ScheduleNotifications();

    // One of them, at this local time or when it fits in after that.
    void ScheduleNotification(const std::string& inText, DateTime inDateTime,
                              NotificationType inNotificationType,
                              NotificationCategory inNotificatonCategory);
    // The same time by day, or the next morning.
    static DateTime GetFriendlyTime(DateTime inDesiredTime);
    static DateTime GetCupFriendlyTime(DateTime inDesiredTime); // from noon on

private:
    void SchedulePlayerActions();
    void ScheduleCompetitions();
    void ScheduleOnlineCups(DateTime inNow);
    void ScheduleCareerCup(DateTime inNow);
    void ScheduleGeneralMessages();
    bool WillClashWithExistingNotification(DateTime inDateTime) const;
    bool AreThereTooManyNtificationsQueuedForSameDay(DateTime inDateTime) const;

    bool mInitialized = false;
    std::vector<NotificationCentre::Notification> mNotifications; // of this pass
    std::vector<DateTime> mScheduledNotificationTimes;
};
