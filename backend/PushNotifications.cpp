#include "backend/PushNotifications.h"

#include "app/TimeManager.h"

namespace PushNotificationInterfaces {

RECORD_TYPE(PushNotificationBase)
RECORD_TYPE(ChallengeFriendNotification)
RECORD_TYPE(FriendRequestNotification)
RECORD_TYPE(NewFriendAddedNotification)
RECORD_TYPE(UpdateReminderPushNotification)
RECORD_TYPE(ZendeskTicketUpdatePushNotification)
RECORD_TYPE(FriendLeagueNotificationBase)
RECORD_TYPE(FriendLeagueRefresh)
RECORD_TYPE(FriendLeagueInviteNotification)
RECORD_TYPE(MatchInviteNotification)
RECORD_TYPE(RejectInviteNotification)

PushNotificationBase::PushNotificationBase() : sentTimeTicks(TimeManager::UTCNow().ticks) {}

bool MatchInviteNotification::IsInvalid() const {
    return TimeManager::UTCNow() - DateTime(sentTimeTicks) > TimeSpan::Seconds(120);
}

}
