#include "backend/PushNotifications.h"

#include "app/TimeManager.h"

namespace PushNotificationInterfaces {

RECORD_TYPE(PushNotificationBase)
RECORD_TYPE(ChallengeFriendNotification)
RECORD_TYPE(FriendLeagueInviteNotification)

PushNotificationBase::PushNotificationBase() : sentTimeTicks(TimeManager::UTCNow().ticks) {}

}
